/*
 * Keeps one entry per texture or mesh, holding its graphics ids, the version last uploaded and the
 * time of last use. A request for a texture, a framebuffer or a mesh finds or makes the entry,
 * renews that time and uploads the data if the versions differ. A texture's framebuffer and depth
 * buffer belong to the same entry and are unloaded with it. BeginFrame sweeps out entries from
 * time to time.
 */
using System.Collections.Generic;
using Engine.Visuals;
using Raylib_cs;
using Mesh = Engine.Visuals.Mesh;
using Texture = Engine.Visuals.Texture;

namespace Desktop;

/// <summary>
/// Copies of textures and meshes in graphics memory, updated when their version has changed. A copy that was not drawn for a while is
/// dropped, and made again when it is needed.
/// </summary>
sealed unsafe class Uploads
{
    const int KeptSeconds = 30;
    const int ColourAttachment = 0, DepthAttachment = 100, Flat = 100, RenderBuffer = 200;
    const int Smaller = 0x2801, Larger = 0x2800, Across = 0x2802, Upward = 0x2803;
    const int Linear = 0x2601, Clamp = 0x812F;

    sealed class Copy
    {
        /// <summary>
        /// Id is a texture or a vertex array. Frame and Depth are set only for textures that are
        /// drawn into, Corners and Order only for meshes.
        /// </summary>
        public uint Id, Frame, Depth, Corners, Order;
        public bool IsDepthRead;
        /// <summary>
        /// Version 0 means that nothing has been uploaded yet.
        /// </summary>
        public int Version, Count;
        public float LastUse;
    }

    /// <summary>
    /// Goes to graphics memory byte for byte, so the order and size of the fields must match the
    /// offsets that Load declares: 0, 12, 24 and 32, in 36 bytes.
    /// </summary>
    struct MeshCorner
    {
        public Vec3 Point, Normal;
        public Vec2 TexturePlace;
        public uint Colour;
    }

    readonly Dictionary<Texture, Copy> textures = new();
    readonly Dictionary<Mesh, Copy> meshes = new();
    /// <summary>
    /// Scratch space shared by all uploads of meshes; it only grows, and may hold leftovers behind
    /// the current mesh.
    /// </summary>
    MeshCorner[] corners = new MeshCorner[1024];
    long frame;

    public void BeginFrame()
    {
        // At 60 frames a second the sweep comes every 5 seconds, so an unused copy goes after 30
        // to 35 seconds.
        if (++frame % 300 != 0) return;
        // A texture without pixels or patches stays until it is destroyed, because what was drawn
        // into it could not be uploaded again. Dictionary allows removal while it is enumerated.
        foreach (var (texture, copy) in textures)
            if (texture.IsDestroyed || (texture is Patchwork || texture.Pixels is not null) && Clock.RealTime - copy.LastUse > KeptSeconds) Drop(texture, copy);
        foreach (var (mesh, copy) in meshes)
            if (mesh.IsDestroyed || Clock.RealTime - copy.LastUse > KeptSeconds) Drop(mesh, copy);
    }

    public uint Texture(Texture texture)
    {
        if (texture.DepthOf is { } target)
        {
            // The depth buffer is made together with the framebuffer, so that has to exist before
            // Depth is read.
            Target(target);
            return textures[target].Depth;
        }
        if (!textures.TryGetValue(texture, out var copy)) textures[texture] = copy = new Copy { Id = Make(texture) };
        copy.LastUse = Clock.RealTime;
        if (copy.Version != texture.Version) Update(copy, texture);
        return copy.Id;
    }

    /// <summary>Returns the framebuffer that draws into a texture.</summary>
    public uint Target(Texture texture)
    {
        uint id = Texture(texture);
        var copy = textures[texture];
        // Depth that shaders read must be a texture, otherwise a render buffer does. When HasDepth
        // changes, the framebuffer is built anew, and unloading the old one frees its depth buffer
        // too.
        if (copy.Frame != 0 && copy.IsDepthRead == texture.HasDepth) return copy.Frame;
        if (copy.Frame != 0) Rlgl.UnloadFramebuffer(copy.Frame);
        copy.IsDepthRead = texture.HasDepth;
        copy.Frame = Rlgl.LoadFramebuffer();
        copy.Depth = Rlgl.LoadTextureDepth(texture.Width, texture.Height, !copy.IsDepthRead);
        Rlgl.FramebufferAttach(copy.Frame, id, (FramebufferAttachType)ColourAttachment, (FramebufferAttachTextureType)Flat, 0);
        Rlgl.FramebufferAttach(copy.Frame, copy.Depth, (FramebufferAttachType)DepthAttachment,
            (FramebufferAttachTextureType)(copy.IsDepthRead ? Flat : RenderBuffer), 0);
        return copy.Frame;
    }

