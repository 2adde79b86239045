/*
 * Checks how anchors, pivot, position and size place a rectangle in its parent, how a world
 * position outlasts a change of parent, and how a canvas follows the window. Parent and Child
 * build the same pair for the placement tests, and WorldCorner reads the outcome, with corner 0 at
 * the lower left and corner 2 opposite. Each test starts a headless run before it makes an object
 * and disposes it at the end.
 */
using Engine.Running;
using Engine.Ui;
using Xunit;

namespace Engine.Tests.Ui;

public class RectTests
{
    /// <summary>
    /// The parent is 400 by 200, with its pivot in the middle, at a scale of 2 around (1000, 500). The expected values are x, y,
    /// width and height in the world.
    /// </summary>
    [Theory]
    [InlineData("a point keeps the size", "0 0", "0 0", "0 0", "10 20", "30 40", "620 340 60 80")]
    [InlineData("the pivot stands at the position", "1 1", "1 1", "1 0.5", "0 0", "30 40", "1340 660 60 80")]
    [InlineData("stretched, less a margin", "0 0", "1 1", "0.5 0.5", "0 0", "-20 -10", "620 310 760 380")]
    [InlineData("a half, along one side", "0.5 0", "1 0", "0 0", "0 0", "0 50", "1000 300 400 100")]
    public void AnchorsPlaceARectangleInItsParent(string why, string min, string max, string pivot, string at, string size, string expected)
    {
        using var run = Headless.Start();
        var rect = Child(Parent());
        rect.AnchorMin = Read(min);
        rect.AnchorMax = Read(max);
        rect.Pivot = Read(pivot);
        rect.AnchoredPosition = Read(at);
        rect.SizeDelta = Read(size);

        // The parent covers x 600 to 1400 and y 300 to 700 in the world. In the third case the
        // size is 400 - 20 by 200 - 10, doubled to 760 by 380, and the corner lies 10 and 5 local
        // units inside, at 620 and 310.
        Vec3 corner = rect.WorldCorner(0), across = rect.WorldCorner(2) - corner;
        Assert.True($"{corner.X} {corner.Y} {across.X} {across.Y}" == expected, $"{why}: {corner} {across}");
    }

    [Fact]
    public void OffsetsMoveOneCornerAndLeaveTheOther()
    {
        using var run = Headless.Start();
        var rect = Child(Parent());
        rect.AnchorMin = Vec2.Zero;
        rect.AnchorMax = Vec2.One;
        rect.Pivot = new Vec2(0.3f, 0.7f);

        // With the pivot off the middle, an offset has to change both position and size to leave
        // the other corner alone. The width becomes 400 - 10 - 30 = 360, the height 200 - 20 - 40
        // = 140.
        rect.OffsetMin = new Vec2(10, 20);
        rect.OffsetMax = new Vec2(-30, -40);

        Assert.Equal(new Vec2(360, 140), rect.Size);
        Assert.True(Vec2.Distance(new Vec2(10, 20), rect.OffsetMin) < 0.001f);
        Assert.True(Vec3.Distance(new Vec3(620, 340, 0), rect.WorldCorner(0)) < 0.001f);
    }

    [Fact]
    public void AWorldPositionSurvivesANewParentAndAScaleOfZeroGivesNoNonsense()
    {
        using var run = Headless.Start();
        var parent = Parent();
        var rect = Child(parent);
        rect.Position = new Vec3(7, 8, 9);
        Assert.Equal(new Vec3(7, 8, 9), rect.Position);
        rect.SetParent(null);
        Assert.Equal(new Vec3(7, 8, 9), rect.Position);

        parent.LocalScale = Vec3.Zero;
        // A scale of zero cannot be divided by, so the answer is zero instead of infinity or NaN.
        // The child then lands on its parent's position.
        Assert.Equal(Vec3.Zero, parent.ToLocal(new Vec3(5, 5, 5)));
        rect.SetParent(parent);
        Assert.Equal(parent.Position, rect.Position);
    }

    [Fact]
    public void ACanvasScalesWithTheWindowAndReportsItsNewSize()
    {
        using var run = Headless.Start(width: 1334, height: 750);
        var canvas = new SceneObject("Canvas", new RectPlacement()).Add<Canvas>();
        canvas.Match = 1;
        var waiting = canvas.Object.Add<Waiting>();
        run.Frames();
        Assert.Equal(0, waiting.Told);

        run.ResizeWindow(3000, 1500);
        run.Frames(3);

        // With Match at 1 the height decides: 1500 / 750 gives a scale of 2, and 3000 / 2 a width
        // of 1500. Three frames bring one report, not three.
        Assert.Equal((2f, new Vec2(1500, 750), 1), (canvas.Scale, canvas.Rect!.Size, waiting.Told));
        Assert.Equal(Vec3.Zero, canvas.Rect.WorldCorner(0));
    }

    sealed class Waiting : SceneComponent, IResized
    {
        public int Told;
        public void OnResized() => Told++;
    }

    static RectPlacement Parent()
    {
        var parent = new RectPlacement();
        _ = new SceneObject("Parent", parent);
        parent.SizeDelta = new Vec2(400, 200);
        parent.LocalScale = new Vec3(2, 2, 2);
        parent.Position = new Vec3(1000, 500, 0);
        return parent;
    }

    static RectPlacement Child(RectPlacement parent)
    {
        var rect = new RectPlacement();
        _ = new SceneObject("Child", rect);
        // False keeps the local values as they are, so the child starts from its defaults inside
        // the parent.
        rect.SetParent(parent, false);
        return rect;
    }

    static Vec2 Read(string text)
    {
        var parts = text.Split(' ');
        return new Vec2(float.Parse(parts[0]), float.Parse(parts[1]));
    }
}
