using System;
using System.Collections.Generic;

namespace DravGame;

// Steps that only wait.

/// <summary>Waits for a thing of the scene to come or to go.</summary>
public sealed class WaitingForActiveState : ConditionActionNode
{
    public SceneObject? TargetObject;
    public bool targetState;

    public override bool Tick(VFixedPoint dt) => TargetObject.Live() is { } thing && thing.ActiveInScene == targetState;
}

/// <summary>Waits for a hero to carry a buff.</summary>
public sealed class WaitingForBuffAttached : ConditionActionNode
{
    public int characterId, buffId;

    public override bool Tick(VFixedPoint dt)
    {
        if (BattleEngine.Current is not { } engine) return false;
        foreach (Character character in engine.GetCharacters(CharacterType.All))
            if (character.CharacterID == characterId && engine.BuffMgr.IsCharacterHasBuff(character, buffId)) return true;
        return false;
    }
}

public sealed class WaitingForLevel : ConditionActionNode
{
    public int level;

    public override bool Tick(VFixedPoint dt) => Learner?.Level >= level;
}

/// <summary>Waits for a camp to have so much of the point.</summary>
public abstract class WaitingForPoint : ConditionActionNode
{
    public enum CampOfPoint { Camp1, Camp2 }

    public CampOfPoint curCamp;

    /// <summary>Percent.</summary>
    public int progress = 50;

    public override bool Tick(VFixedPoint dt) => BattleEngine.Current?.MapScript is OccupyMode mode && MathF.Round(ShareOf(mode).ToFloat * 100) >= progress;

    protected abstract VFixedPoint ShareOf(OccupyMode mode);
}

/// <summary>Waits for a camp to control so much of the point.</summary>
public sealed class WaitingForControlProgress : WaitingForPoint
{
    protected override VFixedPoint ShareOf(OccupyMode mode) => curCamp == CampOfPoint.Camp1 ? mode.ControlProcess1 : mode.ControlProcess2;
}

/// <summary>Waits for a camp to have taken so much of the point.</summary>
public sealed class WaitingForOccupyProgress : WaitingForPoint
{
    protected override VFixedPoint ShareOf(OccupyMode mode) => curCamp == CampOfPoint.Camp1 ? mode.OccupyProcess1 : mode.OccupyProcess2;
}

/// <summary>Waits for all monsters of some generators to fall.</summary>
public sealed class MonsterKillActionNode : ConditionActionNode
{
    public List<MonsterGenerator?> MonsterGeneratorRoots = [];

    /// <summary>Seconds that they have to appear.</summary>
    public float DelayCheck = 1.5f;

    public override bool Tick(VFixedPoint dt) =>
        !IsWaiting(ref DelayCheck, dt) && !MonsterGeneratorRoots.Exists(static from => from.Live() is { MonsterCount: > 0 });
}

/// <summary>Waits for a hit on a hero who carries a buff. 0 is any hero, any buff.</summary>
public sealed class WaitingForDamagedWithBuff : EventMonitorActionNode
{
    public int characterId, buffId;

    protected override EventHandlers Awaited => field ??= new(this) { { BattleEvents.CharacterTakeDamage, (victim, _) => OnTrigger(IsIt(victim)) } };

    bool IsIt(Character? victim) => victim is not null && (characterId == 0 || victim.CharacterID == characterId)
        && (buffId == 0 || victim.Engine.BuffMgr.IsCharacterHasBuff(victim, buffId));
}

public sealed class WaitingForItemPicked : EventMonitorActionNode
{
    protected override EventHandlers Awaited => field ??= new(this) { { BattleEvents.FinishPickingItem, (_, isAborted) => OnTrigger(!isAborted) } };
}

/// <summary>Waits for a weapon of the player to be empty.</summary>
public sealed class WaitingForSkillReload : EventMonitorActionNode
{
    public int skillId;

    protected override EventHandlers Awaited => field ??= new(this)
    {
        { BattleEvents.MainPlayerSkillAmmoChange, skill => OnTrigger(skill.SkillID == skillId && !(skill.Ammo?.CurAmmo > VFixedPoint.Zero)) },
    };
}

/// <summary>Waits for a skill to be used, whoever does it.</summary>
public sealed class SkillMonitorActionNode : EventMonitorActionNode
{
    public int SkillID;

    protected override EventHandlers Awaited =>
        field ??= new(this) { { BattleEvents.CharacterCastPositiveSkill, skill => OnTrigger(skill.SkillID == SkillID) } };
}

/// <summary>Waits for the choice of a talent.</summary>
public sealed class BuffSelectActionNode : EventMonitorActionNode
{
    protected override EventHandlers Awaited => field ??= new(this) { { BattleEvents.BuffSelect, (_, _) => OnTrigger(true) } };
}
