using System;
using System.Collections.Generic;

namespace Engine.Visuals;

/// <summary>Draws a mesh where its object stands.</summary>
public sealed class MeshView : Drawable
{
    public Mesh? Mesh;

    internal override bool IsSeeThrough => Plain.IsSeeThrough;

    private protected override Material Plain => Material.Live() ?? (Colour.A < 1 ? Visuals.Material.SeeThrough : Visuals.Material.Solid);

    internal override bool Measure(out Vec3 centre, out float radius)
    {
        var mesh = Mesh.Live();
        centre = default;
        radius = 0;
        if (mesh is null) return false;
        Vec3 scale = Placement.WorldScale;
        centre = Placement.ToWorld(mesh.Centre);
        radius = mesh.Radius * MathF.Max(MathF.Abs(scale.X), MathF.Max(MathF.Abs(scale.Y), MathF.Abs(scale.Z)));
        return radius > 0 && Colour.A > 0;
    }

    internal override MeshDraw? AsMesh() => new MeshDraw(Mesh!, Plain, Placement.Matrix, Colour);

    internal override void Describe(List<string> lines) =>
        lines.Add($"{Mesh?.Name} {Path} at {Rounded(Placement.Position)} {Colour}");
}
