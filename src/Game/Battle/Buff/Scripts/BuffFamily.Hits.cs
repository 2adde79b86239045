using System;

namespace DravGame.Skill;

/// <summary>More words about hits: who deals them, from how far, and how much health the victim has left.</summary>
public abstract partial class BuffFamily
{
    protected static Word Carries(Whom whom, Value id) => (buff, hit) => whom(buff, hit)?.FindBuff((int)id(buff, hit).ToInt) is not null;

    /// <summary>The carrier is in that state.</summary>
    protected static Word Is(CharacterStateType state) => (buff, _) => buff.Target.IsStatsActive(state);

    /// <summary>Out of the victim's sight, where the mode knows sneaking.</summary>
    protected static bool IsSneak(BaseBuffScript buff, Damage hit) => hit.IsType(DamageType.Sneak);

    /// <summary>A hit of the closing circle, or of the fire that falls there.</summary>
    protected static bool IsStorm(BaseBuffScript buff, Damage hit) => hit.IsType(DamageType.SurvivalCircle) || hit.IsType(DamageType.GodFire);

    protected static bool IsOnHero(BaseBuffScript buff, Damage hit) => hit.Victim.Type == CharacterType.Player;

    /// <summary>Hits without damage count, healing does not.</summary>
    protected static bool IsFromHero(BaseBuffScript buff, Damage hit) => !hit.IsHeal && hit.Caster is { Type: CharacterType.Player };

    /// <summary>The victim has at most that share of its health left.</summary>
    protected static Word IsVictimWeak(Value share) => (buff, hit) => hit.Victim.HpPercent <= share(buff, hit);

    /// <summary>False when the dealer no longer has the skill that hit.</summary>
    protected static bool HasReach(BaseBuffScript buff, Damage hit) => ReachOf(hit) > VFixedPoint.Zero;

    /// <summary>A share of the skill's range, which the row gives.</summary>
    protected static Value ShareOfReach(int place) => (buff, hit) => ReachOf(hit) * buff.Arg(place);

    protected static VFixedPoint ReachOf(Damage hit) => hit.Caster?.GetSkillByID(hit.SkillID)?.Info.AimMaxLimit ?? VFixedPoint.Zero;

    /// <summary>Who deals the hit.</summary>
    protected static Character? Dealer(BaseBuffScript buff, Damage hit) => hit.Caster;

    /// <summary>Gives the victim a buff in the carrier's own name, whoever brought this one.</summary>
    protected static Word Inflict(Value id) =>
        Do((buff, hit) => buff.HostBuff.Manager.AddBuff(buff.Target, hit.Victim, (int)id(buff, hit).ToInt, 0, false));

    protected static bool End(BaseBuffScript buff, Damage hit)
    {
        buff.Abort();
        return true;
    }

    /// <summary>Brings the carrier's skills back sooner, whether their magazines are full or not.</summary>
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
