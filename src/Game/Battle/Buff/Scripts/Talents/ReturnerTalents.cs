/*
 * Maps script names to factories for scripts that heal, drain or shorten the reload of the Wrap
 * skill. HitAfterHit links two events: damage from the main weapon sets a mark, and the next ammo
 * change in the main slot reads and clears it to decide whether the streak buff stays.
 */
using System;
using System.Collections.Generic;

namespace DravGame.Skill;

sealed class ReturnerTalents : BuffFamily
{
    const int Hatpin = 1301, Wrap = 1302;

    protected override Dictionary<string, Func<BaseBuffScript>> Scripts => new()
    {
        ["GS1311A"] = Mend(Company.Friend, isNear: false, static buff => buff.Arg(1)),
        ["GS1311B"] = Mend(Company.Friend, isNear: true, static buff => buff.Arg(1)),
        ["IOGS1311A"] = Mend(Company.Enemy, isNear: false, static buff => buff.Arg(1)),
        ["IOGS1311B"] = Mend(Company.Friend, isNear: true, static buff => buff.Arg(1)),
        ["GS1315A"] = Dealt(Of(Hatpin), IsCritical, IsOnHero, Cut(Arg(0), Wrap)),
        ["GS1315B"] = Dealt(Of(1303, 1309), Drain(Caster, Arg(0))),
        ["SGS_Andrey_Red_1"] = Finished(Wrap, GainArg(0, 1)),
        ["SGS_Andrey_Yellow_1"] = Dealt(IsAutoAttack, IsCriticalOrVital, HastenSkill(ForHeroes(0, 1), Wrap)),
        ["SGS_Andrey_Yellow_2"] = static () => new HitAfterHit(),
    };

    /// <summary>Gives the carrier a buff for as long as no shot misses.</summary>
    sealed class HitAfterHit : BaseBuffScript
    {
        /// <summary>
        /// True when the main weapon has hit since the last ammo change in the main slot.
        /// </summary>
        bool weaponHitMark;

        /// <summary>
        /// The mark is combined with |=, so later damage from another source cannot erase a hit
        /// already noted.
        /// </summary>
        public override void OnMakeDamage(Damage damage) => weaponHitMark |= IsAutoAttack(this, damage);

        public override void OnAmmoChanged(int slot, VFixedPoint ammoChanged)
        {
            // Ammo changes of other skills must not use up the mark.
            if (slot != Character.MainSkillSlot) return;
            int streak = (int)Arg(0).ToInt;
            // The first argument is the ID of the buff to add, and also of the one to end when
            // there was no hit.
            if (weaponHitMark) AddBuff(Target, streak);
            else Target.FindBuff(streak)?.Abort();
            // Cleared after the decision, so one hit cannot vouch for the next shot as well.
            weaponHitMark = false;
        }
    }
}
