using System;

namespace DravGame;

/// <summary>Attack unit of monsters that shoot with their main weapon and never miss.</summary>
public sealed class AIAttackUnitMiddleMonster : AIAttackUnit
{
    public AIAttackUnitMiddleMonster(AIAgent owner, Character puppet) : base(owner, puppet) => AttackErrorRange = VFixedPoint.Zero;

    public override void Init()
    {
        base.Init();
        if (MainSkill is null) MDebug.LogError($"Character[{Puppet.CharacterID}] Must have main skill!!");
        AddMainSkill();
    }
}

/// <summary>
/// Attack unit of survival heroes. They attack nobody before they have left the starting hall, and chase nobody who is hidden, or down and cannot be hurt.
/// </summary>
public sealed class AIAttackUnitSurvivalHero(AIAgent owner, Character puppet) : AIAttackUnit(owner, puppet)
{
    /// <summary>Character IDs that computer heroes never attack. The present tables have no such characters.</summary>
    static readonly int[] IgnoreList = [10053, 10054, 10055, 10056];

    public override bool IsDareToOffence(Character? target) => target?.CanBeAimmedBy(Puppet) == true && !IgnoreList.Contains(target.CharacterID)
        && Owner is not AISurvivalAgent { HaveTransfer: false } && base.IsDareToOffence(target);
}

public sealed class AIAttackUnitTutorialIo1(AIAgent owner, Character puppet) : AIAttackUnit(owner, puppet)
{
    public override void Init()
    {
        base.Init();
        AttackErrorRange = VFixedPoint.Zero;
    }

    public override bool IsDareToOffence(Character? target) => target is { IsMainChar: false, Type: CharacterType.Player } && base.IsDareToOffence(target);
}

/// <summary>Attack unit of tutorial opponents who attack only the learning player, however strong.</summary>
public abstract class AIAttackUnitOfLesson(AIAgent owner, Character puppet) : AIAttackUnit(owner, puppet)
{
    public override bool IsDareToOffence(Character? target) => target is { IsMainChar: true };
}

public sealed class AIAttackUnitTutorialIo2(AIAgent owner, Character puppet) : AIAttackUnitOfLesson(owner, puppet)
{
    public override void Init()
    {
        base.Init();
        AttackErrorRange = VFixedPoint.Zero;
    }
}

public sealed class AIAttackUnitTutorialTeam1(AIAgent owner, Character puppet) : AIAttackUnitOfLesson(owner, puppet)
{
    public override void Init()
    {
        base.Init();
        AttackErrorRange = VFixedPoint.Create(5);
    }
}

/// <summary>Attack unit of the opponents in a player's first match, who find the player at any distance.</summary>
public sealed class AIAttackUnitTutorialNewbie1(AIAgent owner, Character puppet) : AIAttackUnitOfLesson(owner, puppet)
{
    const int Marksman = 10076;

    public override void Init()
    {
        base.Init();
        AddMainSkill();
        if (Puppet.CharacterID == Marksman) AttackErrorRange = VFixedPoint.Zero;
    }

    public override bool IsNearBy(Character? target, VFixedPoint value) => true;
}

/// <summary>Attack unit of heroes in team matches. Spares enemies who stand exactly at the position of their own camp.</summary>
public sealed class AIAttackUnitTeamHero(AIAgent owner, Character puppet) : AIAttackUnit(owner, puppet)
{
    /// <summary>Squared distance, in units of the world, up to which an enemy counts as standing at its camp's position: hardly more than 0.</summary>
    static readonly VFixedPoint MaxCampDistSqr = VFixedPoint.FromBinary(225);

    public override bool IsDareToOffence(Character? target) => !IsAtHome(target) && base.IsDareToOffence(target);

    static bool IsAtHome(Character? target) => target is not null && MapDataHolder.Instance.Live()?.GetCampConfig(target.Camp) is { } camp
        && target.Position.XZSqrDistance(camp.GetCampPosition()) <= MaxCampDistSqr;
}
