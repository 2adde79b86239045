using Engine.Ui;

namespace DravGame;

/// <summary>Switches for the player's microphone and for the voices of the team.</summary>
public sealed class VoiceToggleUi : BattlePanel
{
    /// <summary>Seconds for which the tip about the voice chat stays after loading.</summary>
    const float TipTime = 10;

    /// <summary>Element that is shown while the microphone is on.</summary>
    public SceneObject MicOpenRoot = null!;
    /// <summary>Element that is shown while the microphone is off.</summary>
    public SceneObject MicCloseRoot = null!;
    /// <summary>Element that is shown while the player hears the voices of the team.</summary>
    public SceneObject SpeakerOpenRoot = null!;
    /// <summary>Element that is shown while the player does not hear the voices of the team.</summary>
    public SceneObject SpeakerCloseRoot = null!;
    public Button MicOpenedBtn = null!, MicClosedBtn = null!, SpeakerOpenedBtn = null!, SpeakerClosedBtn = null!;

    public Button? VoiceOpenTipBtn;
    public SceneObject? VoiceOpenTipCircle;

    static VoiceManager? Voice => VoiceManager.Instance;

    public override void OnCreated()
    {
        base.OnCreated();
        MessageManager.RegistMessage(MessageLocal.LoadingStatusChange, OnLoadingChange);
    }

    public override void OnDestroyed()
    {
        base.OnDestroyed();
        MessageManager.UnRegistMessage(MessageLocal.LoadingStatusChange, OnLoadingChange);
    }

    public override void OnFirstFrame()
    {
        MicOpenedBtn.OnClick.Add(static () => Voice?.CloseMic());
        MicClosedBtn.OnClick.Add(() =>
        {
            HideTip();
            Voice?.OpenMic();
        });
        SpeakerOpenedBtn.OnClick.Add(static () => Voice?.CloseSpeaker());
        SpeakerClosedBtn.OnClick.Add(static () => Voice?.OpenSpeaker());
        VoiceOpenTipBtn?.OnClick.Add(HideTip);
    }

    public override void OnFrame()
    {
        bool isMicOpen = Voice?.IsMicOpen() == true, isSpeakerOpen = Voice?.IsSpeakerOpen() == true;
        (MicOpenRoot.Active, MicCloseRoot.Active) = (isMicOpen, !isMicOpen);
        (SpeakerOpenRoot.Active, SpeakerCloseRoot.Active) = (isSpeakerOpen, !isSpeakerOpen);
    }

    void OnLoadingChange(Message message)
    {
        if (!message.GetParam<bool>(0) && Object.ActiveInScene) Later(TipTime, HideTip);
    }

    void HideTip()
    {
        if (VoiceOpenTipBtn.Live() is { } tip) tip.Object.Active = false;
        if (VoiceOpenTipCircle.Live() is { } circle) circle.Active = false;
    }
}
