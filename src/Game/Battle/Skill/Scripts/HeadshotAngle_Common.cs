namespace DravGame.Skill.SkillScript;

/// <summary>Begins with the buff that its fifth argument names, one that makes heads easier to hit.</summary>
public sealed class HeadshotAngle_Common : SkillScriptBase
{
    public override void OnTrigger()
    {
        base.OnTrigger();
        Engine.BuffMgr.AddBuff(Caster, Caster, Whole(Info.ScriptArg5), 0, false);
    }
}
