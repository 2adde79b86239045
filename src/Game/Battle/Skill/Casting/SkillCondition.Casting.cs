namespace DravGame.Skill;

// Passes the stages of a cast on to the character, its buffs and the player's screen.
public sealed partial class SkillCondition
{
    public void OnStateInit(SkillInstance skill)
    {
        Skill = skill;
        if (IsPositive() && Owner.SkillComp is { } skills)
        {
            if (skills.CurrentSkill is { } current && current != this) current.Abort();
            skills.CurrentSkill = this;
        }
        skill.Start();
    }

    public void OnStateEnterAttack(SkillInstance skill)
    {
        // The animation is stretched or shortened to the length of the attack.
        if (Info.RealDuration > VFixedPoint.Zero) Fx.CallSafely(static (fx, speed) => fx.ChangeSpeed(speed.ToFloat), Info.Duration / Info.RealDuration);
        if (IsPositive())
        {
            Owner.TurnOnState(CharacterStateType.CastingSkill, VFixedPoint.Create(-1));
            BattleEvents.CharacterCastPositiveSkill.Trigger(this);
        }
        Owner.Engine.BuffMgr.FireBuffEvents(Owner, BuffMgr.EventEnterAttack, Slot, SkillID);
        if (Owner.IsMainChar) BattleEvents.MainPlayerSkillEnterAttack.Trigger(this);
    }

    void ISkillStateCallback.OnResourceConsumed(SkillInstance skill) => OnResourceConsumed?.Invoke();

    public void OnStateFinishAttack(SkillInstance skill)
    {
        if (Owner.IsMainChar) BattleEvents.MainPlayerSkillFinishAttack.Trigger(this);
        Owner.Engine.BuffMgr.FireBuffEvents(Owner, BuffMgr.EventFinishAttack, Slot, SkillID);
        // Casts the weapon whose button the player has pressed during this cast.
        if (Owner.SkillComp is { } skills && skills.GetSkillBySlot(skills.CachedWeaponSlot) is { } waiting) skills.TriggerSkill(waiting);
    }

    public void OnStateRecycled(SkillInstance skill)
    {
        Skill = null;
        if (IsPositive())
        {
            Owner.TurnOffState(CharacterStateType.CastingSkill);
            Owner.SkillComp?.EndCast(keepsPress: skill.HasRunOut);
        }
        Fx.CallSafely(static fx => fx.ChangeSpeed(1));
        if (detachWhenFinished) Owner.SkillComp?.DetachSkill(this);
    }
}
