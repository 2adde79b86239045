namespace DravGame.Skill.SkillScript;

/// <summary>A high leap in the direction in which the caster looks. The caster may turn during the leap.</summary>
public sealed class Spring : SkillScriptBase
{
    static readonly VInt3 JumpVelocity = new(14, 17, 14);
    static readonly VFixedPoint leapTime = VFixedPoint.Create(2.1f), stopTime = VFixedPoint.Create(0.1f);

    public override bool CanCast() => Caster.IsOnGround && base.CanCast();

    public override bool OnBeforeAttackFrame(int currentAttackFrame)
    {
        if (!Caster.IsOnGround) return false;
        Caster.PushSelf(Caster.FaceDirection.SetV3Y(VFixedPoint.One) * JumpVelocity, leapTime, stopTime);
        Caster.TurnOffState(CharacterStateType.CannotRotate);
        return false;
    }
}
