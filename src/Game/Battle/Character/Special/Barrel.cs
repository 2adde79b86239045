using System.Collections.Generic;
using DravGame.Skill;

namespace DravGame.CharacterScript;

/// <summary>
/// An explosive barrel. It bursts a moment after it was destroyed, and its last skill strikes all around it as if the killer had
/// cast that skill.
/// </summary>
public sealed class Barrel : Character
{
    static readonly VFixedPoint delayDieMaxTime = VFixedPoint.Create(1.5f), usualRange = VFixedPoint.Create(5);

    bool isDelayDie;
    VFixedPoint delayDieTime;
    Character? killer;
    Damage? dieDamage;

    /// <summary>Starts the delay until the barrel bursts. A further call starts the delay again.</summary>
    public override void Die(Character? killer, Damage? damage, DieType dieType)
    {
        killer?.AddSummon(this);
        (isDelayDie, delayDieTime, this.killer, dieDamage) = (true, delayDieMaxTime, killer, damage);
        AnimComp.CallSafely(static (model, range) => model.StartBomb(range), BlastRange());
    }

    public override void UpdateMainBodyNew(VFixedPoint dt, List<PlayerOper>? operList)
    {
        if (!Alive) return;
        if (isDelayDie)
        {
            delayDieTime -= dt;
            if (delayDieTime <= VFixedPoint.Zero) Burst();
        }
        if (PhysicsEntity is not { } body) return;
        body.SetPosition(Position);
        body.UpdateCollisionState();
    }

    public override void SetFaceDirection(VInt3 dir) => TurnActor(dir);

    /// <summary>Hides the barrel's health bar until the barrel is damaged.</summary>
    public override bool IsHideUI() => CurrHP == MaxHP || CurrHP <= VFixedPoint.Zero;

    void Burst()
    {
        isDelayDie = false;
        base.Die(killer, dieDamage, DieType.normal);
        killer?.RemoveSummon(this);
    }

    /// <summary>
    /// Returns the radius, in units, in which the explosion is drawn: that of the first buff of the skill that the barrel casts at its death.
    /// </summary>
    VFixedPoint BlastRange()
    {
        SkillCondition? skill = Info.UI is { } ui ? GetSkillByID(ui.DeadSkillID) : null;
        return skill?.Info.BuffIDs is [int first, ..] && BuffMgr.GetBuffInfo(first) is { } buff ? buff.BuffAffectArea : usualRange;
    }
}
