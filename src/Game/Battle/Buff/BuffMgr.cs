namespace DravGame.Skill;

/// <summary>All buffs of a match.</summary>
public partial class BuffMgr : BattleSystemBase
{
    public BuffInstance? AddBuff(Character? caster, Character? target, int id, int fromSkillID, bool ignoreTypeCheck) => null;
}
