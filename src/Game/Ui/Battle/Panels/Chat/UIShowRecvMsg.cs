using System;
using System.Globalization;
using DravNet;
using Engine.Sounds;
using Engine.Ui;

namespace DravGame;

/// <summary>Shows chat messages from the player's own side in a few lines. A new message replaces the oldest one. All disappear after a while.</summary>
public sealed class UIShowRecvMsg : SceneComponent
{
    const int Channel = 3;
    const string Slot = "MsgItem_";

    /// <summary>Parent of the lines that show chat messages.</summary>
    public RectPlacement msgRoot = null!;

    /// <summary>Seconds for which a player's call to gather is shown.</summary>
    public float msgLife = 4;
    /// <summary>Seconds for which the lines with chat messages stay after the last message.</summary>
    public float MsgLifeTime = 10;

    /// <summary>Types of chat messages that appear in the lines for messages from the player's own side.</summary>
    public QuickChatItem.MsgType[] showTyps = [];

    int MAX_MSG_COUNT = 4, curMsgCount;
    float closeTime;

    public override void OnCreated()
    {
        MAX_MSG_COUNT = msgRoot.Children.Count;
        HideLines();
        MessageManager.RegistMessage(MessageLocal.CHAT_MESSAGE, OnChat);
    }

    public override void OnDestroyed() => MessageManager.UnRegistMessage(MessageLocal.CHAT_MESSAGE, OnChat);

    public override void OnFrame()
    {
        if (Clock.GameTime <= closeTime || !msgRoot.Object.Active) return;
        msgRoot.Object.Active = false;
        HideLines();
    }

    void HideLines()
    {
        foreach (Placement slot in msgRoot.Children) slot.Object.Active = false;
    }

    void OnChat(Message message)
    {
        var said = message.GetParam<chat_message_toc>(0);
        if (said.channel != Channel) return;
        QuickChatItem item = QuickChatItem.Create();
        item.DeserializedByStr(said.message);
        if (showTyps.Contains(item.Type)) Show(SenderOf(said.player?.player_id ?? 0), item);
        item.GC();
    }

    static Character? SenderOf(long id)
    {
        if (BattleEngine.Current is not { } match) return null;
        for (int i = 0; i < match.MaxPlayerCount; i++)
            if (match.GetPlayerInfo(i) is { } player && player.PlayerID == id) return match.GetPlayerCharacter(player.PlayerIndex);
        return null;
    }

    void Show(Character? sender, QuickChatItem item)
    {
        if (sender is null)
        {
            MDebug.LogError($"Error=> Sender : {sender}, MsgID : {item}");
            return;
        }
        if (BattleEngine.Current is not { } match)
        {
            MDebug.LogError("BattleEngin is NUll ");
            return;
        }
        if (sender.Camp != match.GetFocusedCharacter()?.Camp || TextOf(item) is not { } text) return;
        closeTime = Clock.GameTime + MsgLifeTime;
        msgRoot.Object.Active = true;
        if (SentenceOf(item) is { SoundRoute: not "" and var sound }) SoundPlayer.Once(sound);
        if (MAX_MSG_COUNT > 0) Fill(curMsgCount++ % MAX_MSG_COUNT, sender, item, text);
        BattleEvents.RecvFriendQuickMsg.Trigger(item, sender);
    }

    void Fill(int place, Character sender, QuickChatItem item, string text)
    {
        if (msgRoot.Find(Slot + place)?.Object.Get<QuickMsgCtrl>() is not { } slot)
        {
            MDebug.LogError("Can not Found MsgItem : " + place);
            return;
        }
        slot.Close();
        slot.Init(sender, item.Type, text, msgLife);
    }

    /// <summary>Table row of a preset phrase; null for a typed message.</summary>
    static TableBattleChatroom? SentenceOf(QuickChatItem item) =>
        item.Type != QuickChatItem.MsgType.CommonMsg && int.TryParse(item.Content, NumberStyles.Integer, CultureInfo.InvariantCulture, out int id)
            ? TableBattleChatroomScriptable.Get()?.GetData(id) : null;

    /// <summary>Text of a chat message; null for an unknown phrase.</summary>
    static string? TextOf(QuickChatItem item) => item.Type == QuickChatItem.MsgType.CommonMsg ? item.Content
        : SentenceOf(item) is { } row ? StringMgr.GetStrByID(eStringTypeEnum.Battlechat, row.BattlechatText) : null;
}
