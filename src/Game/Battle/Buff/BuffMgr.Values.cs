namespace DravGame.Skill;

public sealed partial class BuffMgr
{
    /// <summary>Returns the duration of a buff in seconds; -1 when it stays until it is removed.</summary>
    public VFixedPoint CalcBuffDuraion(Character? target, TableSkillBuff row)
    {
        if (target is null) return VFixedPoint.Zero;
        return row.BuffTime < VFixedPoint.Zero ? VFixedPoint.Create(-1) : row.BuffTime;
    }

    /// <summary>
    /// Returns the value of a buff's effect on a character. An effect that grows with one of the character's attributes uses that attribute as it is without
    /// buffs.
    /// </summary>
    public VFixedPoint CalcBuffValue(Character? target, TableSkillBuffEffect effect) => CalcBuffValue(target, target?.Info.Base, effect);

    /// <param name="target">Character whose level multiplies the value of effects that grow with each level.</param>
    /// <param name="growth">Attributes of the character with whom the effect's value grows; null for no growth.</param>
    public VFixedPoint CalcBuffValue(Character? target, CharacterAttributeBase? growth, TableSkillBuffEffect effect)
    {
        VFixedPoint value = effect.Factor;
        if (effect.IsEveryLevel && target?.PropertyComp is not null) value *= target.Level;
        VFixedPoint attribute = growth is null || effect.GrowthAttribute == "" ? VFixedPoint.Zero : growth.GetPropertyValue(effect.GrowthAttribute);
        return value * (VFixedPoint.One + attribute * effect.GrowthRatio / 100);
    }
}
