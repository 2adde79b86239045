using System.Collections.Generic;
using DravGame.Skill;

namespace DravGame.CharacterScript;

/// <summary>
/// Whoever destroys it has a moment to get away: then it bursts, and its last skill strikes everybody around as if he had
/// cast it.
/// </summary>
public sealed class Barrel : Character
{
    static readonly VFixedPoint delayDieMaxTime = VFixedPoint.Create(1.5f), usualRange = VFixedPoint.Create(5);

    bool isDelayDie;
    VFixedPoint delayDieTime;
    Character? killer;
    Damage? dieDamage;

    /// <summary>Lights the fuse, or a new one.</summary>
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

    /// <summary>Nobody has hit it yet.</summary>
    public override bool IsHideUI() => CurrHP == MaxHP || CurrHP <= VFixedPoint.Zero;

    void Burst()
    {
        isDelayDie = false;
        base.Die(killer, dieDamage, DieType.normal);
        killer?.RemoveSummon(this);
    }

    /// <summary>The range that players see: that of the first buff that its last skill brings.</summary>
    VFixedPoint BlastRange()
    {
        SkillCondition? skill = Info.UI is { } ui ? GetSkillByID(ui.DeadSkillID) : null;
        return skill?.Info.BuffIDs is [int first, ..] && BuffMgr.GetBuffInfo(first) is { } buff ? buff.BuffAffectArea : usualRange;
    }
}
