using System.Linq;
using Engine.Running;
using Engine.Visuals;
using Xunit;

namespace Engine.Tests.Visuals;

public class StillPartsTests
{
    [Fact]
    public void AMapIsDrawnAsFewMeshesWithItsShadowsOnTheGround()
    {
        using var run = Headless.Start();
        var camera = new SceneObject("Camera").Add<CameraView>();
        camera.Placement.Position = new Vec3(0, 20, 0);
        camera.Placement.LookAt(Vec3.Zero);
        var map = new SceneObject("Map");
        Put(map, new Vec3(0, -0.5f, 0), new Vec3(20, 1, 20), "Box");
        for (int i = 0; i < 5; i++) Put(map, new Vec3(0, 1.5f, i + 1), new Vec3(1, 3, 1), "BevelBox");
        Put(map, new Vec3(60, 5, 0), new Vec3(1, 3, 1), "BevelBox");
        map.Add<StillParts>();

        run.Frames();

        var drawn = run.Picture.Cameras[0].Solids;
        Assert.Equal(2, drawn.Count);
        var ground = drawn.Single(d => d.Material.Texture is not null);
        Assert.Equal(4, ground.Mesh.Points.Length);
        // Blocks of the map outside the camera's view are not drawn.
        Assert.DoesNotContain(drawn.Single(d => d != ground).Mesh.Points, p => p.X > 50);
        // The bevelled edges of a wall are not stretched with it.
        Assert.Contains(drawn.Single(d => d != ground).Mesh.Points, p => p is { X: 0.5f, Y: > 2.9f });

        // The sun stands to the left, so the shadow falls to the right.
        Assert.True(Light(ground, new Vec3(1, 0, 3)) < Light(ground, new Vec3(-3, 0, 3)) * 0.8f);
    }

    static void Put(SceneObject map, Vec3 at, Vec3 size, string shape)
    {
        var view = new SceneObject(shape).Add<MeshView>();
        view.Mesh = Shapes.Find(shape);
        view.Placement.SetParent(map.Placement);
        view.Placement.Position = at;
        view.Placement.LocalScale = size;
    }

    /// <summary>Returns the brightness of the ground's texture at a point of the ground, which reaches from -10 to 10.</summary>
    static float Light(MeshDraw ground, Vec3 at)
    {
        var texture = ground.Material.Texture!;
        int x = (int)((at.X + 10) / 20 * texture.Width), y = (int)((at.Z + 10) / 20 * texture.Height);
        return Colour.FromPacked(texture.Pixels![y * texture.Width + x]).G;
    }
}
