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

    static double startFrameTime;

    readonly report_battle_info_tos battleVericyTos = new();
    BattleEngine battleEngine = null!;
    BattleLogger? logger;
    float logicInterval;
    long currentDelay, averageDelay;
    long nowTime, serverNowTime, runTime, delay;
    int runCount, updateCount;
    bool isLoadBalancing;

    static LockstepManager() => StaticState.OnReset(static () =>
    {
        Instance = null;
        startFrameTime = 0;
        RemainFrameNum = 0;
        (LoadBalancing, DelayPlay) = (true, true);
        (AcceleratedPara, AcceleratedMin, AcceleratedMax) = (4, 2, 100);
    });

    /// <summary>Null while no battle scene is loaded.</summary>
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
    public long CurrentDelay => currentDelay;
    public long AverageDelay => averageDelay;

    /// <summary>In logic frames.</summary>
    public long NowTime => nowTime / FrameTime;
    public long ServerNowTime => serverNowTime / FrameTime;
    public long RunTime => runTime / FrameTime;
    public long Delay => delay / FrameTime;

    public int RunCount => runCount;
    public int UpdateCount => updateCount;
    public bool IsLoadBalancing => isLoadBalancing;

    /// <summary>For scripts.</summary>
    public static BattleEngine? GetBattleEngine() => BattleEngine.Current;
    public static LockstepState GetLockstepState() => Lockstep.Instance.State;

    /// <summary>Kept in debug matches only.</summary>
    public static BattleLogger? GetLogger() => Instance?.logger;

    /// <summary>The first logic frame is due now.</summary>
    public static void SetStartTime() => startFrameTime = Clock.RealSeconds;

    /// <summary>Frames cannot be here before they were due: the start only ever moves to an earlier time.</summary>
    public static void CalcStartTime(int serverFrame) =>
        startFrameTime = Math.Min(startFrameTime, Clock.RealSeconds - serverFrame * FrameTime / 1000d);

    public override void OnFrame()
    {
        if (battleEngine.State is BattleEngine.EState.Stop or BattleEngine.EState.End) SettlementSystem.Instance.Update();
        else if (Lockstep.Instance.Server is { } server) UpdateBattle(server);
    }

    void UpdateBattle(LockstepServer server)
    {
        if (battleEngine.TickLate()) UpdateFrameLate();
        updateCount = 0;
        RemainFrameNum = server.GetRemainFrameNum();
        if (DelayPlay && battleEngine.Type == LevelType.Normal && !Lockstep.Instance.IsOffline) RunAtEvenPace(server);
        else RunAtOnce(server);
        if (battleEngine.State != BattleEngine.EState.End) Clock.Scale = updateCount >= SpeedUpFrom ? updateCount : 1;
    }

    void RunAtOnce(LockstepServer server)
    {
        for (; updateCount <= MaxExecutionInSingleFrame; updateCount++)
        {
            isLoadBalancing = LoadBalancing && RemainFrameNum == 1;
            if (!UpdateFrame(server, isLoadBalancing)) return;
        }
    }

    /// <summary>The match keeps behind real time by the average delay, so that late frames do not make it stumble.</summary>
    void RunAtEvenPace(LockstepServer server)
    {
        runCount = RemainFrameNum == 1 ? 1 : Math.Max(RemainFrameNum / AcceleratedPara, AcceleratedMin);
        runCount = Math.Min(runCount, AcceleratedMax);
        nowTime = (long)((Clock.RealSeconds - startFrameTime) * 1000);
        serverNowTime = (battleEngine.Ticks + RemainFrameNum) * FrameTime;
        delay = nowTime - serverNowTime;
        CalculateAvgDelay(delay);
        for (; runCount >= 1; runCount--, updateCount++)
        {
            runTime = battleEngine.Ticks * FrameTime;
            long behind = nowTime - runTime - averageDelay;
            if (behind < FrameTime) return;
            isLoadBalancing = LoadBalancing && runCount == 1 && behind < 2 * FrameTime;
            if (!UpdateFrame(server, isLoadBalancing)) return;
        }
    }

    void CalculateAvgDelay(long delay)
    {
        currentDelay = Math.Max(delay, 0);
        averageDelay = (averageDelay * (AverageNum - 1) + currentDelay) / AverageNum;
    }

    /// <summary>False when no frame is due.</summary>
    bool UpdateFrame(LockstepServer server, bool split)
    {
        if (battleEngine.State == BattleEngine.EState.End) return false;
        int delay = DelayPlay ? (int)(averageDelay / FrameTime) + 1 : 0;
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

    static float FrameRate => MainLoop.Instance?.FPS ?? 0;
}
