using System;
using System.Collections.Generic;
using System.Text;
using DravGame.Framework;

namespace DravGame;

// What a character does besides walking and casting: items, switches, revival of team-mates, pushes.
public partial class Character
{
    Item? pickingItem;
    VFixedPoint pickingLeftSecs, startPickTickTimeStamp;
    Character? revivingTeamPlayer;
    PlayerControllableArea? occupyingTrigger, controllingTrigger;

    public Item? PickingItem => pickingItem;
    public bool IsPickingItem => pickingItem is not null;

    /// <summary>Starts to pick up an item. The character can neither walk nor cast until the item is taken.</summary>
    public void StartPickItem(Item item)
    {
        pickingItem = item;
        Hold(Activity.PickingItem);
        item.StartHold(this);
        pickingLeftSecs = item.Info.CaptureTime;
        startPickTickTimeStamp = Engine.Dt * Engine.Ticks;
        BattleEvents.StartPickingItem.Trigger(item, this);
    }

    public void FinishPickItem(bool isAborted)
    {
        if (pickingItem is not { } item) return;
        SetFree(Activity.PickingItem);
        if (IsMainChar) BattleEvents.FinishPickingItem.Trigger(item, isAborted);
        pickingItem = null;
    }

    /// <summary>Keeps the character from walking and casting during an activity.</summary>
    public void Hold(Activity activity)
    {
        BuffStates[(int)CharacterStateType.Crippled].Hold(activity);
        BuffStates[(int)CharacterStateType.Disarm].Hold(activity);
    }

    /// <summary>Lets the character walk and cast again after an activity, unless something else still keeps it from that.</summary>
    public void SetFree(Activity activity)
    {
        BuffStates[(int)CharacterStateType.Crippled].Release(activity);
        BuffStates[(int)CharacterStateType.Disarm].Release(activity);
    }

    public float GetPickingPercent()
    {
        if (!IsPickingItem) return 0;
        float passed = (Engine.Dt * Engine.Ticks - startPickTickTimeStamp).ToFloat, total = pickingLeftSecs.ToFloat;
        return total > 0 ? Math.Min(1, passed / total) : 1;
    }

    public void PickItem(Item item) => Engine.MapScript?.GetLogicComponent<GameLogicItemSystem>()?.PickItem(PlayerIndex, item);

    public CharacterInventory? GetBag() =>
        Type == CharacterType.Player ? Engine.MapScript?.GetLogicComponent<GameLogicItemSystem>()?.GetInventory(PlayerIndex) : null;

    /// <summary>Returns how many shortcut slots hold an item of the type.</summary>
    public int GetTotalShortcutItemLevel(eItemType type)
    {
        int count = 0;
        for (int i = 0; i < CharacterInventory.NumShortcutSlots; i++)
        {
            if (GetBag()?.GetItem(i)?.Info.Type == type) count++;
        }
        return count;
    }

    public bool IsOccupyingTrigger => occupyingTrigger is not null;

    /// <summary>Makes the character start to operate a switch, or stop when it operates that switch already.</summary>
    public void StartOccupyTrigger(uint triggerAreaId)
    {
        if (Engine.Scene.GetAreaById(triggerAreaId) is not PlayerControllableArea area) return;
        if (occupyingTrigger == area) EndOccupyTrigger();
        else if (occupyingTrigger is null && area.OnStartOccupy(this)) occupyingTrigger = area;
    }

    public void EndOccupyTrigger()
    {
        // OnEndOccupy calls EndOccupyTrigger again. This does not go on for ever, since the switch ignores a character that no longer operates it.
        occupyingTrigger?.OnEndOccupy(this);
        occupyingTrigger = null;
    }

    /// <summary>
    /// Activates the switch that the character may activate now. The id must belong to a switch of the map, but does not choose which one is activated.
    /// </summary>
    public void ActiveTrigger(uint triggerAreaId)
    {
        if (Engine.Scene.GetAreaById(triggerAreaId) is PlayerControllableArea && controllingTrigger?.OnActiveTrigger(this) == true)
            ControllingTrigger = null;
    }

    /// <summary>The switch that the character may activate now; null for none.</summary>
    public PlayerControllableArea? ControllingTrigger
    {
        get => controllingTrigger;
        set
        {
            PlayerControllableArea? before = controllingTrigger;
            controllingTrigger = value;
            if (before is null == (value is null) || !(before ?? value)!.HasActiveButton || !IsMainChar) return;
            HudComp.CallSafely(static (hud, area) => hud.ShowTriggerButton(area), value);
        }
    }

