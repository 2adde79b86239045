/*
 * Supplies the scripts for four buffs of survival matches, and makes a new script object for each
 * use so that its fields belong to one buff. The two damage scripts look up their map event when
 * the buff starts, then read its damage anew at each interval, so they follow the event as it
 * changes. The other two turn off states that they do not turn on themselves.
 */
using System;
using System.Collections.Generic;

namespace DravGame.Skill;

/// <summary>Buff scripts of survival matches: damage outside the safe circle, damage by the wandering fire, and protection at the start.</summary>
sealed class SurvivalBuffs : BuffFamily
{
    protected override Dictionary<string, Func<BaseBuffScript>> Scripts => new()
    {
        ["CircleSurviveDamageBuff"] = static () => new CircleSurviveDamageBuff(),
        ["GodFireDamageBuff"] = static () => new GodFireDamageBuff(),
        ["SurvivalInvincible"] = static () => new SurvivalInvincible(),
        ["Survival_Silenced"] = static () => new Survival_Silenced(),
    };

    /// <summary>Damages the buff's carrier outside the safe circle by a share of its full health. The stage of the circle gives this share.</summary>
    sealed class CircleSurviveDamageBuff : BaseBuffScript
    {
        const int OutSurvivalCircle = 0;

        SurvivalCircle? circle;

        /// <summary>
        /// Stays null without live map data or such an event, and the intervals then deal no
        /// damage.
        /// </summary>
        public override void OnEnter() => circle = MapDataHolder.Instance.Live()?.GetMapEvent<SurvivalCircle>(EventType.SurvivalCircle);

        public override void ShowToViewer()
        {
            if (Target.IsMainChar) BattleEvents.InBattleScreenEffectShow.Trigger(OutSurvivalCircle);
        }

        public override void OnBuffInterval()
        {
            // The share is taken from MaxHP, not CurrHP, so a wounded carrier is dealt as much as
            // a healthy one.
            if (circle is not null) HostBuff.DealDamage(Target, circle.DamagePercent / 100 * Target.MaxHP, null, skillID: -1, type: DamageType.SurvivalCircle);
        }

        public override void OnEnd()
        {
            // Repeats the check of ShowToViewer, so the end of another character's buff does not
            // hide the effect on the main character's screen.
            if (Target.IsMainChar) BattleEvents.InBattleScreenEffectHide.Trigger(OutSurvivalCircle);
        }
    }

    sealed class GodFireDamageBuff : BaseBuffScript
    {
        GodFire? godFire;

        public override void OnEnter() => godFire = MapDataHolder.Instance.Live()?.GetMapEvent<GodFire>(EventType.GodFire);

        public override void OnBuffInterval()
        {
            if (godFire is not null) HostBuff.DealDamage(Target, godFire.NormalDamage, null, skillID: -1, type: DamageType.GodFire);
        }
    }

    /// <summary>Protects the buff's carrier until it attacks or leaves its place.</summary>
    sealed class SurvivalInvincible : BaseBuffScript
    {
        static readonly VFixedPoint farthest = VFixedPoint.Create(2);

        VInt3 ownerOriginPosition;

        public override void OnEnter() => ownerOriginPosition = Target.Position;
        /// <summary>
        /// Runs on damage dealt, so an attack that hits nobody leaves the protection in place.
        /// </summary>
        public override void OnMakeDamage(Damage damage) => Expose();

        public override void OnBuffInterval()
        {
            // Measures from the starting point and ignores height: a move of (1, 5, 1) counts as
            // about 1.41 and keeps the protection, while (2, 0, 0) reaches the limit and ends it.
            if ((Target.Position - ownerOriginPosition).SetV3Y(VFixedPoint.Zero).magnitude >= farthest) Expose();
        }

        void Expose()
        {
            Target.TurnOffState(CharacterStateType.CannotDamage);
            Abort();
        }
    }

    sealed class Survival_Silenced : BaseBuffScript
    {
        public override void OnEnd()
        {
            Target.TurnOffState(CharacterStateType.Silenced);
            Target.TurnOffState(CharacterStateType.Disarm);
        }
    }
}
