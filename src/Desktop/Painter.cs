using System;
using System.Collections.Generic;
using System.Numerics;
using System.Runtime.InteropServices;
using Engine.Visuals;
using Raylib_cs;
using Material = Engine.Visuals.Material;
using Mesh = Engine.Visuals.Mesh;
using Texture = Engine.Visuals.Texture;

namespace Desktop;

/// <summary>Draws a frame's picture, camera by camera.</summary>
sealed class Painter
{
    const int FrontFaces = 0;

    const string LinuxGraphics = "libGL.so.1", WindowsGraphics = "opengl32", MacGraphics = "/System/Library/Frameworks/OpenGL.framework/OpenGL";

    /// <summary>Selects which pixels pass the depth test, which Rlgl cannot do. Null where the graphics library has another name.</summary>
    static readonly unsafe delegate* unmanaged<int, void> compareDepth = (delegate* unmanaged<int, void>)(NativeLibrary.TryLoad(
        OperatingSystem.IsWindows() ? WindowsGraphics : OperatingSystem.IsMacOS() ? MacGraphics : LinuxGraphics, out nint library)
        && NativeLibrary.TryGetExport(library, "glDepthFunc", out nint call) ? call : 0);

    readonly Uploads uploads = new();
    readonly QuadBuffers quads = new();
    readonly Dictionary<(string Name, bool HasTexture), Shader?> shaders = new();

    /// <summary>Shaders of <see cref="shaders"/> by their code, which several names can have in common.</summary>
    readonly Dictionary<(string Corners, string Pixels), Shader> compiled = new();

    readonly Dictionary<(string Name, int Pass), Shader?> imageShaders = new();
    readonly Shader quadShader = new(Shaders.QuadCorners, Shaders.Textured);
    readonly Shader shapeShader = new(Shaders.ShapeCorners, Shaders.Coloured), reliefShader = new(Shaders.ReliefCorners, Shaders.Coloured);
    readonly Mesh wholeImage = new("Image")
    {
        Points = [new(-1, -1, 0), new(-1, 1, 0), new(1, 1, 0), new(1, -1, 0)],
        TexturePlaces = [new(0, 0), new(0, 1), new(1, 1), new(1, 0)],
        Triangles = [0, 1, 2, 0, 2, 3],
    };

    readonly Thing[] things = new Thing[Shaders.ThingsADraw];

    /// <summary>Name of a shader that replaces those of all materials, for shadows and depth; null for none.</summary>
    string? replacement;

    /// <summary>Suffix of the name of the ground's shader, which selects simple or soft shadows; empty without shadows.</summary>
    string shadows = "";

    Matrix4x4 camera;
    Shader? shader;
    Material? material;
    bool? blendsLight;
    Vec2 window;

    /// <summary>
    /// Draws a transparent figure of no size. Graphics drivers compile a shader when it first draws: the picture would otherwise stand still for a moment when
    /// the first hero hides in a match.
    /// </summary>
    public Painter()
    {
        var figure = new MeshDraw(wholeImage, new Material("Figure", "Figure(Transparent)"), default, default, [default]);
        var camera = new CameraPicture { IsOrthographic = true, HalfHeight = 1, Aspect = 1, Far = 1, SeeThrough = { new SeeThroughDraw(figure, default) } };
        Draw(new FramePicture { Cameras = { camera } });
    }

    public void Draw(FramePicture picture)
    {
        window = new Vec2(picture.Width, picture.Height);
        uploads.BeginFrame();
        quads.Fill(picture.Corners);
        shadows = Shaders.Shadows(ShaderValues.Global.Keywords);
        foreach (var seen in picture.Cameras) Draw(seen);
        Aim(null, Vec2.Zero, Vec2.One);
        Rlgl.DisableVertexArray();
        Rlgl.DisableShader();
    }

    public uint Target(Texture texture) => uploads.Target(texture);

