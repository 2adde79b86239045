using Engine.Visuals;

namespace DravGame;

/// <summary>
/// Draws the flat red outline of a spindle, which begins at its object and points forward. <see cref="SetSpindleSize"/> sets how far from the object the
/// spindle ends, and where it is widest.
/// </summary>
public sealed class AimAssistSpindle : SceneComponent
{
    [Saved] Material? Mat;

    readonly Vec3[] verts = new Vec3[8];
    readonly float width = 0.5f;
    float maxRange = 10, foucsRange = 5;
    Mesh mesh = null!;

    public void SetSpindleSize(float maxRange, float focusRange) => (this.maxRange, foucsRange) = (maxRange, focusRange);

    public override void OnFirstFrame()
    {
        mesh = new Mesh("AimAssistSpindle")
        {
            Points = verts,
            Triangles = [0, 2, 1, 2, 3, 1, 4, 6, 5, 6, 7, 5],
            Normals = ZolvUtils.FillArray(verts.Length, static () => -Vec3.Forward),
            TexturePlaces = [Vec2.Zero, new(1, 0), new(0, 1), Vec2.One, Vec2.Zero, new(1, 0), new(0, 1), Vec2.One],
            Colours = ZolvUtils.FillArray(verts.Length, static () => new Colour(1, 0, 0).Packed),
        };
        MeshView view = Object.Get<MeshView>() ?? Object.Add<MeshView>();
        (view.Mesh, view.Material) = (mesh, Mat);
        Shape();
    }

    public override void OnLateFrame() => Shape();

    void Shape()
    {
        for (int side = 0; side < 2; side++)
        {
            float width = side == 0 ? this.width : -this.width;
            verts[side * 4] = Vec3.Zero;
            verts[side * 4 + 1] = new Vec3(width, 0, foucsRange);
            verts[side * 4 + 2] = new Vec3(width / 2, 0, foucsRange);
            verts[side * 4 + 3] = new Vec3(0, 0, maxRange);
        }
        mesh.Changed();
    }
}
