using System;
using System.Collections.Generic;

namespace DravGame.Skill;

/// <summary>Buff scripts that change which skill a button has, or when a skill is available again.</summary>
sealed class SkillSwaps : BuffFamily
{
    const int SecondarySlot = 3, BlinkSkill = 2202;

    protected override Dictionary<string, Func<BaseBuffScript>> Scripts => new()
    {
        ["AssassinCombo"] = static () => new AssassinCombo(),
        ["CommonComboSkills"] = static () => new CommonComboSkills(),
        ["StMauriceCombo"] = static () => new StMauriceCombo(),
        ["StmauricePasstiveBuff"] = Started(static buff => SpendBlink(buff, buff.Arg(0))),
        ["SuperWeapon"] = static () => new SuperWeapon(),
        ["TranslocatorTag"] = static () => new HookScript
        {
            Begin = static buff => PutInSlot(buff, SecondarySlot, 0, 1),
            End = static buff => PutInSlot(buff, SecondarySlot, 1, 0),
        },
    };

    static SkillCondition? Skill(BaseBuffScript buff, int place) => buff.Target.GetSkillByID((int)buff.Arg(place).ToInt);

    static void PutInSlot(BaseBuffScript buff, int slot, SkillCondition? skill)
    {
        if (skill is null || skill.Slot == slot) return;
        // The end of a cast can itself change the skill in the slot, as in a combo, so it must come before the exchange.
        buff.Target.GetSkillBySlot(slot)?.Abort();
        buff.Target.ExchangeSkill(slot, skill.Slot);
    }

    /// <summary>Changes the skill in a slot if the slot holds the expected one. Both skills are named by arguments of the buff's row.</summary>
    static void PutInSlot(BaseBuffScript buff, int slot, int from, int to)
    {
        if (buff.Target.GetSkillBySlot(slot) is { } held && held == Skill(buff, from)) PutInSlot(buff, slot, Skill(buff, to));
    }

    static void SpendBlink(BaseBuffScript buff, VFixedPoint seconds)
    {
        if (buff.Caster?.GetSkillByID(BlinkSkill)?.Ammo is not { } ammo) return;
        ammo.Consume(VFixedPoint.One);
        ammo.LeftRegainTime = seconds;
    }

    /// <summary>Puts the next skill of a combo on the button after each use. After a long pause the combo begins anew.</summary>
    sealed class CommonComboSkills : BaseBuffScript
    {
        static readonly VFixedPoint ComboTime = VFixedPoint.Create(1.5f), AttackCd = VFixedPoint.Create(0.35f), tenth = VFixedPoint.Create(0.1f);

        readonly List<int> comboSkills = new(4);
        readonly Action abortComboAction;
        int abortComboTimer, comboSlot;

        public CommonComboSkills() => abortComboAction = AbortCombo;

        public override void OnEnter()
        {
            for (int place = 0; place < 3; place++)
            {
                if (Skill(this, place) is { } skill) comboSkills.Add(skill.SkillID);
            }
            if (comboSkills.Count == 0) Abort();
        }

        /// <summary>Restarts the timer that resets the combo. The end of the cast does so again, but a cast that is broken off has none.</summary>
        public override void OnCastSkill(int slot, int skillId)
        {
            if (slot == comboSlot && comboSkills.Contains(skillId)) AwaitNext();
        }

        public override void OnFinishSkill(int slot, int skillId)
        {
            if (comboSkills.Count == 0) return;
            if (skillId == comboSkills[0]) comboSlot = slot;
            else if (slot != comboSlot) return;
            Target.Engine.Timer.Clear(ref abortComboTimer);
            int place = comboSkills.IndexOf(skillId);
            if (place < 0) return;
            place = (place + 1) % comboSkills.Count;
            if (Target.GetSkillByID(comboSkills[place]) is not { } next) return;
            PutInSlot(this, comboSlot, next);
            Delay(next);
            if (place > 0) AwaitNext();
        }

        public override void OnEnd()
        {
            AbortCombo();
            Target.Engine.Timer.Clear(ref abortComboTimer);
            comboSkills.Clear();
        }

