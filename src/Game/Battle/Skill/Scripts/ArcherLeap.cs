namespace DravGame.Skill.SkillScript;

/// <summary>A leap the way the player aims. In the air there is only a turn.</summary>
public sealed class ArcherLeap : SkillScriptBase
{
    static readonly VFixedPoint PushDuration = VFixedPoint.Create(0.2f), stopTime = VFixedPoint.Create(0.1f);

    public override bool OnBeforeAttackFrame(int currentAttackFrame)
    {
        Caster.SetFaceDirection(Caster.SkillCastDir);
        if (Caster.IsOnGround) Dash(Caster.SkillCastDir, VFixedPoint.Create(7), PushDuration, stopTime);
        return false;
    }
}