    public Character? RevivingTeamPlayer => revivingTeamPlayer;
    public bool IsRevivingTeamPlayer => revivingTeamPlayer is not null;
    public float GetRevivingPercent() => DyingComp?.GetRevivingPercent() ?? 0;
    public float GetDyingPercent() => DyingComp?.GetDyingPercent() ?? 0;

    /// <summary>
    /// Returns the horizontal direction in which the character pushes a victim away from a place. Whoever stands on that very spot is pushed ahead.
    /// </summary>
    public VInt3 PushDirection(VInt3 place, Character victim)
    {
        VInt3 away = (victim.Position - place).NormalizeXZ();
        return away == VInt3.zero ? FaceDirection.NormalizeXZ() : away;
    }

    /// <summary>Pushes the character by an outside force, on top of its own speed.</summary>
    public void Push(VInt3 velocity, VFixedPoint time) => BattleUtilities.Push(this, velocity, time, true, true);

    /// <summary>Moves the character by a dash or leap of its own, after which it stands for a moment.</summary>
    public void PushSelf(VInt3 velocity, VFixedPoint time, VFixedPoint stoptime)
    {
        BattleUtilities.Immobilized(this, time + stoptime);
        BattleUtilities.Push(this, velocity, time, false, true);
    }

    /// <summary>Pushes the character instead of letting it walk. It may still turn and shoot.</summary>
    public void JetPush(VInt3 pushVelocity, VFixedPoint time)
    {
        TurnOnState(CharacterStateType.ForceStopWalk, time);
        TurnOnState(CharacterStateType.Push, time);
        if (GetBuffState<PushState>(CharacterStateType.Push) is { } push) push.PushVelocity = pushVelocity;
        Velocity = pushVelocity;
    }

    /// <summary>Returns the buffs of the talents that the player chose, one for each level that offers a choice; 0 where no choice was made yet.</summary>
    public List<int> GetTalents()
    {
        var chosen = new List<int>();
        if (Engine.MapScript?.GetLogicComponent<GameLogicInBattleTalents>()?.GetTalents(PlayerIndex) is not { } talents) return chosen;
        for (int level = 1; level < talents.Length; level++)
        {
            if (Engine.MapScript.GetExpTableItem(CharacterID, level) is { ChoiceBuff1: > 0, ChoiceBuff2: > 0 })
                chosen.Add(talents[level]?.SelectedBuffId ?? 0);
        }
        return chosen;
    }

    public int GetAttachedTalentCount() =>
        Engine.MapScript?.GetLogicComponent<GameLogicInBattleTalents>()?.GetAttachedTalentCount(PlayerIndex) ?? 0;

    /// <summary>True when the character is of the same camp as the hero whom this client plays or watches.</summary>
    public bool IsFocuesedCharCamp() => SameCamp(Engine.GetFocusedCharacter());

    public void PopupIOScore(int ioScore)
    {
        if (Engine.GetFocusedCharacter()?.PlayerIndex == PlayerIndex) Actor.CallSafely(static (actor, score) => actor.PopupIOScore(score), ioScore);
    }

    /// <summary>Appends one line about the character to a dump of the match.</summary>
    public void Dump(StringBuilder builder)
    {
        builder.Append("\t\t");
        builder.Log("id", CharacterID);
        builder.Log("exp", GetIOExp());
        builder.Log("camp", Camp);
        builder.Log("alive", Alive);
        builder.Log("hp", (int)CurrHP.ToInt);
        builder.Log("idx", CharacterIndex);
        builder.Log("pos", Position, false);
        if (PlayerIndex >= 0) builder.Log("player", PlayerIndex);
        if (CharacterName != "") builder.Log("name", CharacterName);
        builder.ConcatLine();
    }

    public override string ToString()
    {
        var text = new StringBuilder();
        Dump(text);
        return text.ToString();
    }

    void OnStartRevieTeamPlayer(Character helper, Character fallen)
    {
        if (helper == this) revivingTeamPlayer = fallen;
    }

    void OnFinishRevieTeamPlayer(Character? helper, Character fallen, bool success)
    {
        if (fallen == revivingTeamPlayer) revivingTeamPlayer = null;
    }

    void OnEquipRuneStone(int playerIndex, Item stone, CharacterInventory inventory, bool haveLevelsRisen, Item? replaced)
    {
        if (haveLevelsRisen && Engine.GetPlayerCharacter(playerIndex) == this && Actor.Live() is not null)
            EffectComp.CallSafely(static effects => effects.PlayIoLevelUp());
    }
}
