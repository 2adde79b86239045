using System;
using System.Diagnostics;
using System.Linq;
using System.Text;
using ClientDataBase;
using DravGame;
using Engine.Running;

namespace Benchmarks;

/// <summary>Measures calls from the client to scripts and back.</summary>
static class ScriptSubject
{
    const string Script = """
        Bench = {}
        function Bench.Add(a) return a + 1 end
        function Bench.Read(times, thing) for _ = 1, times do local n = thing.Length end end
        """;

    [Subject("script")]
    static void Calls(Bench bench)
    {
        var lua = new LuaState(_ => Encoding.UTF8.GetBytes(Script));
        lua.Start();
        lua.Run("Bench");
        object?[] one = [1];
        Measure(bench, "script.call", n => { for (int i = 0; i < n; i++) lua.Call("Bench.Add", one); });
        var thing = new StringBuilder("abc");
        Measure(bench, "script.get", n => lua.Call("Bench.Read", [n, thing]));
        lua.Close();
    }

    /// <summary>
    /// Measures the time from a request to the frame that shows a question with two buttons: for the first question since the start of the
    /// program, and for a later one. The lobby is open, as it is for players.
    /// </summary>
    [Subject("panel.open")]
    static void Open(Bench bench)
    {
        using var run = Headless.Start(Desktop.Program.ContentFolder, 1280, 720);
        TableContent.Current = new TableContent(Desktop.Program.ContentFolder);
        StartEntrance.OpenWithoutSignIn(() => run.Frames());
        run.Frames(10);
        Kessbar.Util.CallMethod("IntroUICtrl", "Awake", []);
        run.Frames(10);
        double Milliseconds()
        {
            long start = Stopwatch.GetTimestamp();
            DravUIManager.Instance.OpenPopupPanelBase("Leave?", "The others would miss you.", null, 2);
            Loop.Frame(1 / 60f);
            double taken = Stopwatch.GetElapsedTime(start).TotalMilliseconds;
            DravUIManager.Instance.ClosePopupPanel();
            run.Frames(5);
            return taken;
        }
        bench.Print("panel.open.first", Milliseconds(), "ms");
        bench.Print("panel.open", Enumerable.Range(0, 21).Select(_ => Milliseconds()).Order().ElementAt(10), "ms");
    }

    static void Measure(Bench bench, string name, Action<int> repeat)
    {
        bench.Time(name, repeat);
        bench.Bytes(name + ".bytes", repeat);
    }
}
