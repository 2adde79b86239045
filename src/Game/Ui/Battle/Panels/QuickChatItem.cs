namespace DravGame;

/// <summary>Something that a player says in a match.</summary>
public sealed partial class QuickChatItem
{
    public enum MsgType { None, QucikItem, CommonMsg, CenterMsg }

    public MsgType Type;

    /// <summary>What was typed, or the number of a ready sentence.</summary>
    public string Content = "";
}
