namespace DravGame;

// Limits for matches on a server: how many frames may wait or be missing, and for how long.
public sealed partial class Lockstep
{
    public const int FirstFrameNo = 1;

    /// <summary>Number of frames that can be buffered while an earlier one is missing.</summary>
    public const int WindowSize = 900;

    /// <summary>Number of frames waiting to be run at which a client that had caught up with its match starts to catch up again.</summary>
    public const int MinStackedFrame = 5;

    /// <summary>
    /// Number of frames waiting to be run (2 s) from which a client does not show its match. A slow machine never catches up completely, but its player must see
    /// the match all the same.
    /// </summary>
    public const int FramesFarBehind = 30;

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
}
