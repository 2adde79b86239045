using DravGame.Skill;

namespace DravGame;

/// <summary>Heals a monster by a buff that lasts until its lost health is restored.</summary>
public sealed class SelfCure
{
    const int ReturnBloodBuffID = 189;

    readonly Character owner;

    /// <summary>Health that the healing buff restores to a monster per second; 0 when the buff is missing or heals nothing.</summary>
    readonly VFixedPoint rate;

    public SelfCure(Character owner)
    {
        this.owner = owner;
        if (BuffMgr.GetBuffInfo(ReturnBloodBuffID) is { } buff
            && buff.AttributeEffectFactor < VFixedPoint.Zero && buff.EffectTrgInterval > VFixedPoint.Zero)
            rate = -buff.AttributeEffectFactor / buff.EffectTrgInterval;
        else MDebug.LogError($"Monsters cannot heal: buff {ReturnBloodBuffID} is missing or heals nothing");
    }

    /// <param name="least">Health that the monster may lack without being healed.</param>
    public void Heal(VFixedPoint least)
    {
        VFixedPoint lost = owner.MaxHP - owner.CurrHP;
        if (lost > least && rate > VFixedPoint.Zero) owner.Engine.BuffMgr.AddBuff(null, owner, ReturnBloodBuffID, lost / rate, 0, false);
    }
}
