/*
 * Drives a sphere tree by hand and shows its answers on screen. OnCreated scatters attractors and
 * spheres on the plane Y = 0, and each sphere exists twice, as a pack in the tree and as a mesh.
 * Step moves both together and then lets the tree process the moves. ShowRange queries the tree on
 * each frame, even while the swarm rests, and carries the result to the meshes through the packs'
 * colours.
 */
using System.Collections.Generic;
using Engine.Input;
using Engine.Ui;
using Engine.Visuals;

namespace DravGame.SphereTree;

/// <summary>
/// Test scene for the sphere tree: a swarm of spheres, of which those in a wandering range are red. Space makes one step, Enter lets the swarm run.
/// </summary>
public sealed class SphereTreeTest : SceneComponent
{
    const int Circles = 400, Attractors = 16, Width = 1024, Height = 768, RangeFrames = 256;

    /// <summary>Label with the number of spheres in the wandering range.</summary>
    public Text? Label;

    readonly SpherePackFactory tree = new(Circles, VFixedPoint.Create(256), VFixedPoint.Create(64), VFixedPoint.Create(8));
    readonly List<(SpherePack Sphere, MeshView View)> circles = [];
    readonly Vec3[] attractors = new Vec3[Attractors];
    VInt3 centre;
    VFixedPoint radius;
    bool isRunning;
    int found;

    public override void OnCreated()
    {
        for (int i = 0; i < Attractors; i++) attractors[i] = Anywhere();
        for (int i = 0; i < Circles; i++) AddCircle(i);
        // Makes the tree process the new spheres before the first range test.
        Step();
    }

    public override void OnFrame()
    {
        if (Controls.WasPressed(Key.Enter)) isRunning = true;
        // Space also halts a running swarm; the next line then still makes one step.
        if (Controls.WasPressed(Key.Space)) isRunning = false;
        if (isRunning || Controls.WasPressed(Key.Space)) Step();
        // Picks a new range on frames 1, 257, 513 and so on.
        if (Clock.Frame % RangeFrames == 1) (centre, radius) = (new VInt3(Anywhere()), VFixedPoint.Create(Chance.Range(32, 160)));
        ShowRange();
    }

    void AddCircle(int index)
    {
        Vec3 place = Anywhere();
        int size = Chance.Range(1, 5);
        var circle = new SceneObject("Circle" + index);
        circle.Placement.SetParent(Placement);
        circle.Placement.Position = place;
        // The tree gets size as a radius, so the mesh is scaled by the diameter.
        circle.Placement.LocalScale = Vec3.One * (2 * size);
        var view = circle.Add<MeshView>();
        (view.Mesh, view.Material) = (Shapes.Sphere, Material.Unlit);
        SpherePack sphere = tree.AddSphere(new VInt3(place), VFixedPoint.Create(size), null, (int)SpherePackFlag.SPF_LEAF_TREE)!;
        sphere.Name = circle.Name;
        circles.Add((sphere, view));
    }

    /// <summary>Moves the swarm by one step: every fourth sphere stays in its place, the others move towards points that wander about.</summary>
    void Step()
    {
        for (int i = 0; i < Attractors; i++) attractors[i] += new Vec3(Chance.Range(-8f, 8f), 0, Chance.Range(-8f, 8f));
        for (int i = 0; i < Circles; i++)
        {
            // Leaves 100 of the 400 spheres at rest. Attractors 0, 4, 8 and 12 therefore pull
            // none.
            if (i % 4 == 0) continue;
            Placement circle = circles[i].View.Placement;
            Vec3 way = attractors[i % Attractors] - circle.Position;
            circle.Position += way * 0.01f + new Vec3(Chance.Range(-2f, 2f), 0, Chance.Range(-2f, 2f));
            // Without this the tree would go on testing the old position.
            circles[i].Sphere.NewPos(new VInt3(circle.Position));
        }
        tree.Process();
    }

    void ShowRange()
    {
        found = 0;
        // The range test colours only what it finds, so spheres that have left would otherwise
        // stay red.
        foreach (var (sphere, view) in circles)
        {
            sphere.SetColor(Colour.White);
            view.Colour = Colour.White;
        }
        tree.RangeTest(centre, radius, (_, _, sphere, _) =>
        {
            sphere.SetColor(new Colour(1, 0, 0));
            found++;
        });
        foreach (var (sphere, view) in circles) view.Colour = sphere.GetColor();
        if (Label.Live() is { } label) label.Content = $"{found} Spheres Inside Range.";
    }

    static Vec3 Anywhere() => new(Chance.Range(0f, Width), 0, Chance.Range(0f, Height));
}
