using DravGame.Skill;

namespace DravGame;

/// <summary>The buff by which monsters heal themselves, for as long as it takes.</summary>
public sealed class SelfCure
{
    const int ReturnBloodBuffID = 189;

    readonly Character owner;

    /// <summary>Health a second; 0 when there is no such buff.</summary>
    readonly VFixedPoint rate;

    public SelfCure(Character owner)
    {
        this.owner = owner;
        if (BuffMgr.GetBuffInfo(ReturnBloodBuffID) is { } buff
            && buff.AttributeEffectFactor < VFixedPoint.Zero && buff.EffectTrgInterval > VFixedPoint.Zero)
            rate = -buff.AttributeEffectFactor / buff.EffectTrgInterval;
        else MDebug.LogError($"Monsters cannot heal: buff {ReturnBloodBuffID} is missing or heals nothing");
    }

    /// <param name="least">Does nothing for a loss of no more.</param>
    public void Heal(VFixedPoint least)
    {
        VFixedPoint lost = owner.MaxHP - owner.CurrHP;
        if (lost > least && rate > VFixedPoint.Zero) owner.Engine.BuffMgr.AddBuff(null, owner, ReturnBloodBuffID, lost / rate, 0, false);
    }
}
