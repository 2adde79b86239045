using System.Globalization;
using Engine.Ui;
using Ombe;

namespace DravGame;

/// <summary>A button that calls the player's side together. It cannot be used for a while after each call.</summary>
public sealed class UICenterMsg : SceneComponent
{
    /// <summary>Seconds after calling the team together until the player can call again.</summary>
    public float CD = 10;

    /// <summary>Id of the preset phrase that calls the team together.</summary>
    public int msgID;

    public Button btnActive = null!;

    /// <summary>Element that replaces the button for calling the team while it cannot be used.</summary>
    public SceneObject btnDisable = null!;

    float nextSendTime;
    TimerEvent? timer;

    public override void OnCreated()
    {
        Refresh();
        btnActive.OnClick.Add(Send);
    }

    public override void OnDestroyed() => timer?.Stop();

    void Send()
    {
        if (Clock.GameTime < nextSendTime) return;
        nextSendTime = Clock.GameTime + CD;
        Refresh();
        UIBattleChatPanel.SendMsg(QuickChatItem.MsgType.CenterMsg, msgID.ToString(CultureInfo.InvariantCulture));
        timer = new TimerEvent(() =>
        {
            nextSendTime = 0;
            Refresh();
        }, CD, 1, CD);
        Ombe.TimerMgr.Instance?.RegistTimer(timer);
    }

    void Refresh() => (btnActive.Object.Active, btnDisable.Active) = (Clock.GameTime >= nextSendTime, Clock.GameTime < nextSendTime);
}
