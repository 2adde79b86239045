using DravGame.Framework;
using DravGame.Record;
using DravNet;

namespace DravGame;

/// <summary>What a match needs outside the simulation: where its frames come from, and how it is run.</summary>
public sealed partial class Lockstep : Singleton<Lockstep>
{
    public const int FirstFrameNo = 1;

    /// <summary>Frames that may wait for an earlier one.</summary>
    public const int WindowSize = 900;

    /// <summary>So many waiting frames make a client that kept up catch up again.</summary>
    public const int MinStackedFrame = 5;

    /// <summary>Two seconds. A slow machine never gets nearer to the newest frame, and its player is to see the match.</summary>
    public const int MostFramesBehind = 30;

    public const int InitialFramePoolSize = 200;
    public const int MaxFastForwardProgress = 100;

    /// <summary>Numbers in one request for lost frames.</summary>
    public const int MismatchRequestMax = 20;

    /// <summary>For scripts. Requests are repeated at an even pace.</summary>
    public const int MismatchRequestBoost = 2;

    /// <summary>So many repeats without success, and the client enters the battle anew.</summary>
    public const int MismatchMaxTimes = 5;

    /// <summary>So many repeats count as a continuous loss in the statistics.</summary>
    public const int ContinuousLossTimeThreshold = 3;

    /// <summary>So many time-outs while entering, and the match is given up.</summary>
    public const int ReconnectMaxTimes = 5;

    /// <summary>Seconds.</summary>
    public const float ReconnectTimeout = 5, DefaultFrameTimeout = 0.201f;

    public static readonly ILockstepProtoHandler EmptyProtoHandler = new EmptyLockstepProtoHandler();

    /// <summary>The loading panel shows how far the client has caught up.</summary>
    public bool IsShowProgress { get; set; }

    /// <summary>The frames come from this client itself.</summary>
    public bool IsOffline { get; set; }

    /// <summary>The match is recorded and keeps a journal.</summary>
    public bool IsDebugMode { get; set; }

    public int BattleId { get; set; }

    /// <summary>The map.</summary>
    public int LevelId { get; set; }

    /// <summary>Frames between two reports of the verify key; 0 for none.</summary>
    public int VerifyInterval { get; set; }

    /// <summary>Where the battle server is.</summary>
    public pb_battle? ServerInfo { get; set; }

    public LockstepLooper? Looper { get; private set; }

    /// <summary>Nothing between matches.</summary>
    public LockstepServer? Server { get; private set; }

    public Recorder? Recorder { get; private set; }

    public LockstepState State => Server?.LockstepState ?? LockstepState.Disable;

    /// <summary>The client is catching up.</summary>
    public static bool IsFastForward => Instance.State is LockstepState.Reconnect or LockstepState.Fastforward;

    /// <summary>The player sees what happens, even if the client is always a little behind.</summary>
    public static bool KeepsUp => Instance.State == LockstepState.Normal
        || Instance.State == LockstepState.Fastforward && Instance.Server!.GetRemainFrameNum() < MostFramesBehind;

    ILockstepProtoHandler ProtoHandler => IsOffline || Looper is null ? EmptyProtoHandler : Looper;

    public void OnReceiveStartBattle(MsgObject? msg) => ProtoHandler.OnReceiveStartBattle(msg);
    public void OnReceiveEnterBattle(MsgObject msg) => ProtoHandler.OnReceiveEnterBattle(msg);
    public void OnReceiveEnterBattleFrames(MsgObject msg) => ProtoHandler.OnReceiveEnterBattleFrames(msg);
    public void OnRecevedLockstepFrame(MsgObject msg) => ProtoHandler.OnRecevedLockstepFrame(msg);

    public void OnReceiveLocalFrame(FrameOpers? frame)
    {
        if (frame is not null && IsOffline) Looper?.OnReceiveLocalFrame(frame);
    }

    /// <summary>For tracing tools; the client itself writes nothing.</summary>
    public void LogLockstep(string message) { }
}
