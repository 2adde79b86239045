using System.Collections.Generic;
using DravGame.Skill;

namespace DravGame.CharacterScript;

/// <summary>
/// Whoever destroys it has a moment to get away: then it bursts, and its last skill strikes everybody around as if he had
/// cast it.
/// </summary>
public sealed class Barrel : Character
{
    static readonly VFixedPoint _delayDieMaxTime = VFixedPoint.Create(1.5f), usualRange = VFixedPoint.Create(5);

    bool _isDelayDie;
    VFixedPoint _delayDieTime;
    Character? _killer;
    Damage? _dieDamage;

    /// <summary>Lights the fuse, or a new one.</summary>
    public override void Die(Character? killer, Damage? damage, DieType dieType)
    {
        killer?.AddSummon(this);
        (_isDelayDie, _delayDieTime, _killer, _dieDamage) = (true, _delayDieMaxTime, killer, damage);
        (Actor.Live() as BarrelActor)?.StartBomb(BlastRange().ToFloat);
    }

    public override void UpdateMainBodyNew(VFixedPoint dt, List<PlayerOper>? operList)
    {
        if (!Alive) return;
        if (_isDelayDie)
        {
            _delayDieTime -= dt;
            if (_delayDieTime <= VFixedPoint.Zero) Burst();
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
        _isDelayDie = false;
        base.Die(_killer, _dieDamage, DieType.normal);
        _killer?.RemoveSummon(this);
    }

    /// <summary>As players see it: that of the first buff that its last skill brings.</summary>
    VFixedPoint BlastRange()
    {
        SkillCondition? skill = Info.UI is { } ui ? GetSkillByID(ui.DeadSkillID) : null;
        return skill?.Info.BuffIDs is [int first, ..] && BuffMgr.GetBuffInfo(first) is { } buff ? buff.BuffAffectArea : usualRange;
    }
}
