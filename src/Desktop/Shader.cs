/*
 * Builds a shader program from two source texts and feeds it its uniforms. The constructor reads
 * the names and kinds of the uniforms from the source itself, so a new uniform needs no code here
 * if its declaration starts a line. For a draw, Use comes first, because Place and Take write to
 * the program that is enabled at that moment. Place then uploads the matrix rows and tints, and
 * Take looks up the remaining values by name.
 */
using System;
using System.Collections.Generic;
using System.Numerics;
using Engine.Visuals;
using Raylib_cs;
using Material = Engine.Visuals.Material;

namespace Desktop;

/// <summary>Place of a mesh or bone, as the rows of its matrix, and its colour.</summary>
readonly struct Thing(in Matrix at, Colour tint)
{
    /// <summary>
    /// Each row holds one coordinate of the three axes and the origin, so the vertex shader gets
    /// world x as dot(row, vec4(point, 1.0)). The shaders read x, y, z and tint as things[first] to
    /// things[first + 3], so the order of these fields must stay.
    /// </summary>
    readonly Vec4 x = new(at.AxisX.X, at.AxisY.X, at.AxisZ.X, at.Origin.X);
    readonly Vec4 y = new(at.AxisX.Y, at.AxisY.Y, at.AxisZ.Y, at.Origin.Y);
    readonly Vec4 z = new(at.AxisX.Z, at.AxisY.Z, at.AxisZ.Z, at.Origin.Z);
    readonly Colour tint = tint;
}

/// <summary>A shader program in graphics memory, and the values that it was last given.</summary>
sealed unsafe class Shader
{
    sealed record Value(string Name, string Kind, int At)
    {
        /// <summary>
        /// Starts as zeros, like the uniforms of a newly linked program, so a value that is zero
        /// from the start is not sent.
        /// </summary>
        public readonly float[] Sent = new float[Kind == "float" ? 1 : 4];
    }

    static readonly Dictionary<string, Matrix> noMatrices = new();

    readonly uint id;
    readonly int camera, things;
    readonly List<Value> values = new();

    public Shader(string corners, string pixels)
    {
        id = Raylib.LoadShaderFromMemory(corners, pixels).Id;
        camera = Find("camera");
        things = Find("things");
        foreach (string line in (corners + "\n" + pixels).Split('\n'))
            if (line.StartsWith("uniform ", StringComparison.Ordinal)) AddValue(line["uniform ".Length..].TrimEnd(';'));
    }

    public void Use(in Matrix4x4 cameraMatrix)
    {
        Rlgl.EnableShader(id);
        Rlgl.SetUniformMatrix(camera, cameraMatrix);
    }

    /// <summary>
    /// Each Thing fills four vec4, so 48 places fill the 192 elements that the shaders declare; a
    /// longer span would not fit.
    /// </summary>
    public void Place(ReadOnlySpan<Thing> places)
    {
        fixed (Thing* first = places) Rlgl.SetUniform(things, first, (int)ShaderUniformDataType.Vec4, places.Length * 4);
    }

    /// <summary>Sets the uniforms of the shader: to the values of the material, otherwise to the global ones, otherwise to zero.</summary>
    public void Take(Material? material, Uploads uploads)
    {
        int slot = 0;
        Span<float> four = stackalloc float[4];
        foreach (var value in values)
        {
            if (value.Kind == "sampler2D")
            {
                // Counting starts at 1, which leaves slot 0 to "image", a sampler that AddValue
                // leaves out of the list.
                slot++;
                Rlgl.ActiveTextureSlot(slot);
                Rlgl.EnableTexture(uploads.Texture(Texture(material, value.Name)));
                Rlgl.SetUniform(value.At, &slot, (int)ShaderUniformDataType.Int, 1);
                continue;
            }
            if (value.Kind == "mat4")
            {
                var own = (material?.Values.Matrices ?? noMatrices).TryGetValue(value.Name, out Matrix matrix);
                if (own || ShaderValues.Global.Matrices.TryGetValue(value.Name, out matrix)) Rlgl.SetUniformMatrix(value.At, Painter.Full(matrix));
                continue;
            }
            var wanted = four[..value.Sent.Length];
            // Read leaves the buffer alone when it returns false, so the global values are tried
            // next, and zeros come last.
            if (!(material is not null && Read(material.Values, value, wanted)) && !Read(ShaderValues.Global, value, wanted))
                wanted.Clear();
            // A program keeps its uniforms while others are in use, so an unchanged value needs no
            // new upload.
            if (wanted.SequenceEqual(value.Sent)) continue;
            wanted.CopyTo(value.Sent);
            var kind = value.Kind == "float" ? ShaderUniformDataType.Float : ShaderUniformDataType.Vec4;
            fixed (float* first = value.Sent) Rlgl.SetUniform(value.At, first, (int)kind, 1);
        }
        // Later code that binds a texture without choosing a slot would otherwise replace the last
        // one bound here.
        if (slot > 0) Rlgl.ActiveTextureSlot(0);
    }

    static Engine.Visuals.Texture Texture(Material? material, string name)
    {
        if (material is not null && material.Values.Textures.TryGetValue(name, out var own)) return own;
        return ShaderValues.Global.Textures.TryGetValue(name, out var shared) ? shared : Engine.Visuals.Texture.White;
    }

    static bool Read(ShaderValues from, Value value, Span<float> into)
    {
        if (value.Kind == "float")
        {
            if (!from.Floats.TryGetValue(value.Name, out float number)) return false;
            into[0] = number;
            return true;
        }
        // A colour wins over a vector of the same name. Every kind that reaches this point is
        // treated as four floats.
        if (from.Colours.TryGetValue(value.Name, out var c)) (into[0], into[1], into[2], into[3]) = (c.R, c.G, c.B, c.A);
        else if (from.Vectors.TryGetValue(value.Name, out var v)) (into[0], into[1], into[2], into[3]) = (v.X, v.Y, v.Z, v.W);
        else return false;
        return true;
    }

    /// <summary>Adds a uniform of the shader from its declaration, such as "vec4 light".</summary>
    void AddValue(string declaration)
    {
        string[] parts = declaration.Split(' ');
        int at = Find(parts[1]);
        // The location is negative for a uniform that the linked program doesn't use, so such a
        // uniform is dropped.
        if (parts[1] is not ("camera" or "things[192]" or "image") && at >= 0) values.Add(new Value(parts[1], parts[0], at));
    }

    int Find(string name)
    {
        // The native call reads up to a zero byte, hence the one appended.
        fixed (byte* text = System.Text.Encoding.ASCII.GetBytes(name + '\0')) return Rlgl.GetLocationUniform(id, (sbyte*)text);
    }
}
