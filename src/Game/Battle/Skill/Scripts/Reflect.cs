namespace DravGame.Skill.SkillScript;

/// <summary>Gives the caster a buff that throws hits back.</summary>
public sealed class Reflect : SkillScriptBase
{
    const int Mirror = 20031, Talent = 20091, TalentMirror = 20032;

    public override void OnEnterAttackState()
    {
        bool hasTalent = HasBuff(Caster, Talent);
        FireBuff(Caster, Mirror);
        if (hasTalent) FireBuff(Caster, TalentMirror);
        base.OnEnterAttackState();
    }
}
