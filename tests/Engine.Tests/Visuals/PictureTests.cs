using System.Linq;
using Engine.Running;
using Engine.Visuals;
using Xunit;

namespace Engine.Tests.Visuals;

public class PictureTests
{
    [Fact]
    public void ACameraShowsWhatItSeesSolidThingsFirstThenBackToFront()
    {
        using var run = Headless.Start();
        var camera = new SceneObject("Camera").Add<CameraView>();
        Thing<MeshView>("Behind", 0, 0, -5).Mesh = Shapes.Box;
        Thing<MeshView>("Aside", 9, 0, 5).Mesh = Shapes.Box;
        Thing<LineView>("Near", 0, 0, 3).IsInWorld = false;
        Thing<SpriteView>("Far", 0, 0, 9);
        var glass = Thing<MeshView>("Glass", 0, 0, 6);
        glass.Mesh = Shapes.Box;
        glass.Colour = Colour.White.WithAlpha(0.5f);
        var solid = Thing<MeshView>("Solid", 0, 0, 8);
        solid.Mesh = Shapes.Box;

        run.Frames();

        Assert.Equal("""
            [Camera]
            Box Solid at 0 0 8 #FFFFFFFF
            SpriteView Far at 0 0 9
            Box Glass at 0 0 6 #FFFFFF80
            LineView Near at 0 0 3
            """, run.Picture.ToText());
        Assert.Equal(3, run.Picture.Cameras[0].SeeThrough.Count);
        Assert.True(solid.IsSeen);

        camera.Layers = 0;
        run.Frames();
        Assert.False(solid.IsSeen);
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void PlacesGoFromTheWorldToPixelsAndBack(bool isOrthographic)
    {
        using var run = Headless.Start(width: 1000, height: 500);
        var camera = new SceneObject("Camera").Add<CameraView>();
        camera.IsOrthographic = isOrthographic;
        camera.Viewport = new Rect(0.1f, 0, 0.8f, 1);
        camera.Placement.Position = new Vec3(1, 2, 3);
        camera.Placement.Angles = new Vec3(30, 40, 0);

        Vec3 ahead = camera.Placement.ToWorld(new Vec3(0, 0, 10)), point = camera.Placement.ToWorld(new Vec3(2, -1, 7));

        Assert.True(Vec3.Distance(new Vec3(500, 250, 10), camera.ToPixels(ahead)) < 0.01f);
        Assert.True(Vec3.Distance(point, camera.PixelsToWorld(camera.ToPixels(point))) < 0.001f);
    }

    sealed class Darkening : SceneComponent, IImageStep
    {
        public readonly Material Material = new("Dark", "Dark");

        public void Apply(Texture source, Texture target, ImageWork work)
        {
            var half = work.Take(source.Width / 2, source.Height / 2);
            Material.Values.Floats["_Strength"] = 1;
            work.Draw(source, half, Material);
            Material.Values.Floats["_Strength"] = 2;
            work.Draw(half, target, Material, 1);
            work.GiveBack(half);
        }
    }

    sealed class Idle : SceneComponent, IImageStep
    {
        public void Apply(Texture source, Texture target, ImageWork work) { }
    }

    [Fact]
    public void ImageStepsHandTheImageOnAndKeepTheValuesOfEachDraw()
    {
        using var run = Headless.Start();
        var camera = new SceneObject("Camera").Add<CameraView>();
        camera.Object.Add<Idle>();
        camera.Object.Add<Darkening>();
        camera.Object.Add<Idle>();
        run.Frames(2);

        var picture = run.Picture.Cameras[0];
        Assert.Equal(3, picture.ImageSteps.Count);
        Assert.Same(picture.FirstImage, picture.ImageSteps[0].From);
        Assert.Equal([1f, 2f], picture.ImageSteps.Take(2).Select(s => s.Material!.Values.Floats["_Strength"]));
        Assert.Same(picture.ImageSteps[1].To, picture.ImageSteps[2].From);
        Assert.Null(picture.ImageSteps[2].To);
    }

    /// <summary>As a float, the time since the start advances by an eighth of a second at a time after two weeks.</summary>
    [Fact]
    public void ATrailIsAsLongAfterWeeksAsOnTheFirstDay()
    {
        Assert.Equal(LengthAfter(days: 0), LengthAfter(days: 20), 0.01f);

        static float LengthAfter(int days)
        {
            using var run = Headless.Start();
            run.Frames(1, days * 86400f);
            new SceneObject("Camera").Add<CameraView>();
            TrailView trail = Thing<TrailView>("Trail", 0, 0, 9);
            trail.Seconds = 0.1f;
            for (int frame = 0; frame < 20; frame++)
            {
                trail.Placement.Position += new Vec3(0.1f, 0, 0);
                run.Frames(1, 1 / 60f);
            }
            trail.Measure(out _, out float radius);
            return radius;
        }
    }

    [Fact]
    public void AWideWindowShowsAWorldOfFewerPixelsMagnified()
    {
        using var run = Headless.Start(width: 2560, height: 1440);
        new SceneObject("Camera").Add<CameraView>();
        Quality.WidestWorld = 1280;
        run.Frames(2);

        CameraPicture picture = run.Picture.Cameras[0];
        Assert.Equal((1280, 720), (picture.FirstImage!.Width, picture.FirstImage.Height));
        Assert.Equal(picture.FirstImage, Assert.Single(picture.ImageSteps).From);
    }

    [Fact]
    public void AWideSpriteIsDrawnWholeAtAHighResolution()
    {
        Vec2 drawn = default;
        var sprite = new Sprite("Banner", new Vec2(800, 200), (pixels, sharpness) => drawn = new Vec2(pixels.Width, pixels.Height) / sharpness);
        ((Patchwork)sprite.PlaceFor(4).Texture).TakePatches(true, static _ => { });
        Assert.Equal(sprite.Size, drawn);
    }

    static T Thing<T>(string name, float x, float y, float z) where T : SceneComponent, new()
    {
        var thing = new SceneObject(name);
        thing.Placement.Position = new Vec3(x, y, z);
        return thing.Add<T>();
    }
}
