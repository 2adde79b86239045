using System.Collections.Generic;

namespace DravGame;

/// <summary>
/// Offers the player of a survival team one chat message that fits the situation. This changes nothing in the match, and each client
/// has its own.
/// </summary>
public sealed class AutoChatMsgManager : GameLogicBase
{
    static AutoChatMsgManager? instance;

    /// <summary>The chat messages in the order of their table.</summary>
    readonly List<AutoChatMsgBaseItem> AutoChatItemList = [];

    bool Inited, preFrameAutoChatState;

    /// <summary>The only instance of this class. Each match loads the chat messages anew.</summary>
    public static AutoChatMsgManager Instance => instance ??= new AutoChatMsgManager();

    public override void OnInit(BattleEngine engine)
    {
        base.OnInit(engine);
        Clear();
        foreach (TableSurvivalConvenientSpeak row in TableSurvivalConvenientSpeakScriptable.Get()?.GetAllData().Values
            ?? (IEnumerable<TableSurvivalConvenientSpeak>)[])
        {
            var item = new AutoChatMsgBaseItem();
            item.Init(row);
            AutoChatItemList.Add(item);
        }
        Inited = true;
    }

    public override void OnUpdate(VFixedPoint dt)
    {
        if (!Inited || AutoChatItemList.Count == 0 || Engine.GetFocusedCharacter() is not { } hero || !hero.IsExistTeam()) return;
        foreach (AutoChatMsgBaseItem item in AutoChatItemList) item.update(dt);
        bool isUseful = IsQuickMsgUseful();
        if (isUseful != preFrameAutoChatState) BattleEvents.AutoChatButtonChange.Trigger(isUseful, GetCurentMsgContent());
        preFrameAutoChatState = isUseful;
    }

    /// <summary>Withdraws the offered chat message. Also called when the player's own match is over before that of the others.</summary>
    public override void OnDestroy()
    {
        Clear();
        BattleEvents.AutoChatButtonChange.Trigger(false, null);
        base.OnDestroy();
    }

    public bool IsQuickMsgUseful() => Choose() is not null;
    public string GetCurentMsgContent() => Choose()?.GetCharString() ?? "";
    public void SendMsg() => Choose()?.SendMsg();

    void Clear()
    {
        foreach (AutoChatMsgBaseItem item in AutoChatItemList) item.Clear();
        AutoChatItemList.Clear();
        preFrameAutoChatState = false;
    }

    /// <summary>Returns the most important chat message that fits the situation; null for none. Of equal ones the first in the table counts.</summary>
    AutoChatMsgBaseItem? Choose()
    {
        AutoChatMsgBaseItem? best = null;
        int priority = -1;
        foreach (AutoChatMsgBaseItem item in AutoChatItemList)
            if (item.Priority > priority && item.IsCurrentItemUseful()) (best, priority) = (item, item.Priority);
        return best;
    }
}
