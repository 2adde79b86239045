using System;

namespace DravGame.Skill;

// Conditions, values and actions for buff rules about hits, such as who deals a hit and how much health the victim has left.
public abstract partial class BuffFamily
{
    protected static Word Carries(Whom whom, Value id) => (buff, hit) => whom(buff, hit)?.FindBuff((int)id(buff, hit).ToInt) is not null;

    /// <summary>True when the buff's carrier is in the given state.</summary>
    protected static Word Is(CharacterStateType state) => (buff, _) => buff.Target.IsStatsActive(state);

    /// <summary>True for a sneak attack: a hit by a hero whom the victim has not seen for a while. Only some modes have sneak attacks.</summary>
    protected static bool IsSneak(BaseBuffScript buff, Damage hit) => hit.IsType(DamageType.Sneak);

    /// <summary>True for a hit by the shrinking circle of a survival match, or by the fire that wanders there.</summary>
    protected static bool IsStorm(BaseBuffScript buff, Damage hit) => hit.IsType(DamageType.SurvivalCircle) || hit.IsType(DamageType.GodFire);

    protected static bool IsOnHero(BaseBuffScript buff, Damage hit) => hit.Victim.Type == CharacterType.Player;

    /// <summary>True for a hit by a hero, even without damage. False for healing.</summary>
    protected static bool IsFromHero(BaseBuffScript buff, Damage hit) => !hit.IsHeal && hit.Caster is { Type: CharacterType.Player };

    /// <summary>True when the victim has at most the given share of its health left.</summary>
    protected static Word IsVictimWeak(Value share) => (buff, hit) => hit.Victim.HpPercent <= share(buff, hit);

    /// <summary>True when the attacker still has the skill that hit, and this skill has a range.</summary>
    protected static bool HasReach(BaseBuffScript buff, Damage hit) => ReachOf(hit) > VFixedPoint.Zero;

    /// <summary>Returns a share of the range of the skill that hit. An argument of the buff's row holds the share.</summary>
    protected static Value ShareOfReach(int place) => (buff, hit) => ReachOf(hit) * buff.Arg(place);

    protected static VFixedPoint ReachOf(Damage hit) => hit.Caster?.GetSkillByID(hit.SkillID)?.Info.DrawnReach ?? VFixedPoint.Zero;

    /// <summary>Returns the character who dealt the hit.</summary>
    protected static Character? Dealer(BaseBuffScript buff, Damage hit) => hit.Caster;

    /// <summary>Gives the victim a buff that counts as added by the carrier of this buff, even if another character added this buff.</summary>
    protected static Word Inflict(Value id) =>
        Do((buff, hit) => buff.HostBuff.Manager.AddBuff(buff.Target, hit.Victim, (int)id(buff, hit).ToInt, 0, false));

    protected static bool End(BaseBuffScript buff, Damage hit)
    {
        buff.Abort();
        return true;
    }

    /// <summary>Shortens the reload time of the buff carrier's skills, even when their magazines are full.</summary>
    protected static Word Cut(Value seconds, params int[] skills) => Do((buff, hit) =>
    {
        foreach (int skill in skills) Cut(buff.Target.GetSkillByID(skill), seconds(buff, hit));
    });

    protected static void Cut(SkillCondition? skill, VFixedPoint seconds)
    {
        if (skill?.Ammo is { } ammo) ammo.LeftRegainTime -= seconds;
    }

    protected static Action<BaseBuffScript> TurnOff(params CharacterStateType[] states) => buff =>
    {
        foreach (CharacterStateType state in states) buff.Target.TurnOffState(state);
    };
}
