using System;
using System.Linq;
using DravGame;
using DravGame.Framework;
using Engine.Content;
using Engine.Running;
using Engine.Scenes;
using Engine.Ui;
using Game.Tests.Content;
using Kessbar;
using Xunit;

namespace Game.Tests.Ui.Framework;

/// <summary>Checks the panel manager with panels that hold only a button, and with a script host that only records calls.</summary>
public sealed class PanelTests : IDisposable
{
    readonly Headless run;
    readonly ScriptCalls scripts = new();

    public PanelTests()
    {
        StaticState.Reset();
        run = Headless.Start(ContentFolder.Path);
        Store.AddMaker("Prefabs/UI", static name => name == "NoPanel" ? null : MakePanel());
        TablePanelScriptable.Use(Row("One", 1), Row("Two", 1), Row("Other", 2), Row("Single", 3, isSingleton: true), Row("Kept", 4, usePreload: true));
        Util.Host = scripts;
    }

    static DravUIManager Manager => DravUIManager.Instance;

    static string Open => string.Join(" ", Manager.m_panels.Select(panel => panel.Name));

    public void Dispose()
    {
        StaticState.Reset();
        run.Dispose();
    }

    static SceneObject MakePanel()
    {
        var panel = new SceneObject("Panel");
        var button = new SceneObject("Button", new RectPlacement());
        button.Placement.SetParent(panel.Placement);
        button.Add<Button>();
        return panel;
    }

    static TablePanel Row(string name, int group, bool isSingleton = false, bool usePreload = false) =>
        new() { Name = name + "Panel", Group = group, IsSingleton = isSingleton, UsePreload = usePreload };

    [Fact]
    public void APanelClosesTheOthersOfItsGroup()
    {
        foreach (string name in new[] { "One", "Other", "One", "Two", "Single", "Single" }) Manager.OpenPanel(name);
        Assert.Equal("OtherPanel TwoPanel SinglePanel", Open);
        Manager.ClosePanel("OtherPanel");
        Assert.False(Manager.IExistPanel("OtherPanel"));
        Manager.ReleaseSelf("SinglePanel");
        run.Frames();
        Assert.Equal("", Open);
        Assert.Equal(["SinglePanel"], Manager.UIRoot!.Children.Select(child => child.Name));
    }

    [Fact]
    public void APanelCallsItsControllerWhenItOpensAndCloses()
    {
        Manager.OpenPanel("One");
        Manager.ClosePanel("OnePanel");
        run.Frames();
        Assert.Equal(["OnePanel.Awake", "OneCtrl.OnFirstCreate", "OneCtrl.OnEnable", "OneCtrl.OnDisable", "OneCtrl.Close"], scripts.Names);
    }

    [Fact]
    public void AKeptPanelIsHiddenAndShownAgain()
    {
        Manager.Init();
        Manager.OpenPanel("Kept", usePreload: true);
        Assert.Equal("", Open);
        LuaBehaviour kept = Manager.CreatePanel("KeptPanel", usePreload: true)!;
        Assert.False(kept.Object.Active);
        for (int i = 0; i < 2; i++)
        {
            Manager.OpenPanel("Kept", usePreload: true);
            Assert.Equal((true, "KeptPanel", "KeptCtrl.OnRefreshPanel"), (kept.Object.Active, Open, scripts.Names[^1]));
            if (i == 0) Manager.ClosePanel("KeptPanel");
            else Manager.CloseAllPanel();
            Assert.Equal((false, ""), (kept.Object.Active, Open));
        }
    }

    [Fact]
    public void AMissingPanelIsReported()
    {
        run.Expect("kPrefab == null");
        run.Expect("go == null");
        Manager.OpenPanel("No");
        Assert.Equal("", Open);
        // A panel without a row in the table of panels belongs to no group and can be closed.
        run.Expect("no NewPanel");
        Manager.OpenPanel("New");
        Manager.ClosePanel("NewPanel");
        run.Frames();
        Assert.Empty(Manager.UIRoot!.Children);
    }

    [Fact]
    public void AClickCallsItsFirstFunctionAndSounds()
    {
        Manager.OpenPanel("One");
        LuaBehaviour panel = Manager.m_panels[0];
        SceneObject button = panel.Placement.Find("Button")!.Object;
        int clicks = 0;
        panel.AddClick(button, _ => clicks++);
        Assert.ThrowsAny<ArgumentException>(() => panel.AddClick(button, _ => clicks += 10));
        button.Get<Button>()!.OnClick.Call();
        run.Frames();
        Assert.Equal(1, clicks);
        Assert.Contains(run.Sounds, sound => sound.Path.EndsWith("audio_Button_Click01"));
        panel.RemoveClick(button);
        button.Get<Button>()!.OnClick.Call();
        Assert.Equal(1, clicks);
    }

    [Fact]
    public void AnObjectIsShownWhileNoneOfTheOthersIs()
    {
        var shown = new SceneObject("Shown");
        SceneObject[] others = [new("A"), new("B")];
        foreach (SceneObject other in others) other.Add<Watched>();
        Manager.CreateDynamicVisibleManagement(shown, others);
        foreach (var (which, isVisible, expected) in new[] { (0, true, false), (1, true, false), (0, false, false), (1, false, true) })
        {
            others[which].Get<Watched>()!.OnVisibleChanged.Call(isVisible);
            Assert.Equal(expected, shown.Active);
        }
    }

    sealed class Watched : SceneComponent, DravGame.UI.IVisibleChangedEvent
    {
        public Listeners<bool> OnVisibleChanged { get; } = new();
    }
}
