using DravGame.Framework;
using DravGame.Record;
using DravNet;

namespace DravGame;

/// <summary>State of a match outside the simulation: its settings, its source of frames and its recorder.</summary>
public sealed partial class Lockstep : Singleton<Lockstep>
{
    public const int FirstFrameNo = 1;

    /// <summary>Number of frames that can be buffered while an earlier one is missing.</summary>
    public const int WindowSize = 900;

    /// <summary>Number of frames waiting to be run at which a client that had caught up with its match starts to catch up again.</summary>
    public const int MinStackedFrame = 5;

    /// <summary>
    /// Greatest number of frames (2 s) by which a client may lag and still count as keeping up. A slow machine never catches up completely, but its player must
    /// see the match all the same.
    /// </summary>
    public const int MostFramesBehind = 30;

    public const int InitialFramePoolSize = 200;
    public const int MaxFastForwardProgress = 100;

    /// <summary>Greatest number of frames that are asked for in one request for lost frames.</summary>
    public const int MismatchRequestMax = 20;

    /// <summary>Has no effect, and only exists for scripts. The client repeats requests for lost frames at a constant interval.</summary>
    public const int MismatchRequestBoost = 2;

    /// <summary>Number of unanswered requests for a lost frame after which the client enters the battle again.</summary>
    public const int MismatchMaxTimes = 5;

    /// <summary>Number of unanswered requests for a lost frame that the statistics count as a continuous loss.</summary>
    public const int ContinuousLossTimeThreshold = 3;

    /// <summary>Number of time-outs while entering a battle after which the player is asked whether to go on waiting.</summary>
    public const int ReconnectMaxTimes = 5;

    /// <summary>Seconds without new frames after which the client enters the battle again.</summary>
    public const float ReconnectTimeout = 5;

    /// <summary>Seconds between two requests for a missing frame.</summary>
    public const float DefaultFrameTimeout = 0.201f;

    public static readonly ILockstepProtoHandler EmptyProtoHandler = new EmptyLockstepProtoHandler();

    /// <summary>Whether the loading panel shows how far the client has caught up.</summary>
    public bool IsShowProgress { get; set; }

    /// <summary>True for matches without a server, whose frames this client makes itself.</summary>
    public bool IsOffline { get; set; }

    /// <summary>Whether the match is recorded and keeps a journal.</summary>
    public bool IsDebugMode { get; set; }

    public int BattleId { get; set; }

    /// <summary>Id of the map of the match.</summary>
    public int LevelId { get; set; }

    /// <summary>Number of frames between two reports of the simulation's checksum to the server; 0 for no reports.</summary>
    public int VerifyInterval { get; set; }

    /// <summary>Address and session of the battle server; null in offline matches.</summary>
    public pb_battle? ServerInfo { get; set; }

    public LockstepLooper? Looper { get; private set; }

    /// <summary>Source of the frames; null between matches.</summary>
    public LockstepServer? Server { get; private set; }

    public Recorder? Recorder { get; private set; }

    public LockstepState State => Server?.LockstepState ?? LockstepState.Disable;

    /// <summary>True while the client is catching up with its match.</summary>
    public static bool IsFastForward => Instance.State is LockstepState.Reconnect or LockstepState.Fastforward;

    /// <summary>True when the client has caught up with the match, or lags by fewer than <see cref="MostFramesBehind"/> frames.</summary>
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

    /// <summary>Does nothing: a hook for tools that trace the match.</summary>
    public void LogLockstep(string message) { }
}
