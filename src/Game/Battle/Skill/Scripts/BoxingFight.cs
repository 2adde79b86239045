namespace DravGame.Skill.SkillScript;

/// <summary>A punch with a short step ahead.</summary>
public sealed class BoxingFight : DashStrike
{
    static readonly VFixedPoint PushDuration = VFixedPoint.Create(0.2f), step = VFixedPoint.Create(0.4f);

    protected override void Rush() => Dash(Caster.FaceDirection, step, PushDuration, PushDuration);
}
