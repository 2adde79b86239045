using System;
using System.Collections.Generic;
using DravNet;

namespace DravGame;

/// <summary>Source of frames for offline matches: packs the operations of the player and the computer players.</summary>
public sealed class LockstepLocalServer(LockstepLooper looper) : LockstepServer(looper, LockstepState.Normal)
{
    public const float FrameDeliverInterval = 0.066f;

    const float FakePingInterval = 0.5f;

    readonly List<PlayerOper> localOpers = [];
    readonly TimerMgr delayTimer = new();
    float deliveTimeElaspsed;
    int frameNO = Lockstep.FirstFrameNo;
    bool isFrameAvliable;
    bool isBattleStart;

    /// <summary>Milliseconds by which operations are delayed, to simulate a distant server.</summary>
    public int Delay { get; set; }

    public override void OnInit()
    {
        base.OnInit();
        MessageManager.RegistMessage(MessageLocal.DispatchLocalOp, OnLocalOper);
        MessageManager.RegistMessage(MessageLocal.BattleWillStart, OnBattleWillStart);
        delayTimer.Wait(FakePingInterval, -1, FakePingInterval, ShowFakePing);
    }

    public override void OnExit()
    {
        delayTimer.Clear();
        MessageManager.UnRegistMessage(MessageLocal.DispatchLocalOp, OnLocalOper);
        MessageManager.UnRegistMessage(MessageLocal.BattleWillStart, OnBattleWillStart);
    }

    /// <summary>Makes at most one frame per rendered frame. An offline match does not catch up after slow rendered frames.</summary>
    public override void OnUpdate(float deltaTime)
    {
        if (!isBattleStart) return;
        delayTimer.OnUpdate(deltaTime);
        deliveTimeElaspsed += deltaTime;
        if (deliveTimeElaspsed < FrameDeliverInterval) return;
        deliveTimeElaspsed = Math.Min(deliveTimeElaspsed - FrameDeliverInterval, FrameDeliverInterval);
        looper.OnReceiveLocalFrame(PackFrame());
        isFrameAvliable = true;
    }

    public override FrameOpers? GetFrame(int currentFrameNo, int delay)
    {
        if (!isFrameAvliable) return null;
        isFrameAvliable = false;
        return looper.GetNextFrame();
    }

    FrameOpers PackFrame()
    {
        FrameOpers frame = Lockstep.Instance.CreateFrame();
        frame.FrameNum = frameNO++;
        frame.PlayerOps.AddRange(localOpers);
        localOpers.Clear();
        return frame;
    }

    void OnBattleWillStart(Message message)
    {
        if (HasBeenAborted()) return;
        isBattleStart = true;
        RestoreMusic();
    }

    void OnLocalOper(Message message)
    {
        if (HasBeenAborted() || message.GetParam(0) is not PlayerOper oper) return;
        if (Delay < 1) localOpers.Add(oper);
        else delayTimer.Wait(ZolvUtils.MillisecondToSecond(Delay), oper, late => localOpers.Add((PlayerOper)late!));
    }

    /// <summary>Returns whether a log-out has aborted this source of frames. If so, calls <see cref="OnExit"/>, which an abort leaves out.</summary>
    bool HasBeenAborted()
    {
        if (!IsDead) return false;
        OnExit();
        return true;
    }

    void ShowFakePing()
    {
        NetManager network = NetManager.Instance;
        network.UdpPing = Delay >= 1 ? Delay : Chance.Range(10, 30);
        MessageManager.DispatchMessage(MessageLocal.PingUpdate, network);
    }
}
