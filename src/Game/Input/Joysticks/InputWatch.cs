using DravNet;

namespace DravGame;

/// <summary>Tells when the match must have heard the last input of a stick or button. If it has not by then, the line has lost the input.</summary>
sealed class InputWatch
{
    /// <summary>
    /// Number of logic frames that an input may take in addition to twice the delay of the line. An input that is only late must not be repeated: a second
    /// release can fire a second shot.
    /// </summary>
    const int Spare = 4;

    /// <summary>Number of the newest logic frame that had arrived when the input was sent.</summary>
    int newest;

    /// <summary>Starts to wait for an input that is sent now.</summary>
    public void Start() => newest = (BattleEngine.Current?.Ticks ?? 0) + LockstepManager.RemainFrameNum;

    /// <summary>Whether the match must have heard the input. Never true without a server, since nothing gets lost there, and while a computer plays.</summary>
    public bool IsOver(Character hero)
    {
        if (hero is not { IsMainChar: true, IsHangUpAI: false, Engine.Type: LevelType.Normal } || Lockstep.Instance.IsOffline) return false;
        // After a break of the line, the frames that have waited on it come first. They are older than the input.
        if (LockstepManager.RemainFrameNum >= Lockstep.MinStackedFrame) Start();
        // The median delay would follow only after many seconds when the line becomes slow.
        return hero.Engine.Ticks > newest + 2 * NetManager.Instance.UdpPing / LockstepManager.FrameTime + Spare;
    }
}
