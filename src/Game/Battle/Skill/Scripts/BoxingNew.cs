namespace DravGame.Skill.SkillScript;

/// <summary>A series of punches. The last one reaches farther and is always a vital hit.</summary>
public sealed class BoxingNew : SkillScriptBase
{
    const int StraightPunch = 1041;

    static readonly VFixedPoint reach = VFixedPoint.Create(1.84f);

    VInt3 TargetAoePosition;

    bool IsStraight => SkillId == StraightPunch;

    public override bool OnBeforeAttackFrame(int currentAttackFrame)
    {
        TargetAoePosition = GetFirePosition();
        if (IsStraight) TargetAoePosition += Caster.SkillCastDir * reach;
        return true;
    }

    public override VInt3 GetAoeCenterPosition(VInt3 firePosition) => base.GetAoeCenterPosition(TargetAoePosition);

    /// <summary>The centre of the straight punch can lie behind a thin wall, where the area's own check for walls finds none.</summary>
    public override bool OnEnterAoeRange(Character target) => !IsStraight || !IsBehindWall(target);

    public override void GenerateDamage(ref Damage damage, Character target, in DamageStatics statics, VFixedPoint ratio)
    {
        damage.IsVital = IsStraight;
        if (IsStraight) FireBuff(target, Whole(Info.ScriptArg0));
        base.GenerateDamage(ref damage, target, statics, ratio);
    }
}
