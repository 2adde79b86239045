/*
 * Shows a shape by placing a scene object of its own and asking DeveloperKeys to destroy it after
 * a fifth of a second. The public methods choose a mesh, which is created at its first use and
 * then shared by later shapes, and pass it to Draw with the placement and colour of the single
 * shape.
 */
using Engine.Visuals;

namespace DravGame;

/// <summary>Draws shapes that help to develop battle code. They are visible for a moment, and only while <see cref="DeveloperKeys"/> exists.</summary>
public static partial class DebugDraw
{
    const float Seconds = 0.2f;
    const int Fineness = 3;

    static Mesh? sphere, cube, cylinder;

    public static void DrawSphere(Vec3 position, float radius, Colour color) =>
        Draw(sphere ??= new MeshCreator().CreateSphere(Fineness), position, Quat.Identity, Vec3.One * radius, color);

    public static void DrawCube(Vec3 position, Quat rotation, float size, Colour color) => DrawCube(position, rotation, Vec3.One * size, color);

    /// <summary>
    /// The mesh reaches from −1 to 1, so the scale is half the box's size: a scale of 1 gives edges
    /// of length 2.
    /// </summary>
    public static void DrawCube(Vec3 position, Quat rotation, Vec3 scale, Colour color) =>
        Draw(cube ??= new MeshCreator().CreateCube(0), position, rotation, scale, color);

    public static void DrawCylinder(Vec3 position, Quat rotation, Vec3 scale, Colour color) =>
        Draw(cylinder ??= new MeshCreator().CreateCylinder(Fineness), position, rotation, scale, color);

    static void Draw(Mesh mesh, Vec3 position, Quat rotation, Vec3 scale, Colour color)
    {
        if (DeveloperKeys.Instance is not { } keys) return;
        var shape = new SceneObject(mesh.Name);
        (shape.Placement.Position, shape.Placement.Rotation, shape.Placement.LocalScale) = (position, rotation, scale);
        var view = shape.Add<MeshView>();
        (view.Mesh, view.Colour) = (mesh, color with { A = color.A / 2 });
        keys.Later(Seconds, shape.Destroy);
    }
}
