namespace DravGame;

// Sends the suggested chat message when the player presses its button.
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
