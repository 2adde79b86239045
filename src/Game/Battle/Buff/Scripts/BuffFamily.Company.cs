using System;
using System.Linq;

namespace DravGame.Skill;

// Functions for buff rules that depend on heroes near the buff's carrier, or that give buffs to the carrier's summons.
public abstract partial class BuffFamily
{
    protected enum Company { Friend, Enemy }

    /// <summary>Heals the buff's carrier at each interval, on condition that a hero is near, or that none is.</summary>
    /// <param name="company">Whether friendly or enemy heroes count.</param>
    /// <param name="isNear">True to heal while such a hero is near, false to heal while none is.</param>
    /// <param name="distance">Index of the argument in the buff's row that holds the distance.</param>
    protected static Func<BaseBuffScript> Mend(Company company, bool isNear, Func<BaseBuffScript, VFixedPoint> heal, int distance = 0) => AtIntervals(buff =>
    {
        if (IsNear(buff.Target, company, buff.Arg(distance)) == isNear) buff.HostBuff.DealDamage(buff.Target, -heal(buff), buff.Caster);
    });

    /// <summary>True when a hero of the given side is nearer to the buff's carrier than the given distance. Dead heroes count, too.</summary>
    protected static bool IsNear(Character carrier, Company company, VFixedPoint distance)
    {
        foreach (Character hero in carrier.Engine.GetCharacters(CharacterType.Player))
        {
            if (hero == carrier || hero.Camp == carrier.Camp != (company == Company.Friend)) continue;
            if ((hero.Position - carrier.Position).magnitude < distance) return true;
        }
        return false;
    }

    /// <summary>Gives buffs to all summons of the carrier, at the start and whenever the given skill has finished.</summary>
    protected static Func<BaseBuffScript> ToSummons(int skill, params int[] ids) => ToSummons(skill, ids.Select(Id).ToArray());

    /// <summary>Gives the buff in the row's first argument to all summons of the carrier, at the start and whenever the given skill has finished.</summary>
    protected static Func<BaseBuffScript> ToSummonsArg(int skill) => ToSummons(skill, [IdAt(0)]);

    /// <summary>Gives a buff to all summons of the carrier.</summary>
    protected static Action<BaseBuffScript> SummonsGain(int id)
    {
        Func<BaseBuffScript, int>[] ids = [Id(id)];
        return buff => HandOn(buff, ids);
    }

    /// <remarks>A thrown summon lands after the skill has finished. The buff's row then needs an interval, at which new summons get the buffs.</remarks>
    static Func<BaseBuffScript> ToSummons(int skill, Func<BaseBuffScript, int>[] ids)
    {
        Action<BaseBuffScript, int, int> hook = (buff, _, finished) =>
        {
            if (finished == skill) HandOn(buff, ids);
        };
        Action<BaseBuffScript> begin = buff => HandOn(buff, ids);
        return () => new HookScript { Begin = begin, Interval = begin, FinishSkill = hook };
    }

    static Func<BaseBuffScript, int> Id(int id) => _ => id;
    static Func<BaseBuffScript, int> IdAt(int place) => buff => (int)buff.Arg(place).ToInt;

    /// <summary>
    /// Gives buffs to all summons of the carrier. Reads the list's length in each step, since a buff may end a summon, which then leaves the list.
    /// </summary>
    static void HandOn(BaseBuffScript buff, Func<BaseBuffScript, int>[] ids)
    {
        var summons = buff.Target.GetSummons();
        for (int i = 0; i < summons.Count; i++)
        {
            Character summon = summons[i];
            foreach (var id in ids) buff.AddBuff(summon, id(buff));
        }
    }
}
