/*
 * Ties talent names to effects on damage taken, speed and vital hits. Most are built from shared
 * parts, and VitalRun alone keeps its own record between hits.
 */
using System;
using System.Collections.Generic;

namespace DravGame.Skill;

sealed class FurnaceTalents : BuffFamily
{
    /// <summary>
    /// GS511B reads Arg(0) as a percentage: 25 gives a factor of 1 - 25 / 100 = 0.75.
    /// </summary>
    protected override Dictionary<string, Func<BaseBuffScript>> Scripts => new()
    {
        ["GS511B"] = Taken(IsHarm, static (buff, hit) => IsMarked(buff, hit.Caster), Scale(static (buff, _) => VFixedPoint.One - buff.Arg(0) / 100)),
        ["GS515B"] = static () => new HealthTrack(CharacterPropertyType.SPD, threshold: 2, heal: 1),
        ["SurGS515B"] = static () => new HealthTrack(CharacterPropertyType.SPD),
        ["SGS_Flamethrower_Purple_2"] = Taken(IsBeyond(Arg(0)), Soften(Arg(1))),
        ["SGS_Flamethrower_Red_1"] = static () => new HookScript { FinishSkill = Hover },
        ["SGS_Flamethrower_Red_2"] = static () => new VitalRun(),
        ["SGS_Flamethrower_Yellow_2"] = static () => new WoundBonus(threshold: 2),
    };

    /// <summary>
    /// Either of the two buffs is enough, and a hit without a dealer is never reduced.
    /// </summary>
    static bool IsMarked(BaseBuffScript buff, Character? dealer) =>
        dealer is not null && (dealer.FindBuff((int)buff.Arg(1).ToInt) ?? dealer.FindBuff((int)buff.Arg(2).ToInt)) is not null;

    static void Hover(BaseBuffScript buff, int slot, int skill)
    {
        if (skill == buff.Arg(0).ToInt) buff.AddBuff(buff.Target, (int)buff.Arg(1).ToInt);
    }

    /// <summary>
    /// Gives the last victim a buff after enough vital hits within a number of frames. Vital hits have met a special condition of their skill.
    /// </summary>
    sealed class VitalRun : BaseBuffScript
    {
        /// <summary>
        /// Ticks of the latest vital hits, oldest first, cut back to the wanted number after each
        /// hit.
        /// </summary>
        readonly Queue<int> ticks = new();

        public override void OnMakeDamage(Damage damage)
        {
            if (!damage.IsVital || !IsAutoAttack(this, damage)) return;
            int now = Target.Engine.Ticks;
            long wanted = Arg(1).ToInt;
            ticks.Enqueue(now);
            if (ticks.Count > wanted) ticks.Dequeue();
            // With 3 hits wanted within 60 frames, hits at 100, 130 and 160 succeed, as 160 - 100
            // = 60. The queue is not emptied, so a hit at 170 succeeds again, counted from 130.
            if (ticks.Count == wanted && now - ticks.Peek() <= Arg(0).ToInt) AddBuff(damage.Victim, (int)Arg(2).ToInt);
        }
    }
}
