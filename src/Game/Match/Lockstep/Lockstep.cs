using DravGame.Framework;
using DravGame.Record;
using DravNet;

namespace DravGame;

/// <summary>
/// The match that this client plays, watches or replays: its settings, and the objects that supply its frames. Every match starts with
/// <see cref="LoadBattle"/>, which also loads the scene "Battle". From then on, the <see cref="LockstepManager"/> of that scene takes each frame from
/// <see cref="Server"/> when it is due, and runs it.
/// </summary>
public sealed partial class Lockstep : Singleton<Lockstep>
{
    public int BattleId { get; set; }

    /// <summary>Id of the map of the match.</summary>
    public int LevelId { get; set; }

    /// <summary>True for matches without a server, whose frames this client makes itself.</summary>
    public bool IsOffline { get; set; }

    /// <summary>Whether the match is recorded and keeps a journal.</summary>
    public bool IsDebugMode { get; set; }

    /// <summary>Whether the loading panel shows how far the client has caught up.</summary>
    public bool IsShowProgress { get; set; }

    /// <summary>Puts the frames of the match in order; null between matches.</summary>
    public LockstepLooper? Looper { get; private set; }

    /// <summary>Source of the frames; null between matches.</summary>
    public LockstepServer? Server { get; private set; }

    public Recorder? Recorder { get; private set; }

    public LockstepState State => Server?.LockstepState ?? LockstepState.Disable;

    /// <summary>True from the loading to the end of a match or replay that needs no server.</summary>
    public static bool RunsOffline => Instance is { IsOffline: true, Server: not null };

    /// <summary>True while the client is catching up with its match.</summary>
    public static bool IsFastForward => Instance.State is LockstepState.Reconnect or LockstepState.Fastforward;

    /// <summary>
    /// True while the client lags so far that it only catches up with its match, and does not show what happens meanwhile: while it enters the match, and while
    /// <see cref="FramesFarBehind"/> or more frames wait. The state does not tell the latter: after a broken line the average delay is as long as the break, so
    /// that the client counts as caught up before it has run what it has missed.
    /// </summary>
    public static bool IsFarBehind => Instance.State == LockstepState.Reconnect || Instance.Looper?.GetRemainFrameNum() >= FramesFarBehind;

    /// <summary>Match time in seconds from the frame that the client runs to the newest one.</summary>
    public static float SecondsBehind => Instance.Looper is { } looper && BattleEngine.Current is { } engine
        ? (looper.GetMaxFrameNoEstimated() - engine.Ticks) * LockstepManager.FrameTime / 1000f : 0;

    /// <summary>True while the client shows what happens in its match; false without a match.</summary>
    public static bool KeepsUp => Instance.Server is not null && !IsFarBehind;

    /// <summary>Loads a match. Returns false, without any change, for a match that cannot be played.</summary>
    /// <param name="reconnectLoading">Whether the loading panel shows the progress of catching up.</param>
    public bool LoadBattle(BattleSetupInfo? info, bool offline, bool reconnectLoading)
    {
        if (info is null)
        {
            MDebug.LogError("lockstep", "battle startup info is null");
            return false;
        }
        if (info.FindFault() is { } fault)
        {
            MDebug.LogError("lockstep", $"battle {info.BattleID} cannot be played: {fault}");
            return false;
        }
        BattleId = info.BattleID;
        LevelId = info.MapID;
        IsOffline = offline;
        IsShowProgress = reconnectLoading;
        // Only offline matches set the debug flag here: for a match on a server, the server's start message has already set it.
        if (offline) IsDebugMode = info.Type == LevelType.Replay;
        MiscValues.Clear(MiscValueType.LiveAudienceCount);
        Looper = new LockstepLooper();
        CreateServer(info.Type);
        CreatePools();
        SceneLoader.Instance.Live()?.EnterBattle(info);
        return true;
    }

    public void CreateServer(LevelType type)
    {
        LockstepLooper looper = Looper!;
        LockstepServer? server = type switch
        {
            LevelType.Normal when !IsOffline => new LockstepNetServer(looper),
            LevelType.Normal or LevelType.Teaching => new LockstepLocalServer(looper),
            LevelType.Replay => new LockstepReplayServer(looper),
            LevelType.Watching => new LockstepLiveServer(looper),
            _ => null,
        };
        if (server is null) return;
        Server?.Exit();
        Server = GameProcessManager.Instance.AttachProcess(server);
    }

    /// <summary>Records the match from its first frame to its end, and keeps a journal of it. Call this before the first frame.</summary>
    public void Record(int battle, SocketPlayer player, start_battle_toc toc)
    {
        IsDebugMode = true;
        StopRecord();
        Recorder = new Recorder();
        Recorder.Start(battle, player.playerName, (int)player.playerID, ProtoUtil.SerializeProto(toc));
    }

    /// <summary>Ends the match. May be called during a frame, while the caller still uses the source of frames.</summary>
    public void Close()
    {
        if (Server is { } server)
        {
            server.Exit();
            Server = null;
            if (IsOffline) MiscValues.ReportClientEvent(OfflineBattleEnded);
        }
        StopRecord();
        // The music is turned down until the client has caught up with the match, which may end before that.
        LockstepServer.RestoreMusic();
        ServerInfo = null;
        Looper?.TakeBackQuestion();
        Looper = null;
        pool = null;
        operPool = null;
        if (SceneLoader.Instance.Live() is { } loader) loader.CurrentBattleLoadingCoroutine = null;
    }

    /// <summary>Does nothing: a hook for tools that trace the match.</summary>
    public void LogLockstep(string message) { }

    void StopRecord()
    {
        Recorder?.Stop();
        Recorder = null;
    }
}
