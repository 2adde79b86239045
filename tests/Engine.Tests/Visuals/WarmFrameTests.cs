using System;
using Engine.Running;
using Engine.Ui;
using Engine.Visuals;
using Xunit;

namespace Engine.Tests.Visuals;

public class WarmFrameTests
{
    /// <summary>Component that turns its object, changes a displayed number and moves a bar in every frame, as a match does.</summary>
    sealed class Mover : SceneComponent
    {
        static readonly string[] numbers = ["10", "11", "12"];

        public Text Number = null!;
        public Image Bar = null!;

        public override void OnFrame()
        {
            Placement.Angles = new Vec3(0, Clock.Frame * 5, 0);
            Number.Content = numbers[Clock.Frame % 3];
            Bar.FillAmount = Clock.Frame % 10 / 10f;
        }
    }

    [Fact]
    public void AFrameAllocatesNothingOnceItIsWarm()
    {
        using var run = Headless.Start();
        new SceneObject("Camera").Add<CameraView>();
        var thing = new SceneObject("Thing");
        thing.Placement.Position = new Vec3(0, 0, 9);
        thing.Add<MeshView>().Mesh = Shapes.Box;
        thing.Add<LineView>().IsInWorld = false;
        thing.Add<TrailView>();
        thing.Add<Particles>().IsLooped = true;

        var canvas = new SceneObject("Canvas", new RectPlacement());
        canvas.Add<Canvas>();
        canvas.Add<Mask>();
        canvas.Add<RowLayout>().FitsWidth = true;
        var mover = thing.Add<Mover>();
        mover.Bar = Element(canvas).Add<Image>();
        mover.Bar.Fill = FillKind.Radial;
        mover.Number = Element(canvas).Add<Text>();
        run.Press(300, 300);
        run.Frames(60);

        long before = GC.GetAllocatedBytesForCurrentThread();
        for (int i = 0; i < 30; i++) Loop.Frame(0.05f);
        Assert.Equal(0, GC.GetAllocatedBytesForCurrentThread() - before);
    }

    static SceneObject Element(SceneObject canvas)
    {
        var element = new SceneObject("Element", new RectPlacement());
        element.Placement.SetParent(canvas.Placement, false);
        return element;
    }
}
