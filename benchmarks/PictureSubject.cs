using Engine.Basics;
using Engine.Content;
using Engine.Running;
using Engine.Scenes;
using Engine.Ui;
using Engine.Visuals;

namespace Benchmarks;

/// <summary>Measures a frame of a busy match without drawing it: culling, sorting, particles, layout and text.</summary>
static class PictureSubject
{
    [Subject("picture")]
    static void Measure(Bench bench)
    {
        using var run = Headless.Start();
        var camera = new SceneObject("Camera") { Tag = CameraView.MainTag };
        camera.Placement.Position = new Vec3(0, 30, -30);
        camera.Placement.Angles = new Vec3(45, 0, 0);
        camera.Add<CameraView>();
        for (int i = 0; i < 600; i++)
        {
            var thing = new SceneObject("Thing");
            thing.Placement.Position = new Vec3(i % 30 - 15, 0, i / 30 - 10);
            thing.Add<MeshView>().Mesh = Shapes.Box;
            if (i % 50 == 0) thing.Add<Particles>().IsLooped = true;
        }
        bench.Time("picture.world", Frames, "µs");

        var canvas = new SceneObject("Canvas", new RectPlacement());
        canvas.Add<Canvas>();
        for (int i = 0; i < 300; i++)
        {
            var rect = new RectPlacement();
            var element = new SceneObject("Element", rect);
            rect.SetParent(canvas.Placement, false);
            rect.AnchoredPosition = new Vec2(i % 20 * 50 - 500, i / 20 * 40 - 300);
            element.Add<Image>().Sprite = Store.Load<Sprite>("Plate");
            if (i % 3 == 0) element.Add<Text>().Content = "Text " + i;
        }
        bench.Time("picture.hud", Frames, "µs");
        bench.Bytes("picture.heap", Frames);
    }

    static void Frames(int count)
    {
        for (int i = 0; i < count; i++) Loop.Frame(0.016f);
    }
}
