using Engine.Ui;
using Ombe;

namespace DravGame;

/// <summary>A line that shows a chat message from the player's side. A call to gather shows the sender's face, and disappears by itself.</summary>
public sealed class QuickMsgCtrl : SceneComponent
{
    public Image? icon;
    public Text? content;

    TimerEvent? timerEvent;

    public void Init(Character sender, QuickChatItem.MsgType type, string text, float lifeTime)
    {
        icon ??= Placement.Find("icon")?.Object.Get<Image>();
        content ??= Object.Get<Text>() ?? Placement.Find("l_content")?.Object.Get<Text>();
        bool isCall = type == QuickChatItem.MsgType.CenterMsg;
        if (content is not null)
            content.Content = isCall ? text : $"<color=#00ff00>{DravUIUtility.Plain(NameOf(sender))}({DravUIUtility.HeroName(sender.CharacterID)})</color> : {DravUIUtility.Plain(text)}";
        if (icon is not null) icon.Object.Active = isCall;
        // The call to gather that was shown here before must not take this message with it.
        timerEvent?.Stop();
        if (isCall) ShowCaller(sender, lifeTime);
        Placement.Index = int.MaxValue;
        Object.Active = true;
    }

    public void Close()
    {
        Object.Active = false;
        Placement.Index = 0;
    }

    public override void OnDestroyed() => timerEvent?.Stop();

    void ShowCaller(Character sender, float lifeTime)
    {
        if (icon is not null && sender.Info.SkinInfo?.Avatar is { } avatar) DravUIUtility.SetImageFormAtlas(icon.Object, avatar);
        timerEvent = new TimerEvent(Close, lifeTime, 1, lifeTime);
        Ombe.TimerMgr.Instance?.RegistTimer(timerEvent);
    }

    static string NameOf(Character sender) => sender.Engine.GetPlayerInfo(sender.PlayerIndex)?.PlayerName ?? "";
}
