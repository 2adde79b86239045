using System;
using DravGame.Framework;
using DravNet;

namespace DravGame;

/// <summary>
/// Drives the match of the battle scene: asks the frame source in each rendered frame for what is due, and lets the
/// match run as many logic frames as it takes to keep up.
/// </summary>
[FrameOrder(-100)]
public partial class LockstepManager : SceneComponent
{
    public const int MaxExecutionInSingleFrame = 8;

    /// <summary>Samples in the running average of the delay.</summary>
    public const int AverageNum = 30;

    /// <summary>Milliseconds of a logic frame, whatever the match says.</summary>
    public const int FrameTime = 66;

    /// <summary>From so many logic frames in one rendered frame on, everything visible runs faster too.</summary>
    const int SpeedUpFrom = 6;

    static double m_fStartFrameTime;

    readonly report_battle_info_tos battleVericyTos = new();
    BattleEngine battleEngine = null!;
    BattleLogger? logger;
    float logicInterval;
    long m_lCurrentDelay, m_lAverageDelay;
    long m_lNowTime, m_lServerNowTime, m_lRunTime, m_lDelay;
    int m_iRunCount, m_iUpdateCount;
    bool m_bIsLoadBalancing;

    static LockstepManager() => StaticState.OnReset(static () =>
    {
        Instance = null;
        m_fStartFrameTime = 0;
        RemainFrameNum = 0;
        (LoadBalancing, DelayPlay) = (true, true);
        (AcceleratedPara, AcceleratedMin, AcceleratedMax) = (4, 2, 100);
    });

    /// <summary>Nothing while no battle scene is loaded.</summary>
    public static LockstepManager? Instance { get; set; }

    /// <summary>Frames that waited when the rendered frame began.</summary>
    public static int RemainFrameNum { get; private set; }

    /// <summary>A logic frame may run in two halves, in two rendered frames.</summary>
    public static bool LoadBalancing { get; private set; } = true;

    /// <summary>Matches on a server run at an even pace, a little behind the newest frame.</summary>
    public static bool DelayPlay { get; private set; } = true;

    /// <summary>How catching up goes at an even pace: this part of the waiting frames at a time, within bounds.</summary>
    public static int AcceleratedPara { get; private set; } = 4;
    public static int AcceleratedMin { get; private set; } = 2;
    public static int AcceleratedMax { get; private set; } = 100;

    /// <summary>The match's rendered frame rate: the sum of its samples, and their number.</summary>
    public float accumFps, accumFpsNum;

    /// <summary>The player left the match.</summary>
    public bool IsForceEnd { get; set; }

    /// <summary>In milliseconds.</summary>
    public long CurrentDelay => m_lCurrentDelay;
    public long AverageDelay => m_lAverageDelay;

    /// <summary>In logic frames.</summary>
    public long NowTime => m_lNowTime / FrameTime;
    public long ServerNowTime => m_lServerNowTime / FrameTime;
    public long RunTime => m_lRunTime / FrameTime;
    public long Delay => m_lDelay / FrameTime;

    public int RunCount => m_iRunCount;
    public int UpdateCount => m_iUpdateCount;
    public bool IsLoadBalancing => m_bIsLoadBalancing;

    public static BattleEngine? GetBattleEngine() => Instance?.battleEngine;
    public static LockstepState GetLockstepState() => Lockstep.Instance.State;

    /// <summary>Kept in debug matches only.</summary>
    public static BattleLogger? GetLogger() => Instance?.logger;

    /// <summary>The first logic frame is due now.</summary>
    public static void SetStartTime() => m_fStartFrameTime = Clock.RealSeconds;

    /// <summary>Frames cannot be here before they were due: the start only ever moves to an earlier time.</summary>
    public static void CalcStartTime(int iServerFrame) =>
        m_fStartFrameTime = Math.Min(m_fStartFrameTime, Clock.RealSeconds - iServerFrame * FrameTime / 1000d);

    public override void OnFrame()
    {
        if (battleEngine.State is BattleEngine.EState.Stop or BattleEngine.EState.End) SettlementSystem.Instance.Update();
        else if (Lockstep.Instance.Server is { } server) UpdateBattle(server);
    }

