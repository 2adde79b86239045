using System;

namespace DravGame;

/// <summary>Shoots with its main weapon and never misses.</summary>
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

/// <summary>Fights nobody before it has left the hall of the start.</summary>
public sealed class AIAttackUnitSurvivalHero(AIAgent owner, Character puppet) : AIAttackUnit(owner, puppet)
{
    /// <summary>Devices that are no opponents.</summary>
    static readonly int[] IgnoreList = [10053, 10054, 10055, 10056];

    public override bool IsDareToOffence(Character? target) =>
        !(target is not null && Array.IndexOf(IgnoreList, target.CharacterID) >= 0) && Owner is not AISurvivalAgent { HaveTransfer: false } && base.IsDareToOffence(target);
}
