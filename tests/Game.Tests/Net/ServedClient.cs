using System;
using System.Diagnostics;
using System.IO;
using System.Linq;
using System.Text.Json;
using System.Threading;
using System.Threading.Tasks;
using ClientDataBase;
using DravGame;
using Engine.Basics;
using Engine.Content;
using Engine.Platform;
using Engine.Running;
using Game.Tests.Content;
using Kessbar;
using Task = System.Threading.Tasks.Task;

namespace Game.Tests.Net;

/// <summary>A complete client in a process of its own. The test runs its servers. Time runs faster in the client.</summary>
sealed class ServedClient : IDisposable
{
    public const int Speed = 8, MatchSeconds = 25, Map = 1;
    public const string Panels = "GuiCamera/", Entrance = Panels + "Entrance/Entrance_Canvas/Enter", Home = Panels + "IntroUIPanel/Canvas/",
        Choice = Panels + "SelectHeroPanel/Canvas/Strip/";

    const int Overtime = 120, MostSeconds = 200;
    const string PortSetting = "TEST_GATEWAY", FolderSetting = "TEST_SAVED";

    /// <summary>Time since the start of the process. When one client fails, the clients that wait for it end soon after.</summary>
    static readonly Stopwatch life = Stopwatch.StartNew();

    public readonly Headless Run = Headless.Start(ContentFolder.Path);

    public ServedClient()
    {
        LocalWindow.Port = int.Parse(Environment.GetEnvironmentVariable(PortSetting)!);
        if (Directory.Exists(Saved)) Directory.Move(Saved, Run.Facts.SavedFolder);
        Run.Expect("");
        TableContent.Current = new TableContent(ContentFolder.Path);
        AppConst.SocketIP = $"127.0.0.1:{LocalWindow.Port}";
        SceneChange.Request("Update");
        Until(Entrance);
        TableMapScriptable.Get()!.GetData(Map)!.EndTime = MatchSeconds - Overtime;
    }

    /// <summary>Folder with the saved data of this client, for its next start.</summary>
    public static string Saved => Environment.GetEnvironmentVariable(FolderSetting)!;

    public void Dispose()
    {
        DravGame.Framework.StaticState.Reset();
        Preferences.Save();
        if (Directory.Exists(Run.Facts.SavedFolder)) Directory.Move(Run.Facts.SavedFolder, Saved);
        Run.Dispose();
    }

    public void Until(string path) => Until(() => Run.Picture.ToText().Contains(path));

    public void Until(Func<bool> holds)
    {
        for (; !holds(); Step())
            if (life.Elapsed.TotalSeconds > MostSeconds) throw new TimeoutException(string.Join('\n', Run.Log.TakeLast(30)) + Run.Picture.ToText());
    }

    /// <summary>Presses a button on the screen half a second after it has appeared, as a player would.</summary>
    public void Press(string path)
    {
        Until(path + "/");
        double seen = Clock.RealSeconds + 0.5;
        Until(() => Clock.RealSeconds > seen);
        Run.Tap(path);
    }

    /// <summary>Returns the number of matches in the history of the player.</summary>
    public int CountMatches()
    {
        Press(Home + "Keys/Matches");
        Until(static () => HistoryBattleLogModule.Instance.HistoryLogList.Count > 0 && HistoryBattleLogModule.Instance.GetBattleLogByMode(0) is not null);
        return HistoryBattleLogModule.Instance.GetBattleLogByMode(0)!.totalCount;
    }

    public void Step()
    {
        Run.AwaitAnswers();
        long before = Stopwatch.GetTimestamp();
        Thread.Sleep(2);
        Run.Frames(1, (float)Math.Min(Stopwatch.GetElapsedTime(before).TotalSeconds * Speed, 0.1));
    }

    /// <param name="folder">Folder for the saved data of the clients.</param>
    /// <param name="isSlow">Called in each pass. While it returns true, the time of the servers runs at normal speed.</param>
    public static string[] Serve(LocalServers servers, int port, string folder, Func<string> client, int count, Func<bool> isSlow)
    {
        Task<string>[] clients = [.. Enumerable.Range(0, count).Select(number =>
            Task.Run(() => ChildProcess.Run(client, $"{PortSetting}={port}", $"{FolderSetting}={folder}/window{number}")))];
        var clock = Stopwatch.StartNew();
        for (double last = 0, now; !Array.TrueForAll(clients, static client => client.IsCompleted); Thread.Sleep(1))
        {
            now = clock.Elapsed.TotalSeconds;
            servers.Update((now - last) * (isSlow() ? 1 : Speed));
            last = now;
        }
        return [.. clients.Select(static client => client.Result)];
    }

    /// <summary>Creates a folder for servers whose players have finished the first lesson and the guide through the lobby.</summary>
    public static string FolderOf(int players)
    {
        string folder = Directory.CreateTempSubdirectory("servers").FullName;
        File.WriteAllText(Path.Combine(folder, "players.json"),
            JsonSerializer.Serialize(Enumerable.Range(1, players)
                .ToDictionary(static id => id, static id => new { Name = "Player " + id, Stage = LessonDesk.Learned + 100 })));
        return folder;
    }
}
