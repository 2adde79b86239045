using System;
using System.Collections.Generic;

namespace DravGame.Skill;

/// <summary>Buff scripts of heroes who collect energy: a full bar gives a buff, or a skill spends the energy.</summary>
sealed class EnergyBars : BuffFamily
{
    protected override Dictionary<string, Func<BaseBuffScript>> Scripts => new()
    {
        ["ArrowBuff"] = static () => new ArrowBuff(),
        ["AssassinBuff"] = static () => new AssassinBuff(),
        ["M4SpeedUpBuff"] = static () => new M4SpeedUpBuff(),
        ["NursePassiveBuff"] = static () => new NursePassiveBuff(),
        ["SpiderPassiveBuff"] = static () => new SpiderPassiveBuff(),
    };

    /// <summary>Energy bar that fills with the damage of the bow.</summary>
    sealed class ArrowBuff : EnergyBarBuff
    {
        const int Reward = 46, LongBow = 621;

        /// <summary>Whether the last shot of the long bow was drawn with the buff that the full energy bar gives.</summary>
        bool wasDrawnFast;

        public override void OnMakeDamage(Damage damage)
        {
            if (damage.SkillID is 601 or LongBow) ChargeEnergy(damage.Amount);
            if (!IsFull) return;
            AddBuff(damage.Caster, Reward);
            Empty();
        }

        public override void OnCastSkill(int slot, int skillId) => wasDrawnFast = skillId == LongBow && HasBuff(Caster, Reward);

        /// <summary>After one shot of the long bow, removes the buff. A shot at close range has hit by now, and may itself have filled the bar.</summary>
        public override void OnFinishSkill(int slot, int skillId)
        {
            if (skillId == LongBow && wasDrawnFast) RemoveBuff(Caster, Reward);
        }
    }

    /// <summary>Energy bar that fills with rifle hits, twice as fast with critical ones.</summary>
    sealed class M4SpeedUpBuff : EnergyBarBuff
    {
        const int Reward = 37;

        public override void OnMakeDamage(Damage damage)
        {
            if (damage.SkillID is 101 or 121) ChargeEnergy(damage.IsCritical ? VFixedPoint.Two : VFixedPoint.One);
            if (!IsFull) return;
            // Restarts the buff that a full energy bar gives, instead of stacking it.
            RemoveBuff(damage.Caster, Reward);
            AddBuff(damage.Caster, Reward);
            Empty();
        }
    }

    sealed class NursePassiveBuff : EnergyBarBuff
    {
        const int Reward = 53;

        public override void OnMakeDamage(Damage damage)
        {
            if (damage.SkillID == 801) ChargeEnergy(VFixedPoint.One);
            if (!IsFull) return;
            AddBuff(damage.Caster, Reward);
            Empty();
        }
    }

    /// <summary>Energy bar that fills with strikes. Energy makes the dash stronger, and with enough energy also the ultimate.</summary>
    sealed class AssassinBuff : EnergyBarBuff
    {
        const int Dash = 303, DashPrice = 2, Ultimate = 309, UltimatePrice = 4;

        /// <summary>Energy above which the hero's dash is stronger, and costs energy.</summary>
        static readonly VFixedPoint dashLimit = VFixedPoint.One;

        /// <summary>Energy above which the hero's ultimate is stronger, and costs energy.</summary>
        static readonly VFixedPoint ultimateLimit = VFixedPoint.Create(3);

        readonly CastBonus dash = new(), ultimate = new();

        protected override bool IsShown => false;

        public override void OnMakeDamage(Damage damage)
        {
            if (damage.SkillID is 301 or 321) ChargeEnergy(VFixedPoint.One);
            else if (damage.SkillID == 331) ChargeEnergy(VFixedPoint.Two);
        }

        /// <summary>Adds energy and rounds the sum to a whole number, since the bar drains by fractions.</summary>
        protected override void ChargeEnergy(VFixedPoint num)
        {
            base.ChargeEnergy(num);
            RoundEnergy();
        }

        public override void OnCastSkill(int slot, int skillId)
        {
            if (skillId == Dash) dash.TakeBack();
            else if (skillId == Ultimate) ultimate.TakeBack();
            if (skillId == Dash && EnergyNum > dashLimit && Target.GetSkillByID(Dash)?.Info is { } strike)
            {
                foreach (SkillPropertyType type in CastBonus.Damages) dash.Add(strike, type, strike.Base[type]);
            }
            else if (skillId == Ultimate && EnergyNum > ultimateLimit && Target.GetSkillByID(Ultimate)?.Info is { } finale)
                ultimate.Add(finale, SkillPropertyType.ScriptArg0, VFixedPoint.Two - finale.Base.ScriptArg0);
        }

        public override void OnFinishSkill(int slot, int skillId)
        {
            if (skillId == Dash)
            {
                dash.TakeBack();
                if (EnergyNum > dashLimit) ReduceEnergy(VFixedPoint.Create(DashPrice));
            }
            else if (skillId == Ultimate)
            {
                ultimate.TakeBack();
                if (EnergyNum > ultimateLimit) ReduceEnergy(VFixedPoint.Create(UltimatePrice));
            }
        }

        public override void OnEnd()
        {
            dash.TakeBack();
            ultimate.TakeBack();
        }
    }

    /// <summary>Energy bar that fills with kills and assists, and makes the next ultimate stronger.</summary>
    sealed class SpiderPassiveBuff : EnergyBarBuff
    {
        const int Ultimate = 909;

        readonly CastBonus bonus = new();

        protected override bool IsShown => false;

        public override void OnKill(Character victim) => Collect(victim, VFixedPoint.Two);
        public override void OnAssist(Character? killer, Character victim) => Collect(victim, VFixedPoint.One);

        public override void OnCastSkill(int slot, int skillId)
        {
            if (skillId != Ultimate) return;
            bonus.TakeBack();
            if (EnergyNum <= VFixedPoint.Zero || Target.GetSkillByID(Ultimate)?.Info is not { } skill) return;
            foreach (SkillPropertyType type in CastBonus.Damages) bonus.Add(skill, type, EnergyNum);
        }

        public override void OnFinishSkill(int slot, int skillId)
        {
            if (skillId != Ultimate) return;
            bonus.TakeBack();
            ReduceEnergy(EnergyNum);
        }

        public override void OnEnd() => bonus.TakeBack();

        void Collect(Character victim, VFixedPoint energy)
        {
            if (victim.Type == CharacterType.Player) ChargeEnergy(energy);
        }
    }

    /// <summary>Raises attributes of a skill for one cast, and afterwards takes back exactly what it has added.</summary>
    sealed class CastBonus
    {
        public static readonly SkillPropertyType[] Damages =
            [SkillPropertyType.MinDamage, SkillPropertyType.StdDamage, SkillPropertyType.HeadshotDamage];

        readonly List<(SkillPropertyType Type, VFixedPoint Value)> added = new(Damages.Length);
        SkillInfo? skill;

        public void Add(SkillInfo skill, SkillPropertyType type, VFixedPoint value)
        {
            this.skill = skill;
            skill.Buff[type] += value;
            added.Add((type, value));
        }

        /// <summary>Ends the bonus. To be called before each cast, too, since a cast that is broken off after its strike fires no event at its end.</summary>
        public void TakeBack()
        {
            foreach (var (type, value) in added) skill!.Buff[type] -= value;
            added.Clear();
            skill = null;
        }
    }
}
