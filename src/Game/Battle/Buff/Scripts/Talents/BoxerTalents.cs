/*
 * Ties talent names to effects that depend on health, nearby friends, shields or equipment. Chains
 * of conditions handle hits dealt and taken, while Bell runs at intervals and HealBehindWall runs
 * when ammo changes.
 */
using System;
using System.Collections.Generic;

namespace DravGame.Skill;

sealed class BoxerTalents : BuffFamily
{
    const int Straight = 1041, Faster = 1011201, Tougher = 1011202;

    /// <summary>
    /// Blue_1 scales damage taken by what is left after the reduction: an Arg(0) of 0.2 gives a
    /// factor of 0.8.
    /// </summary>
    protected override Dictionary<string, Func<BaseBuffScript>> Scripts => new()
    {
        ["GS1011B"] = AtIntervals(Bell),
        ["GS1015A"] = static () => new HookScript { AmmoChanged = HealBehindWall },
        ["GS1015B"] = Dealt(Of(Straight), Drain(Caster, Arg(0), isShown: true)),
        ["SGS_ShieldCat_Blue_1"] = Taken(static (buff, _) => IsNear(buff.Target, Company.Friend, buff.Arg(1)), IsPositive(Arg(0)),
            Scale(static (buff, _) => VFixedPoint.One - buff.Arg(0))),
        ["SGS_ShieldCat_Red_1"] = Dealt(static (buff, hit) => hit.Victim.HpPercent < buff.Target.HpPercent, Amplify(Arg(0))),
        ["SGS_ShieldCat_Red_2"] = Dealt(IsBetterEquipped, Amplify(Arg(0))),
        ["SGS_ShieldCat_Yellow_2"] = Dealt(Of(Straight), Drain(Caster, Arg(0))),
    };

    /// <summary>Gives the caster two buffs for as long as the caster has little health.</summary>
    static void Bell(BaseBuffScript buff)
    {
        if (buff.Caster is not { } caster) return;
        // No earlier result is remembered, so each interval adds or removes both buffs again.
        // Health equal to Arg(0) already counts as enough.
        if (caster.HpPercent < buff.Arg(0))
        {
            buff.AddBuff(caster, Faster);
            buff.AddBuff(caster, Tougher);
        }
        else
        {
            buff.RemoveBuff(caster, Faster);
            buff.RemoveBuff(caster, Tougher);
        }
    }

    /// <summary>Heals the buff's carrier with each shot while one of its shields stands.</summary>
    static void HealBehindWall(BaseBuffScript buff, int slot, VFixedPoint change)
    {
        // Ammo spent arrives as a negative change, so this lets shots through and stops reloads.
        if (slot != Character.MainSkillSlot || change >= VFixedPoint.Zero) return;
        // The negative change makes the damage negative, which heals: a change of -1 with an
        // Arg(0) of 50 deals -50.
        if (buff.Target.GetSummons().Exists(static summon => summon.Type == CharacterType.Shield))
            buff.HostBuff.DealDamage(buff.Target, change * buff.Arg(0), buff.Caster, buff.HostBuff.FromSkillID);
    }

    /// <summary>
    /// Equal levels do not count, nor does a map without the item system or a side without an
    /// inventory. The hit must have a caster.
    /// </summary>
    static bool IsBetterEquipped(BaseBuffScript buff, Damage hit) =>
        buff.Target.Engine.MapScript?.GetLogicComponent<GameLogicItemSystem>() is { } items
        && items.GetInventory(hit.Victim.PlayerIndex) is { } theirs && items.GetInventory(hit.Caster!.PlayerIndex) is { } ours
        && theirs.GetTotalEquipLevel() < ours.GetTotalEquipLevel();
}