    /// <summary>Selects the mesh that is drawn next, and returns how many corners its triangles have.</summary>
    public int Use(Mesh mesh)
    {
        if (!meshes.TryGetValue(mesh, out var copy)) meshes[mesh] = copy = new Copy { Id = Rlgl.LoadVertexArray() };
        copy.LastUse = Clock.RealTime;
        // The vertex array must be bound before Load, since it records the buffers and inputs set
        // there. It stays bound for the drawing call.
        Rlgl.EnableVertexArray(copy.Id);
        if (copy.Version != mesh.Version) Load(mesh, copy);
        return copy.Count;
    }

    /// <summary>
    /// Defines an input of the vertex shader: a number of floats in each vertex, at an offset in bytes, in the vertex buffer that is bound now.
    /// </summary>
    public static void Input(uint number, int floats, int stride, int offset)
    {
        Rlgl.SetVertexAttribute(number, floats, 0x1406, false, stride, offset);
        Rlgl.EnableVertexAttribute(number);
    }

    public static void ColourInput(int stride, int offset)
    {
        // The four bytes of a colour reach the shader as numbers from 0 to 1.
        Rlgl.SetVertexAttribute(3, 4, 0x1401, true, stride, offset);
        Rlgl.EnableVertexAttribute(3);
    }

    static uint Make(Texture texture)
    {
        // Only reserves the memory; the pixels follow in Update.
        uint id = Rlgl.LoadTexture(null, texture.Width, texture.Height, PixelFormat.UncompressedR8G8B8A8, 1);
        Rlgl.TextureParameters(id, Smaller, Linear);
        Rlgl.TextureParameters(id, Larger, Linear);
        Rlgl.TextureParameters(id, Across, Clamp);
        Rlgl.TextureParameters(id, Upward, Clamp);
        return id;
    }

    static void Update(Copy copy, Texture texture)
    {
        // Must be read before the version is overwritten: it tells the patchwork whether this copy
        // is still without any content.
        bool isNew = copy.Version == 0;
        copy.Version = texture.Version;
        if (texture is Patchwork patchwork) patchwork.TakePatches(isNew, patch => Update(copy, patch));
        else if (texture.Pixels is { } pixels) Update(copy, new Patch(0, 0, texture.Width, texture.Height, pixels));
    }

    static void Update(Copy copy, in Patch patch)
    {
        fixed (uint* from = patch.Colours)
            Rlgl.UpdateTexture(copy.Id, patch.X, patch.Y, patch.Width, patch.Height, PixelFormat.UncompressedR8G8B8A8, from);
    }

    void Load(Mesh mesh, Copy copy)
    {
        if (copy.Version != 0) DropBuffers(copy);
        copy.Version = mesh.Version;
        copy.Count = mesh.Triangles.Length;
        int count = mesh.Points.Length, size = sizeof(MeshCorner);
        if (corners.Length < count) corners = new MeshCorner[count];
        for (int i = 0; i < count; i++)
            corners[i] = new MeshCorner
            {
                Point = mesh.Points[i],
                Normal = mesh.Normals.Length > 0 ? mesh.Normals[i] : Vec3.Up,
                TexturePlace = mesh.TexturePlaces.Length > 0 ? mesh.TexturePlaces[i] : default,
                Colour = mesh.Colours.Length > 0 ? mesh.Colours[i] : uint.MaxValue,
            };
        // Only the first count corners are uploaded, as the array may be longer.
        fixed (MeshCorner* from = corners) copy.Corners = Rlgl.LoadVertexBuffer(from, count * size, false);
        Input(0, 3, size, 0);
        Input(2, 3, size, 12);
        Input(1, 2, size, 24);
        ColourInput(size, 32);
        fixed (ushort* from = mesh.Triangles) copy.Order = Rlgl.LoadVertexBufferElement(from, copy.Count * sizeof(ushort), false);
    }

    void Drop(Texture texture, Copy copy)
    {
        // Unloading the frame buffer frees its depth buffer as well.
        if (copy.Frame != 0) Rlgl.UnloadFramebuffer(copy.Frame);
        Rlgl.UnloadTexture(copy.Id);
        textures.Remove(texture);
    }

    void Drop(Mesh mesh, Copy copy)
    {
        DropBuffers(copy);
        Rlgl.UnloadVertexArray(copy.Id);
        meshes.Remove(mesh);
    }

    /// <summary>
    /// The vertex array itself survives, so that Load can fill it again under the same id.
    /// </summary>
    static void DropBuffers(Copy copy)
    {
        Rlgl.UnloadVertexBuffer(copy.Corners);
        Rlgl.UnloadVertexBuffer(copy.Order);
    }
}
