/*
 * Maps script names to factories for scripts that change damage by distance, victim state or kind
 * of hit, or that hand out buffs. Paired entries split hits at a share of the reach: one side uses
 * IsWithin, the other IsBeyond. StandingStill needs memory between events, so it is a class of its
 * own, and its factory creates a new instance with its own timer.
 */
using System;
using System.Collections.Generic;

namespace DravGame.Skill;

sealed class MarksmanTalents : BuffFamily
{
    protected override Dictionary<string, Func<BaseBuffScript>> Scripts => new()
    {
        ["GS211A"] = Dealt(Of(201, 221), HasReach, IsWithin(ShareOfReach(0)), Scale(Arg(1))),
        ["GS211B"] = Dealt(Of(201, 221), HasReach, IsBeyond(ShareOfReach(0)), Scale(Arg(1))),
        ["GS215A"] = Dealt(Of(201, 221), Is(CharacterStateType.Transparent), Scale(Arg(0))),
        ["SGS_Sniper_Red_1"] = Dealt(IsAutoAttack, IsSneak, Amplify(Arg(0))),
        ["SGS_Sniper_Purple_1"] = Dealt(IsAutoAttack, IsBeyond(ShareOfReach(0)), Amplify(Arg(1))),
        ["SGS_Sniper_Purple_2"] = Dealt(IsAutoAttack, IsWithin(ShareOfReach(0)), Amplify(Arg(1))),
        ["SGS_Sniper_Blue_2"] = Dealt(IsAutoAttack, IsCriticalOrVital, Give(Victim, Arg(0))),
        ["SGS_Sniper_Red_2"] = Taken(IsFromHero, Give(Carrier, Arg(0))),
        ["SGS_Sniper_Yellow_1"] = static () => new StandingStill(),
    };

    /// <summary>Gives the carrier a buff after it has stood still outside of fights for a while, and renews the buff for as long as it stands still.</summary>
    sealed class StandingStill : BaseBuffScript
    {
        static readonly VFixedPoint step = VFixedPoint.Create(0.1f), wait = VFixedPoint.Create(2);

        /// <summary>
        /// Position at the previous interval, so movement is measured per interval and not from
        /// where the wait began.
        /// </summary>
        VInt3 perviousPosition;
        VFixedPoint invisibleReadyTime;

        /// <summary>
        /// Without this start value, the first interval would measure the distance from the default
        /// position.
        /// </summary>
        public override void OnEnter() => perviousPosition = Target.Position;
        /// <summary>
        /// A cast in any slot restarts the wait.
        /// </summary>
        public override void OnCastSkill(int slot, int skillId) => invisibleReadyTime = VFixedPoint.Zero;

        public override void OnBuffInterval()
        {
            // Time is added before the checks, so a disturbed interval counts for nothing. With an
            // interval of 0.5, the fourth calm one in a row reaches 2.
            invisibleReadyTime += Info.EffectTrgInterval;
            // Height is dropped, so purely vertical movement does not count.
            VFixedPoint moved = (Target.Position - perviousPosition).SetV3Y(VFixedPoint.Zero).magnitude;
            if (!Target.IsOutOfBattle || moved >= step) invisibleReadyTime = VFixedPoint.Zero;
            perviousPosition = Target.Position;
            // The timer keeps its value here, so each further calm interval adds the buff again.
            if (invisibleReadyTime >= wait) AddBuff(Target, (int)Arg(0).ToInt);
        }
    }
}
