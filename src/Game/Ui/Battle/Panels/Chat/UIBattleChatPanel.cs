using System;
using System.Collections.Generic;
using System.Globalization;
using System.Linq;
using DravNet;
using Engine.Content;
using Engine.Input;
using Engine.Ui;

namespace DravGame;

/// <summary>
/// Chat among the player's side of a match, with preset phrases and typed lines. After each message there is a pause, which is longer for players who write
/// much in a short time.
/// </summary>
public sealed class UIBattleChatPanel : BattlePanel
{
    const string ItemTemplate = "Prefabs/UI/BattleChatItem.prefab", CenterRoot = "c_centerRoot";
    const int Channel = 3, NoChat = 10344;

    /// <summary>Lowest send time of a chat message, in seconds of game time. A lower value means that none was sent yet.</summary>
    const float Never = 0.1f;

    public Button btnChat = null!;

    /// <summary>Element that replaces the chat button during the pause after a message.</summary>
    public SceneObject btnDisable = null!;

    /// <summary>Cover of the chat button that shrinks during the pause after a message.</summary>
    [Saved] Image? imageCooldown;

    /// <summary>List of the preset phrases, with the field for typed lines below.</summary>
    public SceneObject chatList = null!;
    public Placement listRoot = null!;
    public InputField? inputCtrl;

    /// <summary>Seconds of the usual pause after a chat message.</summary>
    public float CD_Common = 10;
    /// <summary>Seconds of the pause after too many chat messages.</summary>
    public float CD_Limit = 30;
    /// <summary>Period in seconds in which a player's chat messages are counted. Too many of them lead to a longer pause.</summary>
    public float CD_More = 45;
    public int CD_ContinuousTimes = 3;

    readonly Queue<float> sendMsgQueue = new();
    [NotSaved] float CD, lastSendTime;
    bool CDing, hasChat;

    /// <summary>Frame in which Enter ended the typing of a message: the same press must not open the chat again.</summary>
    int endFrame = -1;

    public override Action[] Rehearsal => [OnShowChatPanel, OnCloseChatPanel, static () => SendMsg(QuickChatItem.MsgType.CommonMsg, "I go left")];

    bool isCDComplete => lastSendTime < Never || Clock.GameTime - lastSendTime > CD;

    /// <summary>Sends a chat message, even during the pause after an earlier one.</summary>
    public static void SendMsg(QuickChatItem.MsgType type, string content)
    {
        QuickChatItem item = QuickChatItem.Create();
        (item.Type, item.Content) = (type, content);
        if (item.SerializeToStr() is { } text) NetManager.Instance.SendChatInfo(Channel, text);
        item.GC();
    }

    public override void OnCreated()
    {
        base.OnCreated();
        CD = CD_Common;
        btnChat.Object.Active = btnDisable.Active = chatList.Active = false;
        if (Match is not { } match)
        {
            MDebug.LogError("Can not Found BattleEngine!");
            return;
        }
        bool teamSurvival = match.Mode == LevelMode.Survival && Hero?.IsExistTeam() == true;
        SceneObject? center = Placement.Find(CenterRoot)?.Object;
        if (center is not null && TableMapUIScriptable.Get()?.GetData(match.MapConfig.MapMode) is { } ui) center.Active = ui.IsChatButton || teamSurvival;
        if (match.Mode is not (LevelMode.Team or LevelMode.Rank) && !teamSurvival)
        {
            if (center is not null) center.Active = false;
            return;
        }
        hasChat = btnChat.Object.Active = true;
        btnChat.OnClick.Add(OnShowChatPanel);
        InitChatList(match.MapConfig);
        inputCtrl = inputCtrl.Live() ?? Object.Below<InputField>();
        // Only Enter sends the typed message. Clicking elsewhere or closing the panel does not.
        inputCtrl?.OnEnded.Add(_ =>
        {
            if (!Controls.WasPressed(Key.Enter)) return;
            endFrame = Clock.Frame;
            SendTyped();
        });
    }

