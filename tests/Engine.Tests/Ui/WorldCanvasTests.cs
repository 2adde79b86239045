/*
 * Checks a canvas that stands in the world, by the corners that reach the picture of a frame. A
 * disc on a canvas laid flat is drawn, lifted and moved out of sight, and after each change a
 * frame must run before Corners is read again. The disc is the only thing drawn, so the corners
 * are its own.
 */
using System;
using System.Linq;
using Engine.Running;
using Engine.Ui;
using Engine.Visuals;
using Xunit;

namespace Engine.Tests.Ui;

public class WorldCanvasTests
{
    /// <summary>The sector is a quarter of a disc on the ground, counter-clockwise from the disc's upper edge.</summary>
    [Fact]
    public void ASectorLiesOnTheGroundAndIsLiftedAlongTheLineOfSight()
    {
        using var run = Headless.Start();
        var eye = new SceneObject("Eye") { Tag = CameraView.MainTag };
        var camera = eye.Add<CameraView>();
        eye.Placement.LocalPosition = new Vec3(0, 15, -13);
        eye.Placement.LocalAngles = new Vec3(50, 0, 0);
        // The canvas is made inactive so that it already stands in the world when it first becomes
        // active.
        var canvas = new SceneObject("Canvas", new RectPlacement { SizeDelta = new Vec2(100, 100) }) { Active = false }.Add<Canvas>();
        canvas.StandsInWorld = true;
        canvas.Object.Active = true;
        canvas.Placement.LocalAngles = new Vec3(90, 0, 0);
        var disc = new SceneObject("Disc", new RectPlacement { SizeDelta = new Vec2(8, 8) }).Add<Disc>();
        disc.Placement.SetParent(canvas.Placement, keepWorld: false);
        (disc.Fill, disc.FillAmount, disc.FillsBackward) = (FillKind.Radial, 0.25f, true);

        run.Frames();
        var flat = Corners();
        Assert.All(flat,
            corner => Assert.True(corner is { X: < 0.001f, Z: > -0.001f } && MathF.Abs(corner.Y) < 0.001f && corner.Length < 4.001f, corner.ToString()));
        // The bounds above would also accept a smaller sector. This corner, at the full radius of
        // 4, proves that it reaches the left edge.
        Assert.Contains(flat, corner => Vec3.Distance(corner, new Vec3(-4, 0, 0)) < 0.001f);

        canvas.Lift = 0.5f;
        run.Frames();
        Assert.All(flat.Zip(Corners()), pair =>
        {
            // Lifting moves each corner half a unit towards the eye, so its pixel stays the same.
            // The pairs rely on both frames giving the corners in the same order.
            Assert.Equal(0, Vec2.Distance((Vec2)camera.ToPixels(pair.First), (Vec2)camera.ToPixels(pair.Second)), 0.01f);
            Assert.Equal(0.5f, Vec3.Distance(pair.First, pair.Second), 0.001f);
        });

        // A disc out of sight is not drawn.
        disc.Placement.Position = new Vec3(10000, 0, 0);
        run.Frames();
        Assert.Empty(Corners());

        // Only the first Count items belong to this frame. Copying them into an array keeps the
        // flat corners for the later comparison.
        Vec3[] Corners() => [.. run.Picture.Corners.Items.Take(run.Picture.Corners.Count).Select(corner => corner.Point)];
    }
}
