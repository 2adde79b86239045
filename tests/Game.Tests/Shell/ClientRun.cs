using System;
using System.Diagnostics;
using System.IO;
using System.Linq;
using System.Threading;
using ClientDataBase;
using DravGame;
using DravGame.Framework;
using Engine.Content;
using Engine.Platform;
using Engine.Running;
using Engine.Scenes;
using Game.Tests.Content;
using Game.Tests.Net;
using Kessbar;

namespace Game.Tests.Shell;

/// <summary>
/// Runs the whole client from its first scene on, with servers of its own and a copy of the content, which a test may damage.
/// </summary>
sealed class ClientRun : IDisposable
{
    public const string Entrance = "GuiCamera/Entrance/Entrance_Canvas/", Home = "GuiCamera/IntroUIPanel/Canvas/";

    const float FrameTime = 0.02f;

    readonly string folder;
    LocalServers servers;

    /// <param name="prepare">Changes the copied content before the client starts. Its argument is the content's folder.</param>
    /// <param name="isNew">True for a player who has never played before.</param>
    public ClientRun(Action<string>? prepare = null, bool isNew = false)
    {
        folder = ServedClient.FolderOf(players: isNew ? 0 : 2);
        foreach (string file in Directory.EnumerateFiles(ContentFolder.Path, "*", SearchOption.AllDirectories)) Copy(file, ContentFolder.Path, Content);
        prepare?.Invoke(Content);
        LocalWindow.Port = FreePort.Find();
        servers = new LocalServers(LocalWindow.Port, folder);
        Run = Begin();
    }

    public string Content => Path.Combine(folder, "content");
    public Headless Run { get; private set; }

    /// <summary>The lobby on the servers, in which a test can let other players join.</summary>
    public LocalLobby Lobby => servers.Matches.Lobby;

    /// <summary>Closes the client and starts it again with the files that it has saved.</summary>
    public void StartAgain()
    {
        string saved = Path.Combine(folder, "saved"), before = Run.Facts.SavedFolder;
        Preferences.Save();
        if (Directory.Exists(before)) Directory.Move(before, saved);
        StaticState.Reset();
        Run.Dispose();
        // The new client gets another player for as long as the former one holds the account.
        SpinWait.SpinUntil(() => servers.Windows == 0, TimeSpan.FromSeconds(30));
        Run = Begin(saved);
    }

    /// <summary>Restarts the servers, which breaks all connections and ends all matches.</summary>
    public void RestartServers()
    {
        servers.Dispose();
        servers = new LocalServers(LocalWindow.Port, folder);
    }

    public void Dispose()
    {
        StaticState.Reset();
        Run.Dispose();
        servers.Dispose();
        LocalWindow.Port = AssetsMgtConst.GamePort;
        Directory.Delete(folder, true);
    }

    public void Until(string path) => Until(() => World.Find(path)?.ActiveInScene == true, path);

    public void Until(Func<bool> isSo, string what)
    {
        for (var clock = Stopwatch.StartNew(); clock.Elapsed.TotalSeconds < 60;)
        {
            if (isSo()) return;
            Run.Frames(1, FrameTime);
            servers.Update(FrameTime);
            // Connections are read by other threads, which need real time.
            Thread.Sleep(2);
            Run.AwaitAnswers();
        }
        throw new TimeoutException($"Waited in vain for {what}\n{string.Join('\n', Run.Log.TakeLast(20))}\n{Run.Picture.ToText()}");
    }

    public void Enter()
    {
        Until(Entrance + "Enter");
        Run.Tap(Entrance + "Enter");
    }

    Headless Begin(string? saved = null)
    {
        StaticState.Reset();
        Headless run = Headless.Start(Content);
        if (Directory.Exists(saved)) Directory.Move(saved, run.Facts.SavedFolder);
        TableContent.Current = new TableContent(Content);
        LogPhrases.Read();
        AppConst.SocketIP = $"127.0.0.1:{LocalWindow.Port}";
        SceneChange.Request("Update");
        run.Frames();
        return run;
    }

    static void Copy(string file, string from, string to)
    {
        string place = Path.Combine(to, Path.GetRelativePath(from, file));
        Directory.CreateDirectory(Path.GetDirectoryName(place)!);
        File.Copy(file, place);
    }
}