        /// <summary>Makes the next skill of a combo reload for a short time before it can be cast.</summary>
        static void Delay(SkillCondition skill)
        {
            if (skill.Ammo is { } ammo)
            {
                if (ammo.CurAmmo > VFixedPoint.Zero) ammo.Consume(ammo.CurAmmo);
                if (ammo.LeftRegainTime <= tenth) ammo.LeftRegainTime = AttackCd;
            }
            skill.BeginCoolDown();
        }

        void AwaitNext()
        {
            Target.Engine.Timer.Clear(ref abortComboTimer);
            abortComboTimer = Target.Engine.Timer.SetTimer(ComboTime, abortComboAction);
        }

        void AbortCombo()
        {
            if (comboSkills.Count == 0 || Target.GetSkillBySlot(comboSlot) is not { } held || held.SkillID == comboSkills[0]) return;
            PutInSlot(this, comboSlot, Target.GetSkillByID(comboSkills[0]));
        }
    }

    /// <summary>Base class of scripts in which two skills take turns in the slot of the main weapon.</summary>
    abstract class Turns : BaseBuffScript
    {
        protected bool CanChange { get; set; }
        protected bool IsCasting => Target.GetSkillBySlot(Character.MainSkillSlot)?.IsCasting() == true;

        protected void Change()
        {
            SkillCondition? first = Skill(this, 0);
            PutInSlot(this, Character.MainSkillSlot, first?.Slot == Character.MainSkillSlot ? Skill(this, 1) : first);
        }
    }

    sealed class AssassinCombo : Turns
    {
        public override void OnCastSkill(int slot, int skillId) => CanChange |= slot == Character.MainSkillSlot;

        public override void OnBuffInterval()
        {
            if (!CanChange || IsCasting) return;
            CanChange = false;
            Change();
        }
    }

    /// <summary>Lets two skills take turns in the slot of the main weapon, except while the carrier has the buff that marks a blink.</summary>
    sealed class StMauriceCombo : Turns
    {
        const int Mark = 22031;

        public override void OnEnter() => SpendBlink(this, VFixedPoint.Create(15));

        public override void OnCastSkill(int slot, int skillId) => CanChange |= slot == Character.MainSkillSlot && !HasBuff(Target, Mark);

        public override void OnAmmoChanged(int slot, VFixedPoint ammoChanged)
        {
            if (slot != Character.MainSkillSlot || ammoChanged != VFixedPoint.One || !CanChange || IsCasting) return;
            CanChange = false;
            if (!HasBuff(Target, Mark)) Change();
        }
    }

    /// <summary>Gives the carrier a large weapon until the buff ends, and then the weapon that the carrier held before.</summary>
    sealed class SuperWeapon : BaseBuffScript
    {
        const int Scoped = 25011, LearningTalent = 2515200;

        /// <summary>Talents, and the buff that each adds while the carrier has the large weapon.</summary>
        static readonly (int Talent, int Buff)[] lessons = [(2507100, 2515201), (2507200, 2515202), (2509100, 2515203), (2509200, 2515204)];

        bool isAssault;

        public override void OnEnter()
        {
            isAssault = Target.GetSkillBySlot(Character.MainSkillSlot) is { } held && held == Skill(this, 0);
            if (isAssault) PutInSlot(this, SecondarySlot, Skill(this, 3));
            PutInSlot(this, Character.MainSkillSlot, Skill(this, 2));
            RemoveBuff(Target, Scoped);
            Caster?.AnimComp.CallSafely(static model => model.ShowGun(isSniper: true));
            if (!HasBuff(Target, LearningTalent)) return;
            foreach (var (talent, buff) in lessons)
            {
                if (HasBuff(Target, talent)) AddBuff(Target, buff);
            }
        }

        public override void OnEnd()
        {
            PutInSlot(this, Character.MainSkillSlot, Skill(this, isAssault ? 0 : 1));
            if (isAssault) PutInSlot(this, SecondarySlot, Skill(this, 4));
            else AddBuff(Target, Scoped);
            Caster?.AnimComp.CallSafely(static (model, isSniper) => model.ShowGun(isSniper), !isAssault);
        }
    }
}
