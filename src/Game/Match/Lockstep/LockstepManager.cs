using System;
using DravGame.Framework;
using DravNet;

namespace DravGame;

/// <summary>
/// Drives the match of the battle scene: in each rendered frame, takes the frames that are due from their source and runs as many
/// logic frames as it takes to keep up.
/// </summary>
[FrameOrder(-100)]
public partial class LockstepManager : SceneComponent
{
    public const int MaxExecutionInSingleFrame = 8;

    /// <summary>Number of samples in the running average of the delay with which frames arrive.</summary>
    public const int AverageNum = 30;

    /// <summary>Length of a logic frame in milliseconds, used for all matches regardless of their own frame interval.</summary>
    public const int FrameTime = 66;

    /// <summary>Least number of logic frames in one rendered frame at which the game time, and with it every animation, is sped up as well.</summary>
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

    /// <summary>Match time that the countdowns in the picture have reached, in seconds.</summary>
    double countdownTime;

    float countdownStep;

    static LockstepManager() => StaticState.OnReset(static () =>
    {
        Instance = null;
        startFrameTime = 0;
        RemainFrameNum = 0;
        (LoadBalancing, DelayPlay) = (true, true);
        (AcceleratedPara, AcceleratedMin, AcceleratedMax) = (4, 2, 100);
    });

    /// <summary>The manager of the match; null while no battle scene is loaded.</summary>
    public static LockstepManager? Instance { get; set; }

    /// <summary>Number of frames of the match that were waiting to be run when the rendered frame began.</summary>
    public static int RemainFrameNum { get; private set; }

    /// <summary>Whether a logic frame may be split into two halves that run in two rendered frames.</summary>
    public static bool LoadBalancing { get; private set; } = true;

    /// <summary>Whether matches on a server run at an even pace, a little behind the newest frame.</summary>
    public static bool DelayPlay { get; private set; } = true;

    /// <summary>
    /// Divisor for the number of waiting frames: the quotient is how many of them a rendered frame runs while a match catches up at an even pace.
    /// </summary>
    public static int AcceleratedPara { get; private set; } = 4;

    /// <summary>Least number of logic frames in a rendered frame while catching up at an even pace.</summary>
    public static int AcceleratedMin { get; private set; } = 2;

    /// <summary>Greatest number of logic frames in a rendered frame while catching up at an even pace.</summary>
    public static int AcceleratedMax { get; private set; } = 100;

    /// <summary>Sum of the frame rates that were sampled during the match.</summary>
    public float accumFps;

    /// <summary>Number of samples in <see cref="accumFps"/>.</summary>
    public float accumFpsNum;

    /// <summary>True when the player has left the match.</summary>
    public bool IsForceEnd { get; set; }

    /// <summary>Milliseconds by which the newest received frame lags real time; at least 0.</summary>
    public long CurrentDelay => currentDelay;

    /// <summary>Running average of <see cref="CurrentDelay"/>, in milliseconds.</summary>
    public long AverageDelay => averageDelay;

    /// <summary>Real time since the start of the match, in logic frames.</summary>
    public long NowTime => nowTime / FrameTime;

    /// <summary>Match time of the newest received frame, in logic frames.</summary>
    public long ServerNowTime => serverNowTime / FrameTime;

    /// <summary>Match time of the last frame that was run, in logic frames.</summary>
    public long RunTime => runTime / FrameTime;

    /// <summary>Logic frames by which the newest received frame lags real time.</summary>
    public long Delay => delay / FrameTime;

    /// <summary>
    /// Seconds by which countdowns in the picture go on in this rendered frame. They follow the match, not the game time: they stand while a recording is
    /// paused or the line is broken, and catch up together with the match. After its end they follow the game time.
    /// </summary>
    public static float CountdownStep => Instance is { } manager ? manager.countdownStep : Clock.FrameTime;

    /// <summary>
    /// Seconds to add to a long countdown that begins in a logic frame. The next <see cref="CountdownStep"/> also covers the logic frames before that one,
    /// which can be some seconds while the client catches up.
    /// </summary>
    public static float CountdownLead => Instance is { } manager ? (float)(manager.MatchTime - manager.countdownTime) : 0;

    double MatchTime => battleEngine.Ticks * FrameTime / 1000d;

    public int RunCount => runCount;
    public int UpdateCount => updateCount;
    public bool IsLoadBalancing => isLoadBalancing;

    // Static access to the running match, for scripts.
    public static BattleEngine? GetBattleEngine() => BattleEngine.Current;
    public static LockstepState GetLockstepState() => Lockstep.Instance.State;

    /// <summary>Returns the journal of the match; null except in debug matches.</summary>
    public static BattleLogger? GetLogger() => Instance?.logger;

    /// <summary>Makes the current time the start time of the match.</summary>
    public static void SetStartTime() => startFrameTime = Clock.RealSeconds;

    /// <summary>Moves the start time of the match back when a frame has arrived before it was due, since that shows that the match began earlier.</summary>
    public static void CalcStartTime(int serverFrame) =>
        startFrameTime = Math.Min(startFrameTime, Clock.RealSeconds - serverFrame * FrameTime / 1000d);

    public override void OnFrame()
    {
        countdownStep = Clock.FrameTime;
        if (battleEngine.State is BattleEngine.EState.Stop or BattleEngine.EState.End) SettlementSystem.Instance.Update();
        else if (Lockstep.Instance.Server is { } server)
        {
            UpdateBattle(server);
            UpdateCountdowns();
        }
    }

    /// <summary>Lets countdowns go on evenly between two logic frames, but never further than one logic frame away from the match.</summary>
    void UpdateCountdowns()
    {
        const double Length = FrameTime / 1000d;
        double before = countdownTime;
        countdownTime = Math.Clamp(before + Clock.FrameTime, MatchTime - Length, MatchTime + Length);
        countdownStep = (float)(countdownTime - before);
    }

    void UpdateBattle(LockstepServer server)
    {
        if (battleEngine.TickLate()) UpdateFrameLate();
        updateCount = 0;
        RemainFrameNum = server.GetRemainFrameNum();
        if (DelayPlay && battleEngine.Type == LevelType.Normal && !Lockstep.Instance.IsOffline) RunAtEvenPace(server);
        else RunAtOnce(server);
        if (battleEngine.State != BattleEngine.EState.End) Clock.Scale = updateCount >= SpeedUpFrom ? updateCount : server.Speed;
    }

    void RunAtOnce(LockstepServer server)
    {
        // A split frame is the last one in a rendered frame: its second half must run before the next frame.
        for (isLoadBalancing = false; updateCount <= MaxExecutionInSingleFrame && !isLoadBalancing; updateCount++)
        {
            isLoadBalancing = LoadBalancing && RemainFrameNum == 1;
            if (!UpdateFrame(server, isLoadBalancing)) return;
        }
    }

    /// <summary>Runs the frames that are due. The match lags real time by the average delay, so that late frames do not interrupt it.</summary>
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

    /// <summary>Runs one logic frame. Returns false when none is due.</summary>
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

    /// <summary>Sends a checksum of the simulation to the server, which compares those of all clients.</summary>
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
