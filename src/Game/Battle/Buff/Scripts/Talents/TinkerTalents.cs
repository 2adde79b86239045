/*
 * Maps script names to factories for scripts that pass buffs to summons or react to damage dealt.
 * Summon entries name the kind of summon and then one or more buff IDs, or leave the ID to the
 * buff's arguments. Damage entries filter by skill or by a buff on the victim.
 */
using System;
using System.Collections.Generic;

namespace DravGame.Skill;

/// <summary>Talents that mostly give buffs to the hero's helpers, even to those built later.</summary>
sealed class TinkerTalents : BuffFamily
{
    /// <summary>
    /// The first two IDs select summons, while Pegs and OtherPegs select hits by skill, so the two
    /// groups are not interchangeable.
    /// </summary>
    const int Helper = 702, StumblePlate = 703, Pegs = 1001001, OtherPegs = 1001021;

    /// <summary>ID of the buff on characters who stand on a stumble plate.</summary>
    const int Stumbling = 11;

    /// <summary>
    /// Argument meaning varies by entry: in SGS_Engineer_Red_2_c the second argument is the buff ID
    /// to look for and the first the amplification, whereas SGS_Engineer_Red_2_a uses the first as
    /// a buff ID.
    /// </summary>
    protected override Dictionary<string, Func<BaseBuffScript>> Scripts => new()
    {
        ["GS704B"] = ToSummons(Helper, 704201, 704202),
        ["GS707A"] = ToSummons(Helper, 707101, 707102),
        ["GS707B"] = ToSummons(Helper, 707201),
        ["GS709B"] = ToSummons(Helper, 709201, 709202),
        ["GS711A"] = ToSummons(Helper, 711101),
        ["GS711B"] = ToSummons(StumblePlate, 711201),
        ["GS715A2"] = ToSummons(Helper, 715103),
        ["GS711A1"] = Dealt(Carries(Victim, Stumbling), Scale(Arg(0))),
        ["GS715A3"] = Dealt(Of(Pegs), Give(Carrier, Arg(0))),
        ["SGS_Engineer_AddBuffRobot"] = ToSummonsArg(Helper),
        ["SGS_Engineer_Purple_1_a"] = Dealt(Carries(Victim, Stumbling), Amplify(Arg(0))),
        ["SGS_Engineer_Red_2_a"] = Dealt(Of(Pegs, OtherPegs), Give(Victim, Arg(0))),
        ["SGS_Engineer_Red_2_c"] = Dealt(IsAutoAttack, Carries(Victim, Arg(1)), Amplify(Arg(0))),
        ["SGS_Engineer_Yellow_2_a"] = Dealt(Of(Pegs, OtherPegs), Give(Dealer, Arg(0))),
    };
}
