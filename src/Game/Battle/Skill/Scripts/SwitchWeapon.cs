/*
 * Swaps the main weapon and the third-slot skill within an attack frame. CanCast refuses while the
 * caster has the Locked buff, and otherwise asks the base class. OnBeforeAttackFrame returns
 * false, so FireAttackFrame stops there, without damage or projectile.
 */
namespace DravGame.Skill.SkillScript;

/// <summary>Switches between assault and sniper rifle, and exchanges the skill in the third slot.</summary>
public sealed class SwitchWeapon : WeaponChange
{
    const int Locked = 25091, Scoped = 25011, SecondarySlot = 3;

    public override bool CanCast() => HasBuff(Caster, Locked) ? Refuse(CastFailure.CannotSwitchWeapon) : base.CanCast();

    public override bool OnBeforeAttackFrame(int currentAttackFrame)
    {
        int assault = Whole(Info.ScriptArg0), sniper = Whole(Info.ScriptArg1);
        int first = Whole(Info.ScriptArg2), second = Whole(Info.ScriptArg3);
        // Both slots are read before either is refilled, and each toggles on its own. An empty or
        // unknown main slot gives false, so assault goes in.
        bool isToSniper = Caster.GetSkillBySlot(Character.MainSkillSlot)?.SkillID == assault;
        bool isToSecond = Caster.GetSkillBySlot(SecondarySlot)?.SkillID == first;

        PutInSlot(Character.MainSkillSlot, isToSniper ? sniper : assault);
        if (isToSniper) FireBuff(Caster, Scoped);
        else Engine.BuffMgr.RemoveBuff(Caster, Scoped);
        Condition.Fx.CallSafely(static (fx, isToSniper) => fx.GetBlackboard().SetData("ToSniper", isToSniper), isToSniper);
        Caster.AnimComp.CallSafely(static (model, isSniper) => model.ShowGun(isSniper), isToSniper);
        PutInSlot(SecondarySlot, isToSecond ? second : first);
        return false;
    }
}
