using System;
using Engine.Ui;

namespace DravGame;

/// <summary>
/// A button that is shown while there is something worth telling the team. The message stands on the button, and larger beside it while the button is held.
/// </summary>
public sealed class AutoChatPanel : BattlePanel
{
    const string Bubble = "SKill-Infomation", BubbleText = "Image/Text";
    const float LongPress = 0.5f;

    static readonly Vec3 bubblePlace = new(240, 100, 0);

    public Button Key = null!;

    [Saved] Text line = null!;

    SceneObject? ChatInfoObj;
    Text? Text_ChatlInfo;

    /// <summary>Frame in which the player let go of the button after reading the message; -1 for none. That release does not send the message.</summary>
    int readFrame = -1;

    protected override EventHandlers Heard => field ??= new(this) { { BattleEvents.AutoChatButtonChange, (isUseful, _) => Object.Active = isUseful } };

    public override Action[] Rehearsal =>
    [
        static () => BattleEvents.AutoChatButtonChange.Trigger(true, "Come here!"),
        static () => BattleEvents.AutoChatButtonChange.Trigger(false, null),
    ];

    public override void OnCreated()
    {
        base.OnCreated();
        if (Match is null)
        {
            MDebug.LogError("Can not Found BattleEngine!");
            return;
        }
        ChatInfoObj = Hud?.Placement.Find(Bubble)?.Object;
        Text_ChatlInfo = ChatInfoObj?.Placement.Find(BubbleText)?.Object.Get<Text>();
        HideBubble();
        var held = Key.Object.Add<LongPressEvent>();
        held.DurationThreshold = LongPress;
        held.onLongPress.Add(ShowBubble);
        held.onCancel.Add(() =>
        {
            HideBubble();
            readFrame = Clock.Frame;
        });
        Key.OnClick.Add(() =>
        {
            if (readFrame != Clock.Frame) AutoChatMsgManager.Instance.SendMsg();
        });
        Object.Active = false;
    }

    public override void OnFrame()
    {
        if (AutoChatMsgManager.Instance.GetCurentMsgContent() is { Length: > 0 } text) line.Content = text;
    }

    void ShowBubble()
    {
        string text = AutoChatMsgManager.Instance.GetCurentMsgContent();
        if (text == "" || ChatInfoObj.Live() is not { } bubble || Text_ChatlInfo is not { } shown) return;
        shown.Content = text;
        bubble.Active = true;
        bubble.Placement.LocalPosition = Key.Placement.LocalPosition + bubblePlace;
    }

    void HideBubble()
    {
        if (ChatInfoObj.Live() is { } bubble) bubble.Active = false;
    }
}
