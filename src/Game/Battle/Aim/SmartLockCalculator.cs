using DravGame.Skill;

namespace DravGame;

/// <summary>
/// Aim calculator for weapons that choose their target themselves and keep it as long as they can. The preview shows the target of the running cast.
/// </summary>
public sealed class SmartLockCalculator : TrajectoryCalculator
{
    const int Nobody = -1;

    /// <summary>Index of the locked character for each <see cref="TrajectoryCalculator.EUseType"/>; -1 for none.</summary>
    readonly int[] lockCharIndexMap = [Nobody, Nobody];

    public override void ClearCach(EUseType useType) => Locked(useType) = Nobody;

    protected override void Calculate(Character owner, SkillCondition cond, VInt3 joystickVector, int inputType, bool isLockHeadShot,
        Result result, EUseType useType)
    {
        if (useType == EUseType.UI && Locked(EUseType.Firing) != Nobody) Locked(EUseType.UI) = Locked(EUseType.Firing);
        if (useType == EUseType.Firing && inputType == (int)InputType.Down) ClearCach(EUseType.Firing);

        // Weapons that cannot choose another target keep the old one, even when it can no longer be attacked.
        var target = owner.Engine.GetCharacter(Locked(useType));
        if (!CheckLockCharCanAttack(owner, target, cond) && cond.TargetSelection!.SmartSelect)
            SmartCast.CalculateSmartCastDir(owner, cond, out _, out target);
        Locked(useType) = target?.CharacterIndex ?? Nobody;

        result.ValidOperation = true;
        result.LockedTarget = target is null ? null : new AimingTarget(target);
        result.Error = VFixedPoint.Zero;
        result.HitPhysicsCollider = null;
        if (target is null) CalcBulletHitPosition(owner, cond, owner.FaceDirection, owner.EyePos, result);
        else result.MainVector = (target.Position - owner.Position).SetV3Y(VFixedPoint.Zero);
    }

    ref int Locked(EUseType useType) => ref lockCharIndexMap[(int)useType];

    static bool CheckLockCharCanAttack(Character owner, Character? target, SkillCondition cond)
    {
        if (target is not { Alive: true } || target.CurrHP < VFixedPoint.Zero || !cond.CheckAffectType(owner, target)) return false;
        if (!target.IsExposedToCamp(owner.Camp) || !target.CanBeAimmedBy(owner)) return false;
        VFixedPoint range = cond.Info.MaxRange;
        return (owner.EyePos - target.EyePos).sqrMagnitude < range * range && CanAimSkillTarget(owner, target, cond);
    }
}
