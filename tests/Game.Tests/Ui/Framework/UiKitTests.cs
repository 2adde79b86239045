using System.Linq;
using Engine.Content;
using Engine.Running;
using Engine.Scenes;
using Engine.Ui;
using Game.Tests.Content;
using Xunit;

namespace Game.Tests.Ui.Framework;

/// <summary>Operates the scene "Kit", which shows every piece of the interface kit.</summary>
public class UiKitTests
{
    static Headless Start()
    {
        var run = Headless.Start(ContentFolder.Path);
        SceneChange.Request("Kit");
        run.Frames(3);
        return run;
    }

    static T Get<T>(string path) where T : class => World.Find("Kit/" + path)!.Get<T>()!;

    static string Letters(string key) => Get<Text>(key + "/Text").Colour.ToString();

    [Fact]
    public void KeysRiseSinkAndStayDown()
    {
        using var run = Start();
        KeyButton key = Get<KeyButton>("Plain Rest"), locked = Get<KeyButton>("Light Locked");
        Image plate = key.Object.Get<Image>()!;
        int clicks = 0;
        key.OnClick.Add(() => clicks++);
        locked.OnClick.Add(() => clicks += 10);
        string ink = Palette.Get("ink").ToString(), white = Palette.Get("white").ToString();
        Assert.Equal((white, ink), (Letters("Plain Rest"), Letters("Light Rest")));
        string LineOf(string path) => System.Array.Find(run.Picture.ToText().Split('\n'), line => line.Contains($"Kit/{path} at"))!;
        string resting = LineOf("Plain Rest/Text");

        var at = run.PlaceOf("Kit/Plain Rest");
        run.Press(at.X, at.Y);
        Assert.Equal(key.Down, plate.Current);
        run.Release();
        run.Tap("Kit/Light Locked");
        Assert.Equal((1, plate.Sprite), (clicks, plate.Current));

        key.IsChosen = true;
        Assert.Equal((key.Down, ink), (plate.Current, Letters("Plain Rest")));
        Assert.Equal(resting.Replace(white, ink), LineOf("Plain Rest/Text"));
    }

    [Fact]
    public void TabsAndSwitchesChooseOneOfSeveral()
    {
        using var run = Start();
        run.Tap("Kit/Tabs/Blocked");
        Assert.Equal((2, false, true), (Get<KeyGroup>("Tabs").Value, Get<KeyButton>("Tabs/Friends").IsChosen, Get<KeyButton>("Tabs/Blocked").IsChosen));

        var choice = Get<OptionSwitch>("Switch");
        choice.SetOptions(["Off", "Low", "High"]);
        Assert.Equal(296, ((RectPlacement)choice.Placement).Size.X);
        Assert.Equal(["Off", "Low", "High"], choice.Object.AllBelow<Text>().Select(static label => label.Content));
        var at = run.PlaceOf("Kit/Switch");
        int told = -1;
        choice.OnChanged.Add(value => told = value);
        run.Press(at.X + 60, at.Y);
        run.Release();
        run.Frames(6);
        Assert.Equal((2, 2, 196f), (choice.Value, told, choice.Knob.AnchoredPosition.X));
    }

    [Fact]
    public void ABarFollowsItsListAndScrollsIt()
    {
        using var run = Start();
        var knob = (RectPlacement)World.Find("Kit/Panel/List/Bar/Knob")!.Placement;
        Assert.Equal(1, knob.AnchorMax.Y, 3);
        Get<ScrollView>("Panel/List").VerticalPosition = 0;
        run.Frames(1);
        Assert.Equal(0, knob.AnchorMin.Y, 3);
        var middle = run.PlaceOf("Kit/Panel/List/Bar");
        run.Press(middle.X, middle.Y);
        Assert.Equal(0.5f, Get<ScrollView>("Panel/List").VerticalPosition, 0.01f);
        run.Release();
        foreach (string row in new[] { "Hattie", "Juno" }) World.Find("Kit/Panel/List/View/Rows/" + row)!.Destroy();
        run.Frames(30);
        Assert.False(knob.Object.Get<Image>()!.Draws);
    }
}
