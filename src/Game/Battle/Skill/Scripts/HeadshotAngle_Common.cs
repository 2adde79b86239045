namespace DravGame.Skill.SkillScript;

/// <summary>A skill that starts by giving the caster the buff whose id is its last script argument, which makes heads easier to hit.</summary>
public sealed class HeadshotAngle_Common : SkillScriptBase
{
    public override void OnTrigger()
    {
        base.OnTrigger();
        Engine.BuffMgr.AddBuff(Caster, Caster, Whole(Info.ScriptArg5), 0, false);
    }
}
