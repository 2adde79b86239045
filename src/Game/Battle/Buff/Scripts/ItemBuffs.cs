using System;
using System.Collections.Generic;

namespace DravGame.Skill;

/// <summary>Buff scripts of items, for what table rows cannot express.</summary>
sealed class ItemBuffs : BuffFamily
{
    /// <summary>A number of seconds that is longer than the reload time of any skill.</summary>
    static readonly VFixedPoint longest = VFixedPoint.Create(999);

    protected override Dictionary<string, Func<BaseBuffScript>> Scripts => new()
    {
        ["HPBottleBuff"] = Taken(IsHarm, End),
        ["ItemHpHeal"] = Taken(IsHarm, Not(IsStorm), Not(Carries(Carrier, Arg(0))), End),
        ["Item_RefreshCD"] = Started(RefreshSkills),
        ["ItemCureRobotBuff"] = static () => new ItemCureRobotBuff(),
        ["GetExtraItemByTime"] = AtIntervals(GiveItem),
        ["SGS_Engineer_Red_1"] = AtIntervals(GiveItem),
        ["AddEnergyByTime"] = static () => new AddEnergyByTime(),
        ["GeniusStone"] = Started(UnlockTalent),
        ["EqualToCommonGenius"] = static () => new HookScript
        { Begin = GainArg(0), End = static buff => buff.Target.FindBuff((int)buff.Arg(0).ToInt)?.Abort() },
    };

    static void RefreshSkills(BaseBuffScript buff)
    {
        for (int slot = 2; slot <= 3; slot++) Hasten(buff.Target.GetSkillBySlot(slot), longest);
    }

    /// <summary>Puts one of the two items in the buff's row, chosen at random, into the carrier's bag. The item is never shown on the ground.</summary>
    static void GiveItem(BaseBuffScript buff)
    {
        Character carrier = buff.Target;
        int place = carrier.Engine.RandomGenerator.GetNextRandom() <= VFixedPoint.Half ? 0 : 1;
        if (carrier.Engine.ItemMgr.CreateItem((eItemID)buff.Arg(place).ToInt, carrier.Position) is not { } item) return;
        carrier.PickItem(item);
        item.Actor.CallSafely(static model => model.Release());
        carrier.Engine.ItemMgr.RemoveItem(item);
    }

    /// <summary>Unlocks the carrier's talents of the level that the buff's row names.</summary>
    static void UnlockTalent(BaseBuffScript buff)
    {
        if (buff.Target.Type == CharacterType.Player)
            buff.Target.Engine.MapScript?.GetLogicComponent<GameLogicInBattleTalents>()?.UnlockTalent(buff.Target, (int)buff.Arg(0).ToInt);
    }

    /// <summary>Adds energy in each second: a percentage of the ultimate's cost at the start, or a fixed amount for heroes without an ultimate.</summary>
    sealed class AddEnergyByTime : BaseBuffScript
    {
        VFixedPoint addEnergyPerInterval;

        public override void OnEnter()
        {
            VFixedPoint perSecond = Target.GetSkillBySlot(4) is { } ultimate ? ultimate.Info.EnergyPerAtk * Arg(1) / 100 : Arg(0);
            addEnergyPerInterval = perSecond * Info.EffectTrgInterval;
        }

        public override void OnBuffInterval() => Target.Info.Energy += addEnergyPerInterval;
    }

    /// <summary>Heals the characters whom the buff reaches. Its carrier, a healing robot, loses as much health itself.</summary>
    sealed class ItemCureRobotBuff : BaseBuffScript
    {
        const int Healed = 12303702, Mended = 12303703;

        VFixedPoint reduceHP;

        public override void OnCharacterTriggerEvent(Character target)
        {
            VFixedPoint lostHP = target.MaxHP - target.CurrHP;
            if (lostHP <= VFixedPoint.Zero) return;
            VFixedPoint heal = FMath.Min(lostHP, Arg(1));
            target.AddHP(heal);
            AddBuff(target, Healed);
            AddBuff(target, Mended);
            reduceHP += heal;
            if (Target.SummonOwner is { } owner) Target.Engine.Stats.RecordCure(owner, (int)heal.ToInt);
        }

        public override void OnBuffInterval()
        {
            if (Target.CurrHP <= VFixedPoint.Zero) return;
            VFixedPoint price = reduceHP;
            reduceHP = VFixedPoint.Zero;
            HostBuff.DealDamage(Target, price, null);
        }
    }
}
