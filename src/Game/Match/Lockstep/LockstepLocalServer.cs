using System;
using System.Collections.Generic;
using DravNet;

namespace DravGame;

/// <summary>Makes the frames of a match without a server from what the player and the computer players do.</summary>
public sealed class LockstepLocalServer : LockstepServer
{
    public const float FrameDeliverInterval = 0.066f;

    const float FakePingInterval = 0.5f;

    readonly List<PlayerOper> localOpers = [];
    readonly TimerMgr delayTimer = new();
    float deliveTimeElaspsed;
    int frameNO = Lockstep.FirstFrameNo;
    bool isFrameAvliable;
    bool isBattleStart;

    /// <summary>Holds operations back for so many milliseconds, as a server far away would.</summary>
    public int Delay { get; set; }

    public override void OnInit()
    {
        base.OnInit();
        state = LockstepState.Normal;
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

    /// <summary>One frame at most: a match without a server never runs faster than it is drawn, nor makes up for what was drawn too slowly.</summary>
    public override void OnUpdate(float deltaTime)
    {
        if (!isBattleStart) return;
        delayTimer.OnUpdate(deltaTime);
        deliveTimeElaspsed += deltaTime;
        if (deliveTimeElaspsed < FrameDeliverInterval) return;
        deliveTimeElaspsed = Math.Min(deliveTimeElaspsed - FrameDeliverInterval, FrameDeliverInterval);
        Lockstep.Instance.OnReceiveLocalFrame(PackFrame());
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

    /// <summary>A log-out ends processes without asking them to leave.</summary>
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
