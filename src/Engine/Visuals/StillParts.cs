using System;
using System.Linq;

namespace Engine.Visuals;

/// <summary>
/// Belongs to the root of a map's still objects. Joins all solid meshes below it into a few large ones, one for each block of the map, so
/// that cameras skip what they do not see, and paints their shadows on the ground. Objects that move, hide or change their colour must
/// be elsewhere.
/// </summary>
public sealed class StillParts : SceneComponent
{
    /// <summary>Height in world units at which faces that look up count as ground.</summary>
    public float GroundHeight;

    /// <summary>Edge length of the ground's flagstones in world units; 0 for none.</summary>
    public float TileSize = 2;

    /// <summary>Resolution of the shadows on the ground, in pixels for each world unit. A ground that is only seen from afar needs few.</summary>
    public float ShadowDetail = 8;

    /// <summary>
    /// Colours that may be replaced during the game, such as those of the teams. Meshes in such a colour are joined separately, and the joined mesh gets it
    /// from its <see cref="MeshView"/>.
    /// </summary>
    public Colour[] Paints = [];

    const int MostCorners = ushort.MaxValue;
    const float BlockSize = 12;

    MeshBuilder ground = new(), rest = new();

    public override void OnFirstFrame()
    {
        var views = Object.AllBelow<MeshView>().FindAll(static v => v is { IsOn: true, IsSeeThrough: false, Material: null } && v.Mesh.Live() is not null);
        var shade = new GroundShade(views, GroundHeight, TileSize, ShadowDetail);
        var material = Material.Solid.Copy();
        material.Texture = shade.Texture();
        foreach (var paint in views.GroupBy(v => Paints.Contains(v.Colour) ? v.Colour : Colour.White))
        {
            foreach (var block in paint.GroupBy(v => paint.Key == Colour.White ? Block(v.Placement.Position) : default))
            {
                foreach (var view in block) Add(view, shade, material, paint.Key);
                Finish(ref rest, null, paint.Key);
            }
            Finish(ref ground, material, paint.Key);
        }
    }

    static (int, int) Block(Vec3 place) => ((int)MathF.Floor(place.X / BlockSize), (int)MathF.Floor(place.Z / BlockSize));

    void Add(MeshView view, GroundShade shade, Material material, Colour paint)
    {
        var mesh = view.Mesh!;
        Colour tint = paint == Colour.White ? view.Colour : Colour.White;
        if (ground.Corners + mesh.Points.Length > MostCorners) Finish(ref ground, material, paint);
        if (rest.Corners + mesh.Points.Length > MostCorners) Finish(ref rest, null, paint);
        var at = view.Placement;
        if (mesh.KeepsEdges) Add(mesh.Stretched(at.WorldScale), Matrix.From(at.Position, at.Rotation, Vec3.One), tint, shade);
        else Add(mesh, at.Matrix, tint, shade);
        view.IsEnabled = false;
    }

    void Add(Mesh mesh, in Matrix place, Colour tint, GroundShade shade)
    {
        Span<int> numbers = mesh.Points.Length <= 1024 ? stackalloc int[mesh.Points.Length] : new int[mesh.Points.Length];
        for (int i = 0; i < numbers.Length; i++)
        {
            Vec3 point = place.Point(mesh.Points[i]), normal = place.Normal(mesh.Normals[i]);
            bool isGround = normal.Y > 0.99f && MathF.Abs(point.Y - GroundHeight) < GroundShade.Thickness;
            var into = isGround ? ground : rest;
            into.Colour = (mesh.Colours.Length > 0 ? Colour.FromPacked(mesh.Colours[i]) : Colour.White) * tint;
            // Corners that belong to the ground's own mesh are stored as the bitwise complement of their number, which is negative.
            numbers[i] = isGround ? ~into.Corners : into.Corners;
            into.Corner(point, normal, isGround ? shade.TexturePlace(point) : default);
        }
        for (int i = 0; i < mesh.Triangles.Length; i += 3)
        {
            int a = numbers[mesh.Triangles[i]], b = numbers[mesh.Triangles[i + 1]], c = numbers[mesh.Triangles[i + 2]];
            if (a < 0 && b < 0 && c < 0) ground.Triangle(~a, ~b, ~c);
            else if (a >= 0 && b >= 0 && c >= 0) rest.Triangle(a, b, c);
        }
    }

    void Finish(ref MeshBuilder builder, Material? material, Colour paint)
    {
        if (builder.Corners == 0) return;
        var part = new SceneObject("Still part") { Layer = Object.Layer };
        part.Placement.SetParent(Placement);
        part.Placement.Position = Vec3.Zero;
        part.Placement.Rotation = Quat.Identity;
        var view = part.Add<MeshView>();
        view.Mesh = builder.Finish("Still part");
        view.Material = material;
        view.Colour = paint;
        builder = new MeshBuilder();
    }
}
