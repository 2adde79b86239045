namespace DravGame.Skill;

public sealed partial class BuffMgr
{
    /// <summary>Returns the duration of a buff in seconds; -1 when it stays until it is removed.</summary>
    public VFixedPoint CalcBuffDuraion(Character? target, TableSkillBuff row)
    {
        if (target is null) return VFixedPoint.Zero;
        return row.BuffTime < VFixedPoint.Zero ? VFixedPoint.Create(-1) : row.BuffTime;
    }

    /// <summary>Returns the value of a buff's effect on a character. It can grow with the character's attributes, as they are without buffs.</summary>
    public VFixedPoint CalcBuffValue(Character? target, TableSkillBuffEffect effect) => CalcBuffValue(target, target?.Info.Base, effect);

    /// <param name="target">Character with whose level the effect's value grows.</param>
    /// <param name="growth">Attributes with which the effect's value grows.</param>
    public VFixedPoint CalcBuffValue(Character? target, CharacterAttributeBase? growth, TableSkillBuffEffect effect)
    {
        VFixedPoint value = effect.Factor;
        if (effect.IsEveryLevel && target?.PropertyComp is not null) value *= target.Level;
        VFixedPoint attribute = growth is null || effect.GrowthAttribute == "" ? VFixedPoint.Zero : growth.GetPropertyValue(effect.GrowthAttribute);
        return value * (VFixedPoint.One + attribute * effect.GrowthRatio / 100);
    }
}
