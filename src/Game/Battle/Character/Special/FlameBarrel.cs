using System.Collections.Generic;

namespace DravGame.CharacterScript;

/// <summary>Burns out by itself soon, and a moment after it was destroyed.</summary>
public sealed class FlameBarrel : Summon
{
    static readonly VFixedPoint fuseTime = VFixedPoint.Create(1.5f), shownTime = VFixedPoint.Create(4);

    /// <summary>Seconds for which a hit still shows its health.</summary>
    VFixedPoint _takeDamgeCD;

    VFixedPoint _delayDieTime = fuseTime, _autoDie = VFixedPoint.Create(3);
    bool _isDelayDie;
    Character? _killer;
    Damage? _dieDamage;

    public override void TakeDamage(Damage damage)
    {
        _takeDamgeCD = shownTime;
        base.TakeDamage(damage);
    }

    /// <summary>Lights the fuse, or a new one.</summary>
    public override void Die(Character? killer, Damage? damage, DieType dieType)
    {
        (_isDelayDie, _delayDieTime, _killer, _dieDamage) = (true, fuseTime, killer, damage);
        (AnimComp.AnimCtrl as CacBarrel)?.StartBomb();
    }

    public override void UpdateMainBodyNew(VFixedPoint dt, List<PlayerOper>? operList)
    {
        if (!Alive) return;
        _takeDamgeCD = FMath.Max(VFixedPoint.Zero, _takeDamgeCD - dt);
        _autoDie -= dt;
        if (_isDelayDie) _delayDieTime -= dt;
        if (_autoDie <= VFixedPoint.Zero || _delayDieTime <= VFixedPoint.Zero) base.Die(_killer, _dieDamage, DieType.normal);
    }

    public override void SetFaceDirection(VInt3 dir) => TurnActor(dir);
    public override bool IsHideUI() => _takeDamgeCD <= VFixedPoint.Zero || CurrHP <= VFixedPoint.Zero;
}
