namespace DravGame.Skill.SkillScript;

/// <summary>A leap in the aimed direction. In the air the caster only turns.</summary>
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
