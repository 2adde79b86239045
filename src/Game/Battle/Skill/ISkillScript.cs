namespace DravGame.Skill;

/// <summary>The methods that a cast calls on its skill's script, in the order of the cast.</summary>
public interface ISkillScript
{
    void OnInit(SkillCondition condition);

    /// <summary>Why <see cref="CanCast"/> has refused last, as a value of <see cref="CastFailure"/>.</summary>
    int CastFailedReason { get; }

    bool CanCast();

    /// <summary>Whether a computer hero gains anything by using the skill now, at this distance from its target.</summary>
    bool IsWorthCasting(VFixedPoint distance);

    void OnTrigger();

    /// <summary>How far the skill is charged, 0 to 1.</summary>
    VFixedPoint AimTimeRatio { get; }

    void OnEnterAimState();

    /// <summary>Called in every frame of aiming. Returns true to start the attack.</summary>
    bool OnAimingStateUpdate(VFixedPoint dt);

    void OnExitAimState();
    void OnEnterAttackState();
    void OnExitAttackState();

    /// <summary>Seconds since the skill's attack began. The cast counts them up.</summary>
    VFixedPoint AttackTimeElapsed { get; set; }

    /// <summary>Called in every frame of the attack. Returns true to end the attack.</summary>
    bool OnRealAttackUpdate(VFixedPoint dt);

    /// <param name="isAbort">True when the cast was cut short.</param>
    void OnFinish(bool isAbort);

    void TakeEffectOn(Character character, Damage? damage, VInt3 firePosition, VInt3 aoeCenter);
    void GenerateDamage(ref Damage damage, Character target, in DamageStatics statics, VFixedPoint ratio);
}
