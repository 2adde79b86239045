using System;
using System.Collections.Generic;

namespace Engine.Visuals;

/// <summary>Draws a <see cref="Figure"/>. Each part of it moves with the child object that has the name of the part's bone.</summary>
public sealed class FigureView : Drawable
{
    public Figure? Figure;

    /// <summary>Radius of a sphere that contains the whole figure, in world units before scaling.</summary>
    public float Reach = 1.6f;

    Placement[] bones = [];
    Matrix[] pose = [];
    long posedIn = -1;

    /// <summary>Colour of the figure's coat and other parts that show its team.</summary>
    public Colour Coat
    {
        get => OwnMaterial.Values.Colours.GetValueOrDefault("coat", Colour.White);
        set => OwnMaterial.Values.Colours["coat"] = value;
    }

    internal override bool IsSeeThrough => Plain.IsSeeThrough;

    private protected override Material Plain => Material.Live() ?? (Colour.A < 1 ? Visuals.Material.ClearFigure : Visuals.Material.Figure);

    public override void OnCreated()
    {
        if (Figure.Live() is not { } figure) return;
        bones = new Placement[figure.Bones.Count];
        for (int i = 0; i < bones.Length; i++)
        {
            bones[i] = Find(Placement, figure.Bones[i]) ?? Placement;
            if (bones[i] == Placement && figure.Bones[i] != Name) Log.Warning($"Figure {figure.Name} has no bone {figure.Bones[i]}", this);
        }
        pose = new Matrix[bones.Length];
    }

    internal override bool Measure(out Vec3 centre, out float radius)
    {
        Vec3 scale = Placement.WorldScale;
        centre = Placement.Position + Vec3.Up * (scale.Y * Reach * 0.5f);
        radius = Reach * MathF.Max(scale.X, MathF.Max(scale.Y, scale.Z));
        return Figure is not null && bones.Length > 0 && Colour.A > 0;
    }

    internal override MeshDraw? AsMesh()
    {
        if (posedIn != HandOver.Number)
            for (int i = 0; i < bones.Length; i++) pose[i] = bones[i].Matrix;
        posedIn = HandOver.Number;
        return new MeshDraw(Figure!.Mesh, Plain, Matrix.Identity, Colour, pose);
    }

    internal override void Describe(List<string> lines) =>
        lines.Add($"{Figure?.Name} {Path} at {Rounded(Placement.Position)} {Plain.Values.Colours.GetValueOrDefault("coat", Colour.White)}");

    static Placement? Find(Placement at, string name)
    {
        if (at.Name == name) return at;
        for (int i = 0; i < at.Children.Count; i++)
            if (Find(at.Children[i], name) is { } found) return found;
        return null;
    }
}
