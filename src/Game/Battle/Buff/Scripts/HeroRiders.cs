/*
 * Maps script names to factories, nearly all of them rules assembled from the shared parts of the
 * base class: a filter by skill, further conditions, then an effect. The base class creates this
 * family once and merges its table with those of the other families, so a name that is used twice
 * makes the loading of all scripts fail. Strengths come from the buff's row through its arguments,
 * while skill and buff IDs are fixed here.
 */
using System;
using System.Collections.Generic;

namespace DravGame.Skill;

/// <summary>Buff scripts of talents that add an effect to one of their hero's own skills.</summary>
sealed class HeroRiders : BuffFamily
{
    /// <summary>
    /// Shared by all scripts that use it, which works because the buff arrives as an argument at
    /// each call.
    /// </summary>
    static readonly Action<BaseBuffScript> followGuard = SummonsGain(1099231);

    protected override Dictionary<string, Func<BaseBuffScript>> Scripts => new()
    {
        ["TS1D3"] = Dealt(Of(101, 121), IsCritical, Drain(Caster, Arg(0))),
        ["TS2D3"] = Dealt(Of(201, 221), IsCritical, Give(Victim, 299431)),
        ["TS3D3"] = Dealt(Of(301, 321, 331), static (buff, hit) =>
        {
            // The argument is a share, not a percentage: 0.05 against 1000 maximum health adds 50.
            hit.Amount += hit.Victim.MaxHP * buff.Arg(0);
            return true;
        }),
        ["TS4D3"] = Dealt(Of(421), Chance(Arg(0)), Give(Victim, 499431)),
        ["TS6D3"] = Dealt(Of(601), Give(Dealer, 699431)),
        ["TS7A1"] = ToSummons(702, 799111),
        ["TS7A2"] = ToSummons(702, 799121, 799122),
        ["TS7A3"] = ToSummons(702, 799131, 799132, 799133),
        ["TS7B2"] = ToSummons(702, 799221, 799222),
        ["TS7B3"] = ToSummons(702, 799231, 799232),
        ["TS7C2"] = ToSummons(702, 799321),
        ["TS7D3"] = ToSummons(702, 799431),
        ["TS7D31"] = Dealt(Of(1001001, 1001021), Drain(Caster, Arg(0))),
        ["TS9D3"] = Dealt(Of(921), Drain(Caster, Arg(0))),
        ["TS10B3"] = static () => new HookScript { Begin = followGuard, CastSkill = FollowNewGuard },
        ["TS11D3"] = Dealt(Of(1102, 1103, 1109), Drain(Caster, Arg(0))),
        ["TS12D3"] = Dealt(Of(1201), IsVictimSlowed, Scale(Arg(0))),
        ["TS13D3"] = Dealt(Of(1301), Give(Victim, 1399431)),
        ["TS15D3"] = Dealt(Of(1501), Give(Victim, 1599431)),
        ["TS16C3"] = Dealt(Of(1601), IsVital, HastenSkill(Arg(0), 1603)),
        ["TS16D3"] = Dealt(Of(1601), IsParasolFull, static (buff, hit) =>
        {
            // Adds a flat amount, whatever the size of the hit or the victim's health.
            hit.Amount += buff.Arg(0);
            return true;
        }),
        ["TS17A1"] = ToSummons(1701, 1799111),
        ["TS17A3"] = ToSummons(1701, 1799131),
        ["TS17B2"] = ToSummons(1701, 1799221),
        ["TS20D3"] = Dealt(Of(2001), Chance(Percent(0)), Give(Victim, 2099431)),
        ["TS24D3"] = Dealt(IsVital, Give(Carrier, 2499431)),
        ["TS25D3"] = Cast(2509, Gain(2599431)),
    };

    /// <summary>
    /// One full buff of the two is enough. Without a caster both lookups give null, which counts as
    /// not full.
    /// </summary>
    static bool IsParasolFull(BaseBuffScript buff, Damage hit) => IsFull(buff.Caster?.FindBuff(1615200)) || IsFull(buff.Caster?.FindBuff(16011));

    /// <summary>
    /// With a limit of 5, four stacks are not full and five are; a finished buff never counts.
    /// </summary>
    static bool IsFull(BuffInstance? buff) => buff is { IsFinished: false } && buff.CurrentStackCount >= buff.Info.MaxStackTimes;

    /// <summary>Gives the talent's buff to a guard that the hero has just summoned. The guard exists as soon as the summoning skill begins.</summary>
    static void FollowNewGuard(BaseBuffScript buff, int skill)
    {
        if (skill == 1001) followGuard(buff);
    }
}
