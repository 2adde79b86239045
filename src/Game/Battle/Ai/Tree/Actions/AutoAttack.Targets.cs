namespace DravGame.AI.BTAction;

/// <summary>Whom it attacks, and how well it aims.</summary>
public sealed partial class AutoAttack
{
    /// <summary>Degrees by which it may miss; more in a player's first match.</summary>
    static readonly VFixedPoint usualError = VFixedPoint.Create(30), beginnersError = VFixedPoint.Create(60);

    static readonly VFixedPoint helped = VFixedPoint.Create(1.25f), unhelped = VFixedPoint.Half;

    readonly VFixedPoint maxAssistAngle;
    VInt3 attackDirection;

    /// <summary>The weapon, or the one that fills its magazine, is ready.</summary>
    public bool CanAttackEnemy() => mainSkill?.Ammo is { IsReloading: false }
        || mainSkill is not null && AIOwner.GetSkillByID(mainSkill.ReloadSkillID)?.Ammo is { IsReloading: false };

    public bool CanIContinueToAttackEnemy() => Target is { Alive: true } && mainSkill is not null && Target.IsExposedToCamp(AIOwner.Camp)
        && Target.CanBeAimmedBy(AIOwner) && AIOwner.Engine.CalcCanCharacterAimAnother(AIOwner, Target, AttackReach.Of(AIOwner, Target), false);

    /// <summary>Stays with the target that it can go on attacking, unless a player comes by while it fights a monster.</summary>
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

    /// <summary>Weapons that help their player to aim would win every match if all were held alike.</summary>
    VFixedPoint MostError => curSkill?.Info[SkillPropertyType.MaxAssistAngle] > VFixedPoint.Zero ? maxAssistAngle * helped : maxAssistAngle * unhelped;

    void CalculateAimVector()
    {
        attackDirection = VInt3.zero;
        if (Target is null) return;
        VInt3 way = Target.Position - AIOwner.Position;
        if (way == VInt3.zero) way = AIOwner.FaceDirection;
        Random random = AIOwner.Engine.RandomGenerator;
        VFixedPoint most = MostError, least = FMath.Clamp(VFixedPoint.One - Ai!.AttackAccuracyModulus, VFixedPoint.Zero, VFixedPoint.One) * most;
        VFixedPoint error = random.Range(least, most);
        if (random.Range(VFixedPoint.Zero, VFixedPoint.One) > VFixedPoint.Half) error = -error;
        VFixedPoint reach = curSkill?.Info.AimMaxLimit ?? VFixedPoint.Zero;
        if (reach == VFixedPoint.Zero) reach = VFixedPoint.One;
        attackDirection = (FMath.Trig.CalcAnotherVector(way, error) * reach).SetV3Y(VFixedPoint.Zero);
    }
}