    void Draw(CameraPicture seen)
    {
        if (seen.FirstImage is { } image) Aim(image, Vec2.Zero, Vec2.One);
        else Aim(seen.Target, seen.ViewportFrom, seen.ViewportTo);
        Clear(seen.ClearColour);
        camera = Projection(seen) * Full(seen.View);
        replacement = seen.Replacement;
        shader = null;

        Rlgl.EnableDepthTest();
        Rlgl.EnableDepthMask();
        Rlgl.DisableColorBlend();
        Rlgl.EnableBackfaceCulling();
        Rlgl.SetCullFace(FrontFaces);
        DrawScenery(CollectionsMarshal.AsSpan(seen.Solids));
        DrawFigures(seen);

        Rlgl.EnableColorBlend();
        Rlgl.DisableDepthMask();
        foreach (ref readonly var draw in CollectionsMarshal.AsSpan(seen.SeeThrough))
        {
            if (draw.Mesh is { } mesh)
            {
                Blend(mesh.Material.AddsLight);
                if (mesh.Bones is not null) FillDepth(mesh);
                Draw(mesh);
            }
            else Draw(draw.Quads);
        }

        Rlgl.DisableDepthTest();
        Rlgl.DisableBackfaceCulling();
        Rlgl.DisableColorBlend();
        foreach (var step in seen.ImageSteps) Draw(step, seen);

        Vec2 size = Aim(seen.Target, seen.ViewportFrom, seen.ViewportTo);
        camera = new Matrix4x4(2 / size.X, 0, 0, -1, 0, 2 / size.Y, 0, -1, 0, 0, 0, 0, 0, 0, 0, 1);
        shader = null;
        Rlgl.EnableColorBlend();
        foreach (var run in seen.Overlay) Draw(run);
        Rlgl.EnableDepthMask();
    }

    /// <summary>Draws all meshes without bones. Neighbours in the list with the same mesh and material are drawn together.</summary>
    void DrawScenery(ReadOnlySpan<MeshDraw> draws)
    {
        int count = 0;
        for (int i = 0; i < draws.Length; i++)
        {
            ref readonly var draw = ref draws[i];
            if (draw.Bones is not null) continue;
            things[count++] = new Thing(draw.Place, draw.Tint * draw.Material.Colour);
            bool goesOn = i + 1 < draws.Length && draws[i + 1].Mesh == draw.Mesh && draws[i + 1].Material == draw.Material;
            if (goesOn && count < things.Length) continue;
            Draw(draw.Mesh, draw.Material, count, count);
            count = 0;
        }
    }

    /// <summary>
    /// Draws all solid figures. Those that are seen through walls are first drawn as a flat shape over everything, then as usual where nothing hides them; of
    /// transparent ones the shape is drawn only where something hides them. Figures that hide others as walls do, such as a big gun, come before them.
    /// </summary>
    void DrawFigures(CameraPicture seen)
    {
        var draws = CollectionsMarshal.AsSpan(seen.Solids);
        foreach (ref readonly var draw in draws)
            if (draw.Bones is not null && Shaders.IsLikeAWall(draw.Material.Shader)) Draw(draw);
        if (replacement is null)
        {
            Rlgl.DisableDepthTest();
            foreach (ref readonly var draw in draws) DrawShape(draw);
            Rlgl.EnableDepthTest();
            DrawHidden(CollectionsMarshal.AsSpan(seen.SeeThrough));
        }
        foreach (ref readonly var draw in draws)
            if (draw.Bones is not null && !Shaders.IsLikeAWall(draw.Material.Shader)) Draw(draw);
    }

    /// <summary>Draws the shapes of transparent figures where something hides them.</summary>
    unsafe void DrawHidden(ReadOnlySpan<SeeThroughDraw> draws)
    {
        if (compareDepth == null) return;
        const int farther = 0x0204, notFarther = 0x0203;
        Rlgl.DisableDepthMask();
        compareDepth(farther);
        foreach (ref readonly var draw in draws)
            if (draw.Mesh is { } mesh) DrawShape(mesh);
        compareDepth(notFarther);
        Rlgl.EnableDepthMask();
    }

