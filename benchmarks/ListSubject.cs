using System.Diagnostics;
using ClientDataBase;
using DravGame;
using Engine.Basics;
using Engine.Content;
using Engine.Running;
using Engine.Scenes;
using Engine.Ui;

namespace Benchmarks;

/// <summary>Measures a list of ten thousand friends in the lobby, scrolled from the first to the last.</summary>
static class ListSubject
{
    const int Friends = 10_000, WarmUp = 300, Frames = 900;

    [Subject("list.draw")]
    static void Draw(Bench bench)
    {
        using var window = new Desktop.Window(1280, 720);
        window.Open(hasSmoothEdges: false, () => Loop.Begin(window, Desktop.Program.ContentFolder));
        TableContent.Current = new TableContent(Desktop.Program.ContentFolder);
        StartEntrance.OpenWithoutSignIn(Show);
        for (int i = 0; i < 10; i++) Show();
        Kessbar.Util.CallMethod("IntroUICtrl", "Awake", []);

        var canvas = new RectPlacement();
        new SceneObject("Friends", canvas).Add<Canvas>().Order = 1000;
        SceneObject view = SceneObject.Copy(Store.Load<SceneObject>("Ui/LongList")!, canvas);
        ((RectPlacement)view.Placement).SizeDelta = new Vec2(800, 600);
        view.Placement.Find("View/Rows")!.Object.Get<LongList>()!.Show(Friends, Store.Load<SceneObject>("Ui/FriendRow")!, static _ => { },
            static (row, number) => DravUIUtility.SetText(row.Placement.Find("Name")!.Object, $"Friend {number}"));
        ScrollView scroll = view.Get<ScrollView>()!;
        for (int i = 0; i < WarmUp; i++) Show();
        long start = Stopwatch.GetTimestamp();
        for (int i = 0; i < Frames; i++)
        {
            scroll.VerticalPosition = 1 - (float)i / Frames;
            Show();
        }
        bench.Print("list.draw", Frames / Stopwatch.GetElapsedTime(start).TotalSeconds, "fps");

        void Show()
        {
            Loop.Frame(1 / 60f);
            window.Show(keepsPace: false);
        }
    }
}
