using DravNet;

namespace DravGame;

/// <summary>Missing frames are asked for again; when that does not help, or nothing comes at all, the client enters the battle anew.</summary>
public sealed partial class LockstepLooper
{
    const int GiveUpTitle = 1101, GiveUpText = 15;

    /// <summary>Of a question whose main key waits, so that Enter logs nobody out.</summary>
    const int WaitOrLeave = 4;

    /// <summary>Seconds without frames, in which a match stands still for everybody to see.</summary>
    const float Silence = 2;

    /// <summary>The frame that is asked for, and how often it was asked for again.</summary>
    int requestLossFrameNO, requestLossTimes;

    /// <summary>The rendered frame in which frames flowed last.</summary>
    int lastNetAliveFrame;

    /// <summary>In real seconds; a match that has not begun is not silent.</summary>
    double lastNetAliveTime = double.PositiveInfinity;

    /// <summary>From this time on silence counts.</summary>
    double nextReconnectionTimeout = Clock.RealSeconds + Lockstep.ReconnectTimeout;

    /// <summary>Seconds until the missing frame is asked for again.</summary>
    float frameTimeout = Lockstep.DefaultFrameTimeout;

    /// <summary>The question whether to wait; it stays set when it was answered.</summary>
    PopupQuestion? givenUp;

    /// <summary>The match has begun, and its frames do not come.</summary>
    public bool IsSilent => Clock.RealSeconds - lastNetAliveTime > Silence;

    public int GetCurrentContinuousLoss() => requestLossTimes;

    /// <summary>Once per rendered frame.</summary>
    public void Update()
    {
        if (Clock.RealSeconds > nextReconnectionTimeout)
        {
            nextReconnectionTimeout = Clock.RealSeconds + Lockstep.ReconnectTimeout;
            if (!isReconnecting)
            {
                InternalStartReconnect();
                return;
            }
            if (++reconnectTimeoutTimes % Lockstep.ReconnectMaxTimes == 0) GiveUpAgain();
            RenewEntry();
        }
        frameTimeout -= Clock.RealFrameTime;
        if (frameTimeout <= 0) HandleFrameLoss();
    }

    /// <summary>The player may wait, or log out.</summary>
    public static PopupQuestion HandleDisconnect() => DravUIManager.Instance.OpenPopupPanelBase(
        StringMgr.GetStrByID(eStringTypeEnum.UI, GiveUpTitle), StringMgr.GetStrByID(eStringTypeEnum.Error, GiveUpText),
        static () => MainLoop.Instance?.ChangeProcState(E_ProcType.PROC_LOGOUT), WaitOrLeave, leadsOut: true);

    /// <summary>Frames flow again, or nobody waits for them any more.</summary>
    public void TakeBackQuestion()
    {
        if (givenUp is not null) DravUIManager.Instance.TakeBack(givenUp);
        givenUp = null;
    }

    /// <summary>Asks once, however often something fails.</summary>
    void GiveUp() => givenUp ??= HandleDisconnect();

    /// <summary>Whoever has chosen to wait is asked again after a while: a match that never comes back has no other way out.</summary>
    void GiveUpAgain()
    {
        if (givenUp is not null && !DravUIManager.Instance.IsAsking(givenUp)) givenUp = null;
        GiveUp();
    }

    void RefreshTimeout()
    {
        TakeBackQuestion();
        lastNetAliveFrame = Clock.Frame;
        lastNetAliveTime = Clock.RealSeconds;
        if (Clock.RealSeconds <= nextReconnectionTimeout) nextReconnectionTimeout = Clock.RealSeconds + Lockstep.ReconnectTimeout;
        frameTimeout = Lockstep.DefaultFrameTimeout;
    }

    void HandleFrameLoss()
    {
        if (requestLossFrameNO != windowBuffer.DesireFrameNo)
        {
            requestLossFrameNO = windowBuffer.DesireFrameNo;
            requestLossTimes = 0;
            frameTimeout = Lockstep.DefaultFrameTimeout;
            RequestLostFrames();
            return;
        }
        if (frameTimeout > 0) return;
        if (++requestLossTimes == Lockstep.ContinuousLossTimeThreshold) Statistics.TotalContinuousLossTimes++;
        frameTimeout = Lockstep.DefaultFrameTimeout;
        if (requestLossTimes >= Lockstep.MismatchMaxTimes) InternalStartReconnect();
        else RequestLostFrames();
    }

    /// <summary>Always with the next frame, and with the one behind the newest: it should be here soon.</summary>
    void RequestLostFrames()
    {
        var request = new request_frame_tos { frame_list = { windowBuffer.DesireFrameNo } };
        for (int frameNo = windowBuffer.DesireFrameNo + 1;
             frameNo <= windowBuffer.MaxReceivedFrameNO + 1 && request.frame_list.Count < Lockstep.MismatchRequestMax;
             frameNo++)
        {
            if (!windowBuffer.Holds(frameNo)) request.frame_list.Add(frameNo);
        }
        NetManager.UdpSend(OpCode.REQ_REQUEST_FRAME_TOS, ProtoUtil.SerializeProto(request), false);
    }

    /// <summary>
    /// The client has fallen so far behind that the window cannot help. While it still waits to be let in again,
    /// the answer will move the window.
    /// </summary>
    void InternalHandleFrameWindowFull()
    {
        if (isEntryAsked) return;
        if (isReconnecting)
        {
            GiveUp();
            return;
        }
        windowBuffer.Clear();
        InternalStartReconnect();
    }
}
