using DravGame;
using Engine.Basics;
using Engine.Scenes;
using Engine.Ui;
using Xunit;

namespace Game.Tests.Ui.Widgets;

public sealed class FittingTests : WidgetRun
{
    [Theory]
    [InlineData(1920, 1080, 1)]
    [InlineData(1024, 768, 0)]
    [InlineData(1000, 600, 1)]
    public void NarrowScreensScaleByTheirWidth(int width, int height, float match) =>
        Assert.Equal(match, DynamicCanvasScaler.MatchFor(width, height));

    [Theory]
    [InlineData(2436, 1125, 1.2174f)]
    [InlineData(2048, 1536, 0.7496f)]
    public void ElementsFollowTheShapeOfTheScreen(int width, int height, float ratio)
    {
        run.ResizeWindow(width, height);
        run.Frames();
        var scaled = Box(canvas, "Scaled", 100, 7);
        scaled.Object.Add<UGUICanvasScalerAdjustor>();
        var moved = Box(canvas, "Moved", 100, 7);
        moved.Object.Add<UGUICanvasPositionAdjustor>();
        var kept = Box(canvas, "Kept", 100, 7);
        kept.Object.Active = false;
        var adjustor = kept.Object.Add<UGUICanvasScalerAdjustor>();
        adjustor.NeedShrink = adjustor.NeedExpand = false;
        kept.Object.Active = true;
        run.Frames();
        Assert.Equal((ratio, 100 * ratio, 7, 1), (scaled.LocalScale.X, moved.AnchoredPosition.X, moved.AnchoredPosition.Y, kept.LocalScale.X), Near);
    }

    [Fact]
    public void ACameraMovesWithTheHeroBesideThePanels()
    {
        run.ResizeWindow(1024, 768);
        run.Frames();
        var camera = new SceneObject("Camera");
        camera.Add<UI3DCameraController>().PositionInIntro = new Vec3(3, 2, 1);
        camera.Add<HeroBesideAdjustor>();
        Assert.Equal(3 * 0.7496f, camera.Placement.Position.X, 0.001f);
    }

    [Fact]
    public void APartForAWiderCanvasShrinksByItsMargins()
    {
        run.ResizeWindow(1000, 750);
        run.Frames();
        canvas.Object.Get<Canvas>()!.Reference = new Vec2(1000, 750);
        var part = Box(canvas, "Part", 0, 0, 900, 750);
        part.Object.Add<ScaleAdapation>();
        run.Frames();
        Assert.Equal(0.7293f, part.LocalScale.X, 0.0001f);
    }

    [Theory]
    [InlineData(500, 100, 0, 500)]
    [InlineData(500, 100, 300, 300)]
    [InlineData(50, 100, 0, 100)]
    public void ATextGivesItsSizeWithinLimits(float wish, float least, float most, float size) => Assert.Equal(size, AutoAlignText.GetValue(wish, least, most));

    [Fact]
    public void FrameAndLettersFollowTheText()
    {
        var frame = Box(canvas, "Frame", 0, 0);
        var text = Box(frame, "Text", 0, 0).Object.Add<Text>();
        text.Wraps = false;
        frame.Object.Add<AutoAlignText>().offsetHorizonta = 20;
        text.Object.Add<SizeAdapter>();
        text.Content = "A long line";
        Assert.Equal(text.PreferredWidth + 20, frame.Size.X);
        Assert.Equal(text.PreferredWidth, text.Rect.Width);

        var high = Box(canvas, "High", 0, 0, 400, 100).Object.Add<Text>();
        high.Content = "A";
        float before = high.FontSize / high.PreferredHeight;
        high.Object.Add<GUITextAdjustor>();
        Assert.Equal(100 * before, high.FontSize, 1f);
    }

    [Theory]
    [InlineData(3, false)]
    [InlineData(4, true)]
    public void AListScrollsWhenItsEntriesDoNotFit(int entries, bool scrolls)
    {
        RectPlacement view = Box(canvas, "View", 0, 0, 300, 100), content = Box(view, "Content", 0, 0, 10, 100);
        for (int i = 0; i < entries; i++) Box(content, "Entry", 0, 0);
        content.Object.Active = false;
        var fitting = content.Object.Add<ContentSizeAdapation>();
        (fitting.childCount, fitting.scroll, fitting.fitter) = (3, view.Object.Add<ScrollView>(), content.Object.Add<SizeFitter>());
        content.Object.Active = true;
        Assert.Equal((scrolls, scrolls, !scrolls), (fitting.scroll.IsEnabled, fitting.fitter.FitsWidth, content.Size.X == 300));
    }

    [Fact]
    public void ABadgeLooksOnceASecond()
    {
        var badge = Box(canvas, "Badge", 0, 0);
        canvas.Object.Add<FriendApplyBaseRedPoint>().RedPointInst = badge.Object;
        run.Frames(2);
        Assert.False(badge.Object.Active);
        FriendModule.Instance.FriendApplyInfos.Add(new FriendApplyInfo());
        run.Frames(10);
        Assert.False(badge.Object.Active);
        run.Frames(12);
        Assert.True(badge.Object.Active);
    }

    [Fact]
    public void ANumberCountsUpOnly()
    {
        var text = Box(canvas, "Number", 0, 0).Object.Add<Text>();
        var number = text.Object.Add<UIAutoGrowNum>();
        number.SetTargetVal(20, 0, 10, "{0} coins");
        run.Frames(20);
        Assert.InRange(number.curVal, 9, 11);
        run.Frames(25);
        Assert.Equal("20 coins", text.Content);
        number.SetTargetVal(3, 5, 0, "");
        run.Frames(5);
        Assert.Equal(("5", 10), (text.Content, number.speed));
    }

    [Fact]
    public void PagesSlideByTheirWidth()
    {
        var strip = Box(canvas, "Strip", 0, 0);
        var pages = Box(canvas, "Pages", 0, 0, 250, 100).Object;
        pages.Active = false;
        var guide = pages.Add<UIGuideTween>();
        guide.MoveTrans = strip;
        pages.Active = true;
        guide.SetDirection(true);
        run.Frames(60);
        Assert.Equal(-250, strip.AnchoredPosition.X, 0.1f);
    }

    [Fact]
    public void ACameraTiltsWithThePhone()
    {
        var camera = new SceneObject("Camera").Add<GyroController>();
        run.Frames();
        run.Gravity += new Vec3(0.1f, 0, 0);
        camera.AttachGyro();
        run.Gravity += new Vec3(0.1f, 0, 0);
        run.Frames();
        Assert.Equal(0.4f, camera.Placement.LocalRotation.Angles.Y, 0.001f);
        Quat clamped = GyroController.ClampRotationAroundXAxis(Quat.FromAngles(30, 0, 0)).Normalized;
        Assert.Equal(10, clamped.Angles.X, 0.01f);
    }

    static bool Near((float, float, float, float) a, (float, float, float, float) b) =>
        float.Abs(a.Item1 - b.Item1) < 0.001f && float.Abs(a.Item2 - b.Item2) < 0.1f && a.Item3 == b.Item3 && a.Item4 == b.Item4;
}