    public override void OnFrame()
    {
        if (CDing && isCDComplete)
        {
            CDing = false;
            btnChat.Object.Active = true;
            btnDisable.Active = false;
            if (inputCtrl is not { IsSelected: true }) ShowList(false);
        }
        if (imageCooldown is not null) imageCooldown.FillAmount = GetCooldownPercent();
        // Enter also opens the chat during the pause after a message, because the letters that follow are not meant for the hero.
        if (!Controls.WasPressed(Key.Enter) || endFrame == Clock.Frame || BackKey.IsMenuOpen || DravUIManager.Instance.IsLoading) return;
        // Whoever types on would command the hero.
        if (!hasChat) NoticeManager.Instance?.AddNotice(eStringTypeEnum.UI, NoChat);
        if (!hasChat || inputCtrl is not { IsSelected: false } field) return;
        OnShowChatPanel();
        Pointers.Select(field.Object);
    }

    public void OnShowChatPanel() => ShowList(true);
    public void OnCloseChatPanel() => ShowList(false);

    /// <summary>Sends a preset phrase.</summary>
    public void SendMsg(int msgID)
    {
        if (msgID > 0 && isCDComplete) SendInfo(QuickChatItem.MsgType.QucikItem, msgID.ToString(CultureInfo.InvariantCulture));
    }

    /// <summary>Share of the pause after a chat message that is left, from 0 to 1.</summary>
    public float GetCooldownPercent() => isCDComplete ? 0 : Math.Clamp(1 - (Clock.GameTime - lastSendTime) / CD, 0, 1);

    /// <summary>Adds the preset phrases for the kind of map. If there are none, only the field for typed lines is left.</summary>
    void InitChatList(TableMap map)
    {
        if (Store.Load<SceneObject>(ItemTemplate) is not { } template) return;
        if (TableMapUIScriptable.Get()?.GetData(map.MapMode) is not { } ui)
        {
            MDebug.LogError("Invalid mapID : " + map.ID);
            return;
        }
        foreach (int id in ui.BattleChat.Where(static id => id != 0))
        {
            SceneObject item = SceneObject.Copy(template, listRoot);
            ((RectPlacement)item.Placement).AnchoredPosition = Vec2.Zero;
            item.Placement.LocalScale = Vec3.One;
            item.Get<UIBattleChatItem>()?.Init(id, this);
        }
    }

    /// <summary>Sends the typed chat message, if there is one. During the pause after a message the text stays in its field.</summary>
    void SendTyped()
    {
        if (!isCDComplete || inputCtrl is not { Content: not "" and var text } field) return;
        field.SetQuietly("");
        SendInfo(QuickChatItem.MsgType.CommonMsg, text);
    }

    /// <summary>Shows or hides the phrases. Only while they are shown does the chat lie above the open bag and the large map.</summary>
    void ShowList(bool isShown)
    {
        chatList.Active = isShown;
        Hud?.RaiseSettings(isShown ? Hud.Root_QuickChat : null);
    }

    void SendInfo(QuickChatItem.MsgType type, string content)
    {
        SendMsg(type, content);
        lastSendTime = Clock.GameTime;
        CDing = btnDisable.Active = true;
        btnChat.Object.Active = false;
        ShowList(false);
        CheckSnedLimit();
    }

    void CheckSnedLimit()
    {
        sendMsgQueue.Enqueue(lastSendTime);
        if (sendMsgQueue.Count >= CD_ContinuousTimes && lastSendTime - sendMsgQueue.Dequeue() <= CD_More) CD = CD_Limit;
    }
}

/// <summary>Button that sends a preset phrase to the player's side.</summary>
public sealed class UIBattleChatItem : SceneComponent
{
    public Button? btnItem;
    public Text? textContent;

    int msgID;
    UIBattleChatPanel? chatPanel;

    public void Init(int msgID, UIBattleChatPanel chatPanel)
    {
        (this.msgID, this.chatPanel) = (msgID, chatPanel);
        btnItem ??= Object.Below<Button>();
        textContent ??= btnItem?.Object.Below<Text>();
        btnItem?.OnClick.Add(OnClickItem);
        if (TableBattleChatroomScriptable.Get()?.GetData(msgID) is not { } row) MDebug.LogError("Invalid MsgID : " + msgID);
        else if (textContent is not null) textContent.Content = StringMgr.GetStrByID(eStringTypeEnum.Battlechat, row.BattlechatText);
    }

    void OnClickItem()
    {
        if (msgID > 0) chatPanel?.SendMsg(msgID);
        else MDebug.LogError("Error Msg ID : " + msgID);
    }
}
