using System;
using System.Collections.Generic;

namespace DravGame;

/// <summary>Tells which character has killed which, in a few lines that stay for some seconds each. Further messages wait until a line is free.</summary>
public sealed class UICharDieNotice : BattlePanel
{
    /// <summary>Kinds of lines about a kill. Those with "Cheat" are about phantoms: simulated players, of whom only the names exist.</summary>
    public enum MsgType { KillerAndVictim, OnlyVictim, Cheat_KillerAndVictim, Cheat_OnlyVictim }

    public readonly record struct MsgData(MsgType type, Character? killer, Character? victim, float duration, string? cheatKillerName = null,
        string? cheatVictimName = null);

    /// <summary>Parent of the lines about kills. The template has the first line, the others are copies of it.</summary>
    public Placement ItemRoot = null!;

    public int MaxExistItemCount = 2;

    /// <summary>Seconds between two checks whether a line is free for the next message about a kill.</summary>
    public float DetectedInterval = 5;
    /// <summary>Seconds for which a line about a kill stays.</summary>
    public float MsgExistTime = 4;

    readonly Queue<MsgData> msgQueue = new();
    float nextDetectedTime;

    protected override EventHandlers Heard => field ??= new(this)
    {
        { BattleEvents.CharacterDie, (dead, killer, _, _) => OnCharacterDie(dead, killer) },
        { BattleEvents.InBattleSurvivalCheatChange, (_, victim, killer) => OnCheatDie(victim, killer) },
    };

    public override Action[] Rehearsal =>
    [
        static () => BattleEvents.InBattleSurvivalCheatChange.Trigger(9, "Noor", "Hector"),
        static () => BattleEvents.InBattleSurvivalCheatChange.Trigger(8, "Tilda", null),
        static () => BattleEvents.CharacterDie.Trigger(Hero!, Enemy, null, null),
    ];

    public override void OnCreated()
    {
        base.OnCreated();
        SceneObject first = ItemRoot.Children[0].Object;
        first.Name = "Item_0";
        for (int i = 1; i < MaxExistItemCount; i++) SceneObject.Copy(first, ItemRoot).Name = "Item_" + i;
        foreach (var line in ItemRoot.Children) line.Object.Active = false;
    }

    public override void OnFrame()
    {
        if (msgQueue.Count == 0 || Clock.GameTime < nextDetectedTime) return;
        nextDetectedTime = Clock.GameTime + DetectedInterval;
        if (TryShow(msgQueue.Peek())) msgQueue.Dequeue();
    }

    void OnCharacterDie(Character dead, Character? killer)
    {
        if (dead.Type != CharacterType.Player) return;
        var type = killer is { Type: CharacterType.Player } ? MsgType.KillerAndVictim : MsgType.OnlyVictim;
        Show(new MsgData(type, killer, dead, MsgExistTime));
    }

    void OnCheatDie(string? victim, string? killer)
    {
        if (string.IsNullOrEmpty(victim)) return;
        var type = string.IsNullOrEmpty(killer) ? MsgType.Cheat_OnlyVictim : MsgType.Cheat_KillerAndVictim;
        Show(new MsgData(type, null, null, MsgExistTime, killer, victim));
    }

    void Show(in MsgData line)
    {
        if (!TryShow(line)) msgQueue.Enqueue(line);
    }

    bool TryShow(in MsgData line)
    {
        foreach (var item in ItemRoot.Children)
        {
            if (item.Object.Active || item.Object.Get<UICharDieItem>() is not { } free) continue;
            free.Show(line);
            return true;
        }
        return false;
    }
}