    void UpdateBattle(LockstepServer server)
    {
        if (battleEngine.TickLate()) UpdateFrameLate();
        m_iUpdateCount = 0;
        RemainFrameNum = server.GetRemainFrameNum();
        if (DelayPlay && battleEngine.Type == LevelType.Normal && !Lockstep.Instance.IsOffline) RunAtEvenPace(server);
        else RunAtOnce(server);
        if (battleEngine.State != BattleEngine.EState.End) Clock.Scale = m_iUpdateCount >= SpeedUpFrom ? m_iUpdateCount : 1;
    }

    void RunAtOnce(LockstepServer server)
    {
        for (; m_iUpdateCount <= MaxExecutionInSingleFrame; m_iUpdateCount++)
        {
            m_bIsLoadBalancing = LoadBalancing && RemainFrameNum == 1;
            if (!UpdateFrame(server, m_bIsLoadBalancing)) return;
        }
    }

    /// <summary>The match keeps behind real time by the average delay, so that late frames do not make it stumble.</summary>
    void RunAtEvenPace(LockstepServer server)
    {
        m_iRunCount = RemainFrameNum == 1 ? 1 : Math.Max(RemainFrameNum / AcceleratedPara, AcceleratedMin);
        m_iRunCount = Math.Min(m_iRunCount, AcceleratedMax);
        m_lNowTime = (long)((Clock.RealSeconds - m_fStartFrameTime) * 1000);
        m_lServerNowTime = (battleEngine.Ticks + RemainFrameNum) * FrameTime;
        m_lDelay = m_lNowTime - m_lServerNowTime;
        CalculateAvgDelay(m_lDelay);
        for (; m_iRunCount >= 1; m_iRunCount--, m_iUpdateCount++)
        {
            m_lRunTime = battleEngine.Ticks * FrameTime;
            long behind = m_lNowTime - m_lRunTime - m_lAverageDelay;
            if (behind < FrameTime) return;
            m_bIsLoadBalancing = LoadBalancing && m_iRunCount == 1 && behind < 2 * FrameTime;
            if (!UpdateFrame(server, m_bIsLoadBalancing)) return;
        }
    }

    void CalculateAvgDelay(long lDelay)
    {
        m_lCurrentDelay = Math.Max(lDelay, 0);
        m_lAverageDelay = (m_lAverageDelay * (AverageNum - 1) + m_lCurrentDelay) / AverageNum;
    }

    /// <summary>False when no frame is due.</summary>
    bool UpdateFrame(LockstepServer server, bool split)
    {
        if (battleEngine.State == BattleEngine.EState.End) return false;
        int delay = DelayPlay ? (int)(m_lAverageDelay / FrameTime) + 1 : 0;
        if (server.GetFrame(battleEngine.Ticks, delay) is not { } frame) return false;
        battleEngine.Tick(frame, split, PlaybackSpeed(server.GetRemainFrameNum()));
        Lockstep.Instance.RecycleFrame(frame);
        if (!split) UpdateFrameLate();
        return true;
    }

    int PlaybackSpeed(int waiting)
    {
        int speed = Clock.FrameTime > 0 ? (int)MathF.Ceiling(logicInterval / Clock.FrameTime) : waiting;
        return Math.Max(Math.Min(speed, waiting), 1);
    }

    void UpdateFrameLate()
    {
        if (NetManager.IsUdpSessionAlive()) VerifyBattle();
        accumFps += FrameRate;
        accumFpsNum++;
        logger?.LogFrame(battleEngine);
    }

    /// <summary>Tells the server how the match stands here. It compares the clients.</summary>
    void VerifyBattle()
    {
        int interval = Lockstep.Instance.VerifyInterval;
        if (interval < 1 || battleEngine.Type != LevelType.Normal || battleEngine.Ticks % interval != 0) return;
        battleVericyTos.verify_key = battleEngine.GetVerifyKey();
        battleVericyTos.frame_number = battleEngine.Ticks;
        NetManager.UdpSend(OpCode.REQ_REPORT_BATTLE_INFO_TOS, ProtoUtil.SerializeProto(battleVericyTos), true);
    }

    static float FrameRate => MainLoop.GetInst()?.FPS ?? 0;
}
