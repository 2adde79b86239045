namespace DravGame;

// Sends the message when the player presses the button.
public sealed partial class AutoChatMsgBaseItem
{
    public void SendMsg()
    {
        if (!IsSo || !IsReady) return;
        string text = GetCharString();
        MainCD = VFixedPoint.Zero;
        if (text != "") UIBattleChatPanel.SendMsg(QuickChatItem.MsgType.CommonMsg, text);
    }
}
