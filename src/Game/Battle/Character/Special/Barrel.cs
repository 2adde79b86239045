using System.Collections.Generic;

namespace DravGame.CharacterScript;

/// <summary>
/// Whoever destroys it has a moment to get away: then it bursts, and its last skill strikes everybody around as if he had
/// cast it.
/// </summary>
public sealed class Barrel : Character
{
    static readonly VFixedPoint _delayDieMaxTime = VFixedPoint.Create(1.5f);

    bool _isDelayDie;
    VFixedPoint _delayDieTime;
    Character? _killer;
    Damage? _dieDamage;

    /// <summary>Lights the fuse, or a new one.</summary>
    public override void Die(Character? killer, Damage? damage, DieType dieType)
    {
        killer?.AddSummon(this);
        (_isDelayDie, _delayDieTime, _killer, _dieDamage) = (true, _delayDieMaxTime, killer, damage);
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
}
