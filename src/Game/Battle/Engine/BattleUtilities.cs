using DravGame.Skill;

namespace DravGame;

/// <summary>Actions and look-ups that skills, items and computer players share.</summary>
public static partial class BattleUtilities
{
    public static VFixedPoint GetProjectileGravity(Projectile projectile) => Projectile.DefaultGravity * projectile.Info.GravityScale;

    /// <summary>Returns the gravity for projectiles of a skill, so that the aim shows the arc that they will fly.</summary>
    public static VFixedPoint GetProjectileGravity(SkillCondition condition) =>
        Projectile.DefaultGravity * condition.Info[SkillPropertyType.GravityScale];

    /// <param name="isAdditive">True to add the push to the target's velocity, false to replace that velocity.</param>
    /// <param name="isImmobilized">True when the target can neither walk nor turn during the push.</param>
    public static void Push(Character? target, VInt3 velocity, VFixedPoint time, bool isAdditive, bool isImmobilized)
    {
        if (target is null)
        {
            MDebug.LogError("push : argument [target] is null.");
            return;
        }
        if (isImmobilized) Immobilized(target, time);
        else target.TurnOnState(CharacterStateType.MoonWalking, time);
        target.TurnOnState(CharacterStateType.Push, time);
        if (target.GetBuffState<PushState>(CharacterStateType.Push) is { } push) push.PushVelocity = velocity;
        target.Velocity = isAdditive ? target.Velocity + velocity : velocity;
    }

    public static void Immobilized(Character? target, VFixedPoint time)
    {
        if (target is null)
        {
            MDebug.LogError("immobilized : argument [target] is null.");
            return;
        }
        target.TurnOnState(CharacterStateType.CannotRotate, time);
        target.TurnOnState(CharacterStateType.Crippled, time);
        target.TurnOnState(CharacterStateType.ForceStopWalk, time);
    }

    public static bool StartPickupItem(BattleEngine? engine, int playerIndex, Item? item)
    {
        if (item is not { HoldStatus: Item.ItemHoldStatus.Free }) return false;
        if (engine?.GetPlayerCharacter(playerIndex) is not { IsPickingItem: false } character) return false;
        character.SkillComp?.StopAllSkills();
        character.StartPickItem(item);
        return true;
    }

    /// <summary>Starts the revival of a dying team-mate. False when the help comes too late, or when the helper already revives another player.</summary>
    public static bool StartHelpingUp(BattleEngine engine, int playerIndex, int fallenIndex)
    {
        if (engine.GetPlayerCharacter(playerIndex) is not { Alive: true, IsDying: false, IsRevivingTeamPlayer: false } helper) return false;
        if (engine.GetPlayerCharacter(fallenIndex) is not { DyingComp.AwaitsHelp: true } fallen || !fallen.SameCamp(helper)) return false;
        helper.SkillComp?.StopAllSkills();
        BattleEvents.StartRevieTeamPlayer.Trigger(helper, fallen);
        return true;
    }

    public static bool CancelPickupItem(BattleEngine? engine, int playerIndex)
    {
        if (engine?.GetPlayerCharacter(playerIndex) is not { IsPickingItem: true } character) return false;
        character.FinishPickItem(true);
        return true;
    }

    /// <summary>Uses an item of a player. The event UseItem is raised even when the item could not be used.</summary>
    public static bool UseItem(BattleEngine engine, int playerIndex, int itemSlot)
    {
        if (engine.MapScript?.GetLogicComponent<GameLogicItemSystem>() is not { } items) return false;
        bool isUsed = items.UseItem(playerIndex, itemSlot);
        BattleEvents.UseItem.Trigger(playerIndex);
        return isUsed;
    }

    public static int GetAlivePlayerCount(BattleEngine? engine, int camp)
    {
        if (engine is null)
        {
            MDebug.LogError("GetAlivePlayerCount: argument [engine] is null.");
            return 0;
        }
        int alive = 0;
        for (int i = 0; i < engine.MaxPlayerCount; i++)
        {
            if (engine.GetPlayerInfo(i)?.Camp == camp && engine.GetPlayerCharacter(i) is { Alive: true }) alive++;
        }
        return alive;
    }

    /// <summary>True for a talent stone whose level the player has already unlocked.</summary>
    public static bool IsOwnedTalentStone(BattleEngine? engine, int playerIndex, Item? item)
    {
        if (engine is null)
        {
            MDebug.LogError("IsOwnedTalentStone: argument [engine] is null.");
            return false;
        }
        if (item is null)
        {
            MDebug.LogError("IsOwnedTalentStone: argument [item] is null.");
            return false;
        }
        return item.Info is { Type: eItemType.TalentStone, SubType: > 0 and int level }
            && engine.MapScript?.GetLogicComponent<GameLogicInBattleTalents>()?.IsUnlocked(playerIndex, level) == true;
    }

    /// <summary>Returns the path of an effect cue in its variant for a skin.</summary>
    public static string GetSkinRelatedFxPath(int id, int skinId)
    {
        if (TableCMTControlScriptable.Get()?.GetData(id) is not { } cue) return "";
        if (skinId == 0) return cue.CMT;
        if (skinId == cue.SkinID1) return cue.CMT1;
        if (skinId == cue.SkinID2) return cue.CMT2;
        return skinId == cue.SkinID3 ? cue.CMT3 : cue.CMT;
    }
}
