using System;
using System.Collections.Generic;

namespace DravGame;

// Lesson steps that only wait.

/// <summary>Lesson step that waits until an object of the scene is active, or until it is inactive.</summary>
public sealed class WaitingForActiveState : ConditionActionNode
{
    public SceneObject? TargetObject;
    public bool targetState;

    public override bool Tick(VFixedPoint dt) => TargetObject.Live() is { } thing && thing.ActiveInScene == targetState;
}

/// <summary>Lesson step that waits until a character has a buff.</summary>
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

/// <summary>Lesson step that waits until a camp's progress at the capture point has reached a percentage.</summary>
public abstract class WaitingForPoint : ConditionActionNode
{
    public enum CampOfPoint { Camp1, Camp2 }

    public CampOfPoint curCamp;

    /// <summary>Progress at the capture point that the camp needs, in percent.</summary>
    public int progress = 50;

    public override bool Tick(VFixedPoint dt) => BattleEngine.Current?.MapScript is OccupyMode mode && MathF.Round(ShareOf(mode).ToFloat * 100) >= progress;

    protected abstract VFixedPoint ShareOf(OccupyMode mode);
}

/// <summary>Lesson step that waits until a camp's control of the captured point has reached a percentage.</summary>
public sealed class WaitingForControlProgress : WaitingForPoint
{
    protected override VFixedPoint ShareOf(OccupyMode mode) => curCamp == CampOfPoint.Camp1 ? mode.ControlProcess1 : mode.ControlProcess2;
}

/// <summary>Lesson step that waits until a camp has captured a percentage of the capture point.</summary>
public sealed class WaitingForOccupyProgress : WaitingForPoint
{
    protected override VFixedPoint ShareOf(OccupyMode mode) => curCamp == CampOfPoint.Camp1 ? mode.OccupyProcess1 : mode.OccupyProcess2;
}

/// <summary>Lesson step that waits until all monsters of some generators are dead.</summary>
public sealed class MonsterKillActionNode : ConditionActionNode
{
    public List<MonsterGenerator?> MonsterGeneratorRoots = [];

    /// <summary>Seconds to wait before the first check, so that the monsters can appear.</summary>
    public float DelayCheck = 1.5f;

    public override bool Tick(VFixedPoint dt) =>
        !IsWaiting(ref DelayCheck, dt) && !MonsterGeneratorRoots.Exists(static from => from.Live() is { MonsterCount: > 0 });
}

/// <summary>Lesson step that waits until a hero who has a certain buff is hit. An id of 0 stands for any hero or any buff.</summary>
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

/// <summary>Lesson step that waits until a skill of the player has run out of ammunition.</summary>
public sealed class WaitingForSkillReload : EventMonitorActionNode
{
    public int skillId;

    protected override EventHandlers Awaited => field ??= new(this)
    {
        { BattleEvents.MainPlayerSkillAmmoChange, skill => OnTrigger(skill.SkillID == skillId && !(skill.Ammo?.CurAmmo > VFixedPoint.Zero)) },
    };
}

/// <summary>Lesson step that waits until any character uses a certain skill.</summary>
public sealed class SkillMonitorActionNode : EventMonitorActionNode
{
    public int SkillID;

    protected override EventHandlers Awaited =>
        field ??= new(this) { { BattleEvents.CharacterCastPositiveSkill, skill => OnTrigger(skill.SkillID == SkillID) } };
}

/// <summary>Lesson step that waits until the player has picked a talent.</summary>
public sealed class BuffSelectActionNode : EventMonitorActionNode
{
    protected override EventHandlers Awaited => field ??= new(this) { { BattleEvents.BuffSelect, (_, _) => OnTrigger(true) } };
}
