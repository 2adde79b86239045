using System.Globalization;
using Engine.Ui;
using Ombe;

namespace DravGame;

/// <summary>One key that calls the player's side together. It rests for a while after each call.</summary>
public sealed class UICenterMsg : SceneComponent
{
    /// <summary>Seconds.</summary>
    public float CD = 10;

    /// <summary>Number of the sentence that it says.</summary>
    public int msgID;

    public Button btnActive = null!;

    /// <summary>In the place of the key while it rests.</summary>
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
