using DravNet;

namespace DravGame;

// Requests missing frames again. When that does not help, or nothing arrives at all, the client enters the battle again.
public sealed partial class LockstepLooper
{
    const int GiveUpTitle = 1101, GiveUpText = 15;

    /// <summary>Type of the popup that asks whether to wait or leave. Its main button waits, so that Enter does not log the player out.</summary>
    const int WaitOrLeave = 4;

    /// <summary>Seconds without frames after which the match visibly stands still.</summary>
    const float Silence = 2;

    /// <summary>Number of the missing frame that was last requested.</summary>
    int requestLossFrameNO;

    /// <summary>How often the missing frame was requested again.</summary>
    int requestLossTimes;

    /// <summary>Number of the rendered frame in which frames of the match last arrived.</summary>
    int lastNetAliveFrame;

    /// <summary>Real time, in seconds, at which frames of the match last arrived; infinity before the match begins.</summary>
    double lastNetAliveTime = double.PositiveInfinity;

    /// <summary>Real time, in seconds, at which the client enters the battle again if no frame arrives before.</summary>
    double nextReconnectionTimeout = Clock.RealSeconds + Lockstep.ReconnectTimeout;

    /// <summary>Seconds until the missing frame is requested again.</summary>
    float frameTimeout = Lockstep.DefaultFrameTimeout;

    /// <summary>The popup that asks whether to wait or leave. Stays set after its answer; null until it has been shown.</summary>
    PopupQuestion? givenUp;

    /// <summary>True when the match has begun and its frames have stopped arriving.</summary>
    public bool IsSilent => Clock.RealSeconds - lastNetAliveTime > Silence;

    public int GetCurrentContinuousLoss() => requestLossTimes;

    /// <summary>Checks for missing frames and time-outs. Called once per rendered frame.</summary>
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

    /// <summary>Asks the player whether to wait or to log out.</summary>
    public static PopupQuestion HandleDisconnect() => DravUIManager.Instance.OpenPopupPanelBase(
        StringMgr.GetStrByID(eStringTypeEnum.UI, GiveUpTitle), StringMgr.GetStrByID(eStringTypeEnum.Error, GiveUpText),
        static () => MainLoop.Instance?.ChangeProcState(E_ProcType.PROC_LOGOUT), WaitOrLeave, leadsOut: true);

    /// <summary>Closes the popup that asks whether to wait: frames arrive again, or the match is over.</summary>
    public void TakeBackQuestion()
    {
        if (givenUp is not null) DravUIManager.Instance.TakeBack(givenUp);
        givenUp = null;
    }

    /// <summary>Asks the player whether to wait or to leave the match, unless that was asked already.</summary>
    void GiveUp() => givenUp ??= HandleDisconnect();

    /// <summary>Repeats the question whether to wait or to leave, since it is the only way out of a match whose server never answers again.</summary>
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

    /// <summary>Requests the missing frames. These include the one after the newest received frame, since it is due by now.</summary>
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
    /// Enters the battle again when the client lags by more frames than the buffer holds. While a request to enter waits for its reply nothing is done, since
    /// the reply will move the buffer's window.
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
