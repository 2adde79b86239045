using System;
using System.Linq;

namespace DravGame.Skill;

/// <summary>
/// The words. A rule about a hit is a row of conditions and deeds, taken in their order; the first condition that fails
/// ends it.
/// </summary>
public abstract partial class BuffFamily
{
    /// <summary>False ends the rule.</summary>
    protected delegate bool Word(BaseBuffScript buff, Damage hit);

    protected delegate VFixedPoint Value(BaseBuffScript buff, Damage hit);
    protected delegate Character? Whom(BaseBuffScript buff, Damage hit);

    // When: the carrier is about to hurt somebody, to be hurt or healed; and so on.

    protected static Func<BaseBuffScript> Dealt(params Word[] rule)
    {
        Action<BaseBuffScript, Damage> hook = (buff, hit) => Run(rule, buff, hit);
        return () => new HookScript { MakeDamage = hook };
    }

    protected static Func<BaseBuffScript> Taken(params Word[] rule)
    {
        Action<BaseBuffScript, Damage> hook = (buff, hit) => Run(rule, buff, hit);
        return () => new HookScript { TakeDamage = hook };
    }

    /// <summary>A skill of the carrier begins its attack.</summary>
    protected static Func<BaseBuffScript> Cast(int skill, Action<BaseBuffScript> deed)
    {
        Action<BaseBuffScript, int> hook = (buff, cast) =>
        {
            if (cast == skill) deed(buff);
        };
        return () => new HookScript { CastSkill = hook };
    }

    protected static Func<BaseBuffScript> Finished(int skill, Action<BaseBuffScript> deed)
    {
        Action<BaseBuffScript, int, int> hook = (buff, _, finished) =>
        {
            if (finished == skill) deed(buff);
        };
        return () => new HookScript { FinishSkill = hook };
    }

    protected static Func<BaseBuffScript> Started(Action<BaseBuffScript> deed) => () => new HookScript { Begin = deed };
    protected static Func<BaseBuffScript> AtIntervals(Action<BaseBuffScript> deed) => () => new HookScript { Interval = deed };
    protected static Func<BaseBuffScript> Ended(Action<BaseBuffScript> deed) => () => new HookScript { End = deed };

    /// <summary>The carrier has killed a hero, or had a part in it.</summary>
    protected static Func<BaseBuffScript> Takedown(Action<BaseBuffScript> deed) => () => new HookScript { Takedown = deed };

    /// <summary>A script without code: the buff does what its row says.</summary>
    protected static BaseBuffScript Plain() => new();

    // What happens at such a moment.

    /// <summary>The carrier gets these buffs.</summary>
    protected static Action<BaseBuffScript> Gain(params int[] ids) => buff =>
    {
        foreach (int id in ids) buff.AddBuff(buff.Target, id);
    };

    /// <summary>The carrier gets the buffs that the row names at these places.</summary>
    protected static Action<BaseBuffScript> GainArg(params int[] places) => buff =>
    {
        foreach (int place in places) buff.AddBuff(buff.Target, (int)buff.Arg(place).ToInt);
    };

    // On which hits.

    protected static Word Of(params int[] skills) => (_, hit) => skills.Contains(hit.SkillID);

    protected static Word Not(Word word) => (buff, hit) => !word(buff, hit);

    /// <summary>Of the carrier's main weapon.</summary>
    protected static bool IsAutoAttack(BaseBuffScript buff, Damage hit) =>
        buff.Target.GetSkillByID(hit.SkillID) is { Slot: Character.MainSkillSlot };

    protected static bool IsCritical(BaseBuffScript buff, Damage hit) => hit.IsCritical;
    protected static bool IsCriticalOrVital(BaseBuffScript buff, Damage hit) => hit.IsCritical || hit.IsVital;
    protected static bool IsVital(BaseBuffScript buff, Damage hit) => hit.IsVital;
    protected static bool IsHarm(BaseBuffScript buff, Damage hit) => hit.Amount > VFixedPoint.Zero;
    protected static Word IsPositive(Value value) => (buff, hit) => value(buff, hit) > VFixedPoint.Zero;
    protected static Word Carries(Whom whom, int id) => (buff, hit) => whom(buff, hit)?.FindBuff(id) is not null;

    protected static bool IsVictimSlowed(BaseBuffScript buff, Damage hit) =>
        hit.Victim.Info.Buff[CharacterPropertyType.SPD] < VFixedPoint.Zero;

