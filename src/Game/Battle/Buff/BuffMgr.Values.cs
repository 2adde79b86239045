namespace DravGame.Skill;

public sealed partial class BuffMgr
{
    /// <summary>Seconds; -1 until it is removed.</summary>
    public VFixedPoint CalcBuffDuraion(Character? target, TableSkillBuff row)
    {
        if (target is null) return VFixedPoint.Zero;
        return row.BuffTime < VFixedPoint.Zero ? VFixedPoint.Create(-1) : row.BuffTime;
    }

    /// <summary>Grows with what the target is without buffs.</summary>
    public VFixedPoint CalcBuffValue(Character? target, TableSkillBuffEffect effect) => CalcBuffValue(target, target?.Info.Base, effect);

    /// <param name="target">Whose level counts.</param>
    /// <param name="growth">Whose attribute counts.</param>
    public VFixedPoint CalcBuffValue(Character? target, CharacterAttributeBase? growth, TableSkillBuffEffect effect)
    {
        VFixedPoint value = effect.Factor;
        if (effect.IsEveryLevel && target?.PropertyComp is not null) value *= target.Level;
        VFixedPoint attribute = growth is null || effect.GrowthAttribute == "" ? VFixedPoint.Zero : growth.GetPropertyValue(effect.GrowthAttribute);
        return value * (VFixedPoint.One + attribute * effect.GrowthRatio / 100);
    }
}
