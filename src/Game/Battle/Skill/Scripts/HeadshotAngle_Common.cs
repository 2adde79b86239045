namespace DravGame.Skill.SkillScript;

/// <summary>A skill that starts by giving its caster a buff, which makes heads easier to hit. The skill's last script argument is the buff's id.</summary>
public sealed class HeadshotAngle_Common : SkillScriptBase
{
    public override void OnTrigger()
    {
        base.OnTrigger();
        Engine.BuffMgr.AddBuff(Caster, Caster, Whole(Info.ScriptArg5), 0, false);
    }
}