    /// <summary>The dealer stands no farther from its victim than that.</summary>
    protected static Word IsWithin(Value distance) => (buff, hit) => hit.Caster is not null && DistanceOf(hit) <= distance(buff, hit);

    protected static Word IsBeyond(Value distance) => (buff, hit) => hit.Caster is not null && DistanceOf(hit) >= distance(buff, hit);

    /// <summary>Draws a number from 1 to 100, and holds if it is below the value. Nothing is drawn when an earlier condition has failed.</summary>
    protected static Word Chance(Value percent) =>
        (buff, hit) => VFixedPoint.Create(buff.Target.Engine.RandomGenerator.Range(1, 101)) < percent(buff, hit);

    // How much: mostly an argument of the buff's row.

    protected static Value Arg(int place) => (buff, _) => buff.Arg(place);

    /// <summary>The row has percent, the rule needs a share.</summary>
    protected static Value Share(int place) => (buff, _) => buff.Arg(place) / 100;

    /// <summary>The row has a share, the rule needs percent.</summary>
    protected static Value Percent(int place) => (buff, _) => buff.Arg(place) * 100;

    /// <summary>One argument for hits on heroes, another for all others.</summary>
    protected static Value ForHeroes(int place, int otherwise) =>
        (buff, hit) => buff.Arg(hit.Victim.Type == CharacterType.Player ? place : otherwise);

    // Whom.

    protected static Character? Carrier(BaseBuffScript buff, Damage hit) => buff.Target;
    /// <summary>Who brought the buff.</summary>
    protected static Character? Caster(BaseBuffScript buff, Damage hit) => buff.Caster;

    protected static Character? Victim(BaseBuffScript buff, Damage hit) => hit.Victim;

    // What happens.

    protected static Word Scale(Value factor) => Do((buff, hit) => hit.Amount *= factor(buff, hit));
    protected static Word Amplify(Value more) => Do((buff, hit) => hit.Amount *= VFixedPoint.One + more(buff, hit));
    protected static Word Soften(Value less) => Do((buff, hit) => hit.Amount *= FMath.Max(VFixedPoint.Zero, VFixedPoint.One - less(buff, hit)));
    protected static bool Cancel(BaseBuffScript buff, Damage hit)
    {
        hit.Amount = VFixedPoint.Zero;
        return true;
    }

    protected static Word Give(Whom whom, int id) => Do((buff, hit) => buff.AddBuff(whom(buff, hit), id));
    protected static Word Give(Whom whom, Value id) => Do((buff, hit) => buff.AddBuff(whom(buff, hit), (int)id(buff, hit).ToInt));

    /// <summary>Heals the carrier by a share of the hit.</summary>
    /// <param name="healer">Whose strength and credit it is.</param>
    /// <param name="isShown">Shows the number even right after another one.</param>
    protected static Word Drain(Whom healer, Value share, bool isShown = false) => Do((buff, hit) =>
    {
        VFixedPoint heal = hit.Amount * share(buff, hit);
        if (heal > VFixedPoint.Zero) buff.HostBuff.DealDamage(buff.Target, -heal, healer(buff, hit), ignorePopupCd: isShown);
    });

    /// <summary>Brings the carrier's skills in these slots back sooner; full magazines stay as they are.</summary>
    protected static Word Hasten(Value seconds, params int[] slots) => Do((buff, hit) =>
    {
        foreach (int slot in slots) Hasten(buff.Target.GetSkillBySlot(slot), seconds(buff, hit));
    });

    protected static Word HastenSkill(Value seconds, int id) => Do((buff, hit) => Hasten(buff.Target.GetSkillByID(id), seconds(buff, hit)));

    protected static void Hasten(SkillCondition? skill, VFixedPoint seconds)
    {
        if (skill?.Ammo is { } ammo && ammo.CurAmmo != ammo.MaxAmmo) ammo.LeftRegainTime -= seconds;
    }

    static void Run(Word[] rule, BaseBuffScript buff, Damage hit)
    {
        foreach (Word word in rule)
        {
            if (!word(buff, hit)) return;
        }
    }

    protected static Word Do(Action<BaseBuffScript, Damage> deed) => (buff, hit) =>
    {
        deed(buff, hit);
        return true;
    };

    protected static VFixedPoint DistanceOf(Damage hit) => (hit.Caster!.Position - hit.Victim.Position).magnitude;
}
