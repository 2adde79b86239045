using System;
using System.Linq;

namespace DravGame.Skill;

/// <summary>Words about who stands around the carrier, and about its summons.</summary>
public abstract partial class BuffFamily
{
    protected enum Company { Friend, Enemy }

    /// <summary>Heals the carrier at each interval while such a hero is near, or while none is.</summary>
    /// <param name="distance">Index of the argument with the distance.</param>
    protected static Func<BaseBuffScript> Mend(Company company, bool isNear, Func<BaseBuffScript, VFixedPoint> heal, int distance = 0) => AtIntervals(buff =>
    {
        if (IsNear(buff.Target, company, buff.Arg(distance)) == isNear) buff.HostBuff.DealDamage(buff.Target, -heal(buff), buff.Caster);
    });

    /// <summary>Another hero of that kind stands closer than this. The dead count too.</summary>
    protected static bool IsNear(Character carrier, Company company, VFixedPoint distance)
    {
        foreach (Character hero in carrier.Engine.GetCharacters(CharacterType.Player))
        {
            if (hero == carrier || hero.Camp == carrier.Camp != (company == Company.Friend)) continue;
            if ((hero.Position - carrier.Position).magnitude < distance) return true;
        }
        return false;
    }

    /// <summary>All summons get the buffs at the start and whenever the skill that makes them has finished.</summary>
    protected static Func<BaseBuffScript> ToSummons(int skill, params int[] ids) => ToSummons(skill, ids.Select(Id).ToArray());

    /// <summary>All summons get the buff that the row names, at the same moments.</summary>
    protected static Func<BaseBuffScript> ToSummonsArg(int skill) => ToSummons(skill, [IdAt(0)]);

    /// <summary>All summons get the buff now.</summary>
    protected static Action<BaseBuffScript> SummonsGain(int id)
    {
        Func<BaseBuffScript, int>[] ids = [Id(id)];
        return buff => HandOn(buff, ids);
    }

    static Func<BaseBuffScript> ToSummons(int skill, Func<BaseBuffScript, int>[] ids)
    {
        Action<BaseBuffScript, int, int> hook = (buff, _, finished) =>
        {
            if (finished == skill) HandOn(buff, ids);
        };
        Action<BaseBuffScript> begin = buff => HandOn(buff, ids);
        return () => new HookScript { Begin = begin, FinishSkill = hook };
    }

    static Func<BaseBuffScript, int> Id(int id) => _ => id;
    static Func<BaseBuffScript, int> IdAt(int place) => buff => (int)buff.Arg(place).ToInt;

    /// <summary>Counts anew in each step: a buff may end its summon, which leaves the list.</summary>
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
