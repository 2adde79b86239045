namespace DravGame.Skill;

/// <summary>What a cast asks of its skill's script, in the order in which it happens.</summary>
public interface ISkillScript
{
    void OnInit(SkillCondition condition);

    /// <summary>Why the last <see cref="CanCast"/> refused: a <see cref="CastFailure"/>.</summary>
    int CastFailedReason { get; }

    bool CanCast();
    void OnTrigger();

    /// <summary>How far the skill is charged, 0 to 1.</summary>
    VFixedPoint AimTimeRatio { get; }

    void OnEnterAimState();

    /// <summary>True ends aiming and starts the attack.</summary>
    bool OnAimingStateUpdate(VFixedPoint dt);

    void OnExitAimState();
    void OnEnterAttackState();
    void OnExitAttackState();

    /// <summary>Seconds since the attack began; the cast counts them.</summary>
    VFixedPoint AttackTimeElapsed { get; set; }

    /// <summary>True ends the attack.</summary>
    bool OnRealAttackUpdate(VFixedPoint dt);

    /// <param name="isAbort">The cast was cut short.</param>
    void OnFinish(bool isAbort);

    void TakeEffectOn(Character character, Damage? damage, VInt3 firePosition, VInt3 aoeCenter);
    void GenerateDamage(ref Damage damage, Character target, in DamageStatics statics, VFixedPoint ratio);
}
