using DravGame.Record;

namespace DravGame;

/// <summary>Source of frames for a replay, at the speed that the viewer has set.</summary>
public sealed class LockstepReplayServer(LockstepLooper looper) : LockstepServer(looper, LockstepState.Normal)
{
    public const float FrameDeliverInterval = 0.066f;

    /// <summary>Id of the text for a recording that ends early because its file is damaged.</summary>
    const int DamagedRest = 10449;

    readonly ReplayModule replayer = ReplayModule.Instance;

    /// <summary>Real time, in seconds, at which the last frame was due.</summary>
    double lastDispatchTime;

    int playedFrames;

    public override void OnInit()
    {
        base.OnInit();
        MessageManager.RegistMessage(MessageLocal.BattleWillStart, OnBattleWillStart);
    }

    public override void OnExit()
    {
        base.OnExit();
        MessageManager.UnRegistMessage(MessageLocal.BattleWillStart, OnBattleWillStart);
    }

    public override float Speed => replayer.IsPause ? 1 : replayer.ReplaySpeed;

    public override int GetRemainFrameNum() => replayer.TotalFrames - playedFrames;

    public override FrameOpers? GetFrame(int currentFrameNo, int delay)
    {
        if (replayer.IsPause)
        {
            lastDispatchTime = Clock.RealSeconds;
            if (replayer.NumTriggerFrame < 1) return null;
            replayer.NumTriggerFrame--;
            return GetNext(currentFrameNo);
        }
        if (IsFinished())
        {
            MessageManager.ExecuteMessage(MessageLocal.RequestExitBattle);
            if (GetRemainFrameNum() > 0) DravUIManager.Instance.OpenPopupPanelBase("", StringMgr.GetStrByID(eStringTypeEnum.UI, DamagedRest));
            return null;
        }
        double due = lastDispatchTime + FrameDeliverInterval / replayer.ReplaySpeed;
        if (Clock.RealSeconds < due) return null;
        lastDispatchTime = due;
        return GetNext(currentFrameNo);
    }

    public bool IsFinished() => replayer.Stream is not { LeftSize: > 0 } && looper.GetRemainFrameNum() == 0;

    FrameOpers? GetNext(int currentFrameNo)
    {
        if (looper.GetRemainFrameNum() == 0) ReadNextFrame();
        if (looper.GetNextFrame() is not { } frame) return null;
        playedFrames++;
        return FrameNoCheck(frame, currentFrameNo + 1);
    }

    /// <summary>Reads the next frame of the replay. A damaged frame ends the replay, since nothing after it can be trusted.</summary>
    void ReadNextFrame()
    {
        if (replayer.Stream is not { LeftSize: > 0 } stream) return;
        int size = stream.LeftSize >= sizeof(int) ? stream.ReadInt32() : -1, end = stream.Position + size;
        FrameOpers? frame = size >= 0 && size <= stream.LeftSize ? LockstepLooper.CreateFrame(stream) : null;
        if (frame is not null && stream.Position == end)
        {
            looper.OnReceiveLocalFrame(frame);
            return;
        }
        MDebug.LogError("lockstep", $"the recording is damaged after frame {looper.GetMaxFrameNoInQueue()}");
        Lockstep.Instance.RecycleFrame(frame);
        stream.Skip(stream.LeftSize);
    }

    void OnBattleWillStart(Message message)
    {
        if (IsDead)
        {
            OnExit();
            return;
        }
        lastDispatchTime = Clock.RealSeconds;
        RestoreMusic();
    }
}
