using DravGame.Skill;

namespace DravGame.AI.BTAction;

// Chooses a computer player's target, and how accurately it aims.
public sealed partial class AutoAttack
{
    /// <summary>Largest aiming error of computer players, in degrees.</summary>
    static readonly VFixedPoint usualError = VFixedPoint.Create(30);

    /// <summary>Largest aiming error of computer players in a human player's first match, in degrees.</summary>
    static readonly VFixedPoint beginnersError = VFixedPoint.Create(60);

    static readonly VFixedPoint helped = VFixedPoint.Create(1.25f), unhelped = VFixedPoint.Half;

    /// <summary>Aim assist of a weapon, in degrees, at which computer players have their usual aiming error. The error grows with the assist.</summary>
    static readonly VFixedPoint fullHelp = VFixedPoint.Create(20);

    readonly VFixedPoint maxAssistAngle;
    VInt3 attackDirection;

    /// <summary>True when the main weapon, or the skill that reloads it, is ready.</summary>
    public bool CanAttackEnemy() => MainSkill is { } weapon
        && (weapon.Ammo is { IsReloading: false } || AIOwner.GetSkillByID(weapon.ReloadSkillID)?.Ammo is { IsReloading: false });

    public bool CanIContinueToAttackEnemy() => Target is { Alive: true } && MainSkill is not null && AttackReach.CanHit(AIOwner, Target);

    /// <summary>Changes the computer player's target, unless the current one can still be attacked. A player always replaces a monster as the target.</summary>
    public void ChangeTarget(Character? enemy)
    {
        bool isPlayerForMonster = IsAttackMonster() && enemy is { Type: CharacterType.Player };
        if (enemy is not null && Target is { Alive: true } && !isPlayerForMonster && CanAttackEnemy() && CanIContinueToAttackEnemy()) return;
        Target = enemy;
    }

    public Character? FindEnemyCanBeAttacked()
    {
        searchAttackTarget.OnUpdate();
        ChangeTarget(searchAttackTarget.CurrentTarget);
        return Target;
    }

    /// <summary>
    /// Largest aiming error of a computer player, in degrees. It grows with the weapon's aim assist: else heroes with the most assisted weapons would win every
    /// match.
    /// </summary>
    VFixedPoint MostError => curSkill?.Info[SkillPropertyType.MaxAssistAngle] is { } help && help > VFixedPoint.Zero
        ? maxAssistAngle * FMath.Min(help / fullHelp, helped) : maxAssistAngle * unhelped;

    void CalculateAimVector()
    {
        attackDirection = VInt3.zero;
        if (Target is null) return;
        VFixedPoint accuracy = Ai!.AttackAccuracyModulus;
        // A beginner always errs by some degrees, and would hardly ever hit a monster that stands far away.
        if (!IsAttackHero()) accuracy = FMath.Max(VFixedPoint.One, accuracy);
        attackDirection = AimAt(Target, curSkill, AimError.Draw(AIOwner.Engine.RandomGenerator, MostError, accuracy));
    }

    /// <summary>Returns the displacement of the stick with which the hero aims a skill at a target.</summary>
    /// <param name="error">Angle between the aim and the target, in degrees.</param>
    VInt3 AimAt(Character target, SkillCondition? skill, VFixedPoint error)
    {
        VInt3 way = target.Position - AIOwner.Position;
        if (way == VInt3.zero) way = AIOwner.FaceDirection;
        bool isEscape = skill is not null && TableAISkillReachScriptable.Get()?.GetData(skill.SkillID) is { IsEscape: true };
        VFixedPoint reach = skill?.Info.DrawnReach ?? VFixedPoint.Zero;
        if (reach == VFixedPoint.Zero) reach = VFixedPoint.One;
        // Throws and leaps land where the aim vector ends, so it must not reach beyond the target.
        else if (!isEscape && skill!.IsAimedAtPlace) reach = FMath.Min(reach, way.magnitude);
        VInt3 along = (isEscape ? -way : way).Normalize();
        return (FMath.Trig.CalcAnotherVector(along, error) * reach).SetV3Y(VFixedPoint.Zero);
    }
}
