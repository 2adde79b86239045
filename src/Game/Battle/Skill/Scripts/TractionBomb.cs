namespace DravGame.Skill.SkillScript;

/// <summary>A bomb that pulls its victims to the centre of the blast.</summary>
public sealed class TractionBomb : SkillScriptBase
{
    const int Talent = 807200, TalentBuff = 807201;

    static readonly VFixedPoint PullTime = VFixedPoint.Create(1.25f);

    public override void OnSkillTakeEffect(Character character, VInt3 firePosition, VInt3 aoeCenter)
    {
        character.Push((aoeCenter - character.Position).SetV3Y(VFixedPoint.Zero) / PullTime, PullTime);
        if (HasBuff(Caster, Talent)) Engine.BuffMgr.AddBuff(character, character, TalentBuff, 0, false);
    }
}
