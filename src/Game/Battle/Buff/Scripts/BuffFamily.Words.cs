using System;
using System.Linq;

namespace DravGame.Skill;

// Builds buff scripts from rules. A rule about a hit is a list of conditions and actions, which run in order; the first condition that fails ends the rule.
public abstract partial class BuffFamily
{
    /// <summary>A condition or action of a buff rule. False ends the rule.</summary>
    protected delegate bool Word(BaseBuffScript buff, Damage hit);

    protected delegate VFixedPoint Value(BaseBuffScript buff, Damage hit);
    protected delegate Character? Whom(BaseBuffScript buff, Damage hit);

    // Functions that create a buff script. The script runs a rule, or a single action, on one kind of event.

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

    /// <summary>Runs an action when a skill of the buff's carrier begins its attack.</summary>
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

    /// <summary>Runs an action when the buff's carrier has killed a hero or assisted in the kill.</summary>
    protected static Func<BaseBuffScript> Takedown(Action<BaseBuffScript> deed) => () => new HookScript { Takedown = deed };

    /// <summary>Creates a script without code: the buff does what its row says.</summary>
    protected static BaseBuffScript Plain() => new();

    // Actions for buff rules about events other than hits.

    /// <summary>Gives the buffs with the given ids to the carrier of this buff.</summary>
    protected static Action<BaseBuffScript> Gain(params int[] ids) => buff =>
    {
        foreach (int id in ids) buff.AddBuff(buff.Target, id);
    };

    /// <summary>Gives the carrier the buffs whose IDs are in the given arguments of the buff's row.</summary>
    protected static Action<BaseBuffScript> GainArg(params int[] places) => buff =>
    {
        foreach (int place in places) buff.AddBuff(buff.Target, (int)buff.Arg(place).ToInt);
    };

    // Conditions of buff rules about a hit.

    protected static Word Of(params int[] skills) => (_, hit) => skills.Contains(hit.SkillID);

    protected static Word Not(Word word) => (buff, hit) => !word(buff, hit);

    /// <summary>True for a hit by the buff carrier's main weapon.</summary>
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

    /// <summary>True when the attacker is no farther from the victim than the given distance.</summary>
    protected static Word IsWithin(Value distance) => (buff, hit) => hit.Caster is not null && DistanceOf(hit) <= distance(buff, hit);

    protected static Word IsBeyond(Value distance) => (buff, hit) => hit.Caster is not null && DistanceOf(hit) >= distance(buff, hit);

    /// <summary>
    /// Draws a number from 1 to 100. True when it is below the given percentage. Nothing is drawn when an earlier condition of the buff rule has failed.
    /// </summary>
    protected static Word Chance(Value percent) =>
        (buff, hit) => VFixedPoint.Create(buff.Target.Engine.RandomGenerator.Range(1, 101)) < percent(buff, hit);

    // Values in buff rules, mostly from the arguments of the buff's row.

    protected static Value Arg(int place) => (buff, _) => buff.Arg(place);

    /// <summary>Returns an argument of the buff's row as a share. The row has it in percent.</summary>
    protected static Value Share(int place) => (buff, _) => buff.Arg(place) / 100;

    /// <summary>Returns an argument of the buff's row in percent. The row has it as a share.</summary>
    protected static Value Percent(int place) => (buff, _) => buff.Arg(place) * 100;

    /// <summary>Returns one argument of the buff's row for hits on heroes, another one for all other hits.</summary>
    protected static Value ForHeroes(int place, int otherwise) =>
        (buff, hit) => buff.Arg(hit.Victim.Type == CharacterType.Player ? place : otherwise);

    // Characters to whom an action of a buff rule applies.

    protected static Character? Carrier(BaseBuffScript buff, Damage hit) => buff.Target;

    /// <summary>Returns the character who added the buff.</summary>
    protected static Character? Caster(BaseBuffScript buff, Damage hit) => buff.Caster;

    protected static Character? Victim(BaseBuffScript buff, Damage hit) => hit.Victim;

    // Actions of buff rules on a hit.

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

    /// <summary>Heals the buff's carrier by a share of the hit's damage.</summary>
    /// <param name="healer">Character who counts as the healer.</param>
    /// <param name="isShown">True to show the restored health as a number even right after another number.</param>
    protected static Word Drain(Whom healer, Value share, bool isShown = false) => Do((buff, hit) =>
    {
        VFixedPoint heal = hit.Amount * share(buff, hit);
        if (heal > VFixedPoint.Zero) buff.HostBuff.DealDamage(buff.Target, -heal, healer(buff, hit), ignorePopupCd: isShown);
    });

    /// <summary>Shortens the reload time of the skills in some of the buff carrier's slots. Full magazines are not affected.</summary>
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