    /// <summary>
    /// Draws a figure as it is seen through walls, if it is: first all of it dark, then its parts on top in lighter shades. Only the line around it stays dark.
    /// </summary>
    void DrawShape(in MeshDraw figure)
    {
        if (figure.Bones is null || !Shaders.ShowsThroughWalls(figure.Material)) return;
        Draw(figure, shapeShader);
        Rlgl.EnableColorBlend();
        const int one = 1, lightest = 0x8008;
        Rlgl.SetBlendFactorsSeparate(one, one, one, one, lightest, lightest);
        Rlgl.SetBlendMode(BlendMode.CustomSeparate);
        Draw(figure, reliefShader);
        Rlgl.DisableColorBlend();
        blendsLight = null;
    }

    void Draw(in MeshDraw figure, Shader instead)
    {
        instead.Use(camera);
        instead.Take(figure.Material, uploads);
        (shader, material) = (instead, figure.Material);
        Draw(figure);
        shader = null;
    }

    /// <summary>Draws a mesh at its place, or a figure with the places of its bones.</summary>
    void Draw(in MeshDraw draw)
    {
        Colour tint = draw.Tint * draw.Material.Colour;
        things[0] = new Thing(draw.Place, tint);
        for (int i = 0; i < draw.Bones?.Length; i++) things[i] = new Thing(draw.Bones[i], tint);
        Draw(draw.Mesh, draw.Material, 1, draw.Bones?.Length ?? 1);
    }

    /// <summary>Fills the depth of a transparent figure first, so that only its front is seen, not what lies inside it.</summary>
    void FillDepth(in MeshDraw figure)
    {
        Rlgl.ColorMask(false, false, false, false);
        Rlgl.EnableDepthMask();
        Draw(figure);
        Rlgl.DisableDepthMask();
        Rlgl.ColorMask(true, true, true, true);
    }

    /// <summary>Draws a mesh once at each place in <see cref="things"/>, or a figure once, with the places of its bones in that list.</summary>
    void Draw(Mesh mesh, Material look, int times, int places)
    {
        if (shader is null || look != material)
        {
            if ((replacement is null ? ShaderOf(look) : Replaced(places > times)) is not { } wanted) return;
            if (wanted != shader) wanted.Use(camera);
            (shader, material) = (wanted, look);
            shader.Take(material, uploads);
            if (material.Texture is { } texture) Rlgl.EnableTexture(uploads.Texture(texture));
        }
        int corners = uploads.Use(mesh);
        shader.Place(things.AsSpan(0, places));
        unsafe { Rlgl.DrawVertexArrayElementsInstanced(0, corners, null, times); }
    }

    void Draw(in QuadRun run)
    {
        Blend(run.AddsLight);
        if (shader != quadShader) quadShader.Use(camera);
        (shader, material) = (quadShader, null);
        Rlgl.EnableTexture(uploads.Texture(run.Texture));
        Rlgl.DisableBackfaceCulling();
        quads.Draw(run.First, run.Count);
        Rlgl.EnableBackfaceCulling();
    }

    void Draw(in ImageDraw step, CameraPicture seen)
    {
        if (step.To is { } target) Aim(target, Vec2.Zero, Vec2.One);
        else Aim(seen.Target, seen.ViewportFrom, seen.ViewportTo);
        var wanted = step.Material is { } look ? ImageShader(look.Shader, step.Pass) : quadShader;
        if (wanted is null) return;
        if (step.IsLaidOver)
        {
            Rlgl.EnableColorBlend();
            Blend(false);
        }
        wanted.Use(Matrix4x4.Identity);
        wanted.Take(step.Material, uploads);
        Rlgl.EnableTexture(uploads.Texture(step.From));
        int count = uploads.Use(wholeImage);
        unsafe { Rlgl.DrawVertexArrayElements(0, count, null); }
        if (step.IsLaidOver) Rlgl.DisableColorBlend();
    }

    Shader? ShaderOf(Material material) => ShaderOf(material.Shader == "Solid" ? material.Shader + shadows : material.Shader, material.Texture is not null);

    /// <summary>Returns the shader that replaces those of the materials. Figures with bones need a variant of their own.</summary>
    Shader? Replaced(bool isFigure) => ShaderOf(replacement + (isFigure ? Shaders.OfFigures : ""), false);

