using System.Collections.Generic;

namespace DravGame.CharacterScript;

/// <summary>A burning barrel. It bursts by itself after a few seconds, or a moment after it was destroyed.</summary>
public sealed class FlameBarrel : Summon
{
    static readonly VFixedPoint fuseTime = VFixedPoint.Create(1.5f), shownTime = VFixedPoint.Create(4);

    /// <summary>Seconds for which the burning barrel's health bar is still shown after a hit.</summary>
    VFixedPoint takeDamgeCD;

    VFixedPoint delayDieTime = fuseTime, autoDie = VFixedPoint.Create(3);
    bool isDelayDie;
    Character? killer;
    Damage? dieDamage;

    public override void TakeDamage(Damage damage)
    {
        takeDamgeCD = shownTime;
        base.TakeDamage(damage);
    }

    /// <summary>Starts the delay until the barrel bursts. A further call starts the delay again.</summary>
    public override void Die(Character? killer, Damage? damage, DieType dieType)
    {
        (isDelayDie, delayDieTime, this.killer, dieDamage) = (true, fuseTime, killer, damage);
        AnimComp.CallSafely(static model => model.StartBomb(VFixedPoint.Zero));
    }

    public override void UpdateMainBodyNew(VFixedPoint dt, List<PlayerOper>? operList)
    {
        if (!Alive) return;
        takeDamgeCD = FMath.Max(VFixedPoint.Zero, takeDamgeCD - dt);
        autoDie -= dt;
        if (isDelayDie) delayDieTime -= dt;
        if (autoDie <= VFixedPoint.Zero || delayDieTime <= VFixedPoint.Zero) base.Die(killer, dieDamage, DieType.normal);
    }

    public override void SetFaceDirection(VInt3 dir) => TurnActor(dir);
    public override bool IsHideUI() => takeDamgeCD <= VFixedPoint.Zero || CurrHP <= VFixedPoint.Zero;
}