    Shader? ShaderOf(string name, bool hasTexture)
    {
        if (shaders.TryGetValue((name, hasTexture), out var found)) return found;
        if (Shaders.ForMesh(name, hasTexture) is not { } code) Log.Warning($"Nothing is drawn with the unknown shader {name}");
        else if (!compiled.TryGetValue(code, out found)) compiled[code] = found = new Shader(code.Corners, code.Pixels);
        return shaders[(name, hasTexture)] = found;
    }

    Shader? ImageShader(string name, int pass)
    {
        if (imageShaders.TryGetValue((name, pass), out var found)) return found;
        if (ImageShaders.Find(name, pass) is { } pixels) found = new Shader(Shaders.QuadCorners, pixels);
        else Log.Warning($"The shader {name} has no pass {pass}");
        return imageShaders[(name, pass)] = found;
    }

    /// <summary>Selects the part of a texture, or of the window for null, into which all later calls draw. Returns its size in pixels.</summary>
    Vec2 Aim(Texture? target, Vec2 from, Vec2 to)
    {
        if (target is null) Rlgl.DisableFramebuffer();
        else Rlgl.EnableFramebuffer(uploads.Target(target));
        Vec2 whole = target is null ? window : new Vec2(target.Width, target.Height);
        int x = (int)(from.X * whole.X), y = (int)(from.Y * whole.Y);
        int width = Math.Max((int)(to.X * whole.X) - x, 1), height = Math.Max((int)(to.Y * whole.Y) - y, 1);
        Rlgl.Viewport(x, y, width, height);
        Rlgl.Scissor(x, y, width, height);
        return new Vec2(width, height);
    }

    /// <summary>Clears the selected part of the target; without a colour only its depth.</summary>
    static void Clear(Colour? colour)
    {
        Rlgl.EnableScissorTest();
        Rlgl.EnableDepthMask();
        if (colour is { } c)
        {
            uint packed = c.Packed;
            Rlgl.ClearColor((byte)packed, (byte)(packed >> 8), (byte)(packed >> 16), (byte)(packed >> 24));
        }
        else Rlgl.ColorMask(false, false, false, false);
        Rlgl.ClearScreenBuffers();
        if (colour is null) Rlgl.ColorMask(true, true, true, true);
        Rlgl.DisableScissorTest();
    }

    /// <summary>Sets how colours are blended. The target's own opacity never decreases, so that the target can be shown as an image later.</summary>
    void Blend(bool addsLight)
    {
        if (blendsLight == addsLight) return;
        blendsLight = addsLight;
        // Rlgl unbinds the shader when the blend mode changes.
        shader = null;
        const int alpha = 0x0302, rest = 0x0303, one = 1, sum = 0x8006;
        Rlgl.SetBlendFactorsSeparate(alpha, addsLight ? one : rest, one, addsLight ? one : rest, sum, sum);
        Rlgl.SetBlendMode(BlendMode.CustomSeparate);
    }

    /// <summary>Returns the projection of a camera that looks along z with y up. Only here left-handed coordinates become right-handed ones.</summary>
    static Matrix4x4 Projection(CameraPicture seen)
    {
        float near = seen.Near, far = seen.Far, depth = far - near;
        if (seen.IsOrthographic)
            return new Matrix4x4(
                1 / (seen.HalfHeight * seen.Aspect), 0, 0, 0, 0, 1 / seen.HalfHeight, 0, 0,
                0, 0, 2 / depth, -(far + near) / depth, 0, 0, 0, 1);
        float size = 1 / MathF.Tan(seen.Angle * MathF.PI / 360);
        return new Matrix4x4(
            size / seen.Aspect, 0, 0, 0, 0, size, 0, 0,
            0, 0, (far + near) / depth, -2 * far * near / depth, 0, 0, 1, 0);
    }

    internal static Matrix4x4 Full(in Matrix m) => new(
        m.AxisX.X, m.AxisY.X, m.AxisZ.X, m.Origin.X,
        m.AxisX.Y, m.AxisY.Y, m.AxisZ.Y, m.Origin.Y,
        m.AxisX.Z, m.AxisY.Z, m.AxisZ.Z, m.Origin.Z,
        0, 0, 0, 1);
}
