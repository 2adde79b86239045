using DravGame.Skill;

namespace DravGame;

/// <summary>AI state that fires the character's main weapon at a target whenever possible.</summary>
public sealed class AttackState : AIState
{
    readonly SkillCondition? mainSkill;
    readonly bool isFaceDirection;

    /// <summary>Squared range of the main weapon, in units of the world, as it was when the AI state was created.</summary>
    readonly VFixedPoint attackRange;

    Character? attackTarget;

    /// <param name="isFaceDirection">True to turn the character towards its target.</param>
    public AttackState(StateBaseAI stateAI, bool isFaceDirection) : base(stateAI)
    {
        mainSkill = Owner.GetSkillBySlot(Character.MainSkillSlot);
        this.isFaceDirection = isFaceDirection;
        VFixedPoint reach = mainSkill?.Info.MaxRange ?? VFixedPoint.Zero;
        attackRange = reach * reach;
    }

    public void SetAttackTarget(Character? target) => attackTarget = target;

    /// <summary>True when the main weapon, or the skill that reloads it, is ready.</summary>
    public bool CanAttack() => mainSkill?.Ammo is { IsReloading: false }
        || mainSkill is not null && Owner.GetSkillByID(mainSkill.ReloadSkillID)?.Ammo is { IsReloading: false };

    public bool IsTargetInMyAttackRange() =>
        attackTarget is { Alive: true } && (attackTarget.Position - Owner.Position).sqrMagnitude <= attackRange;

    public override void OnUpdate()
    {
        if (!CanAttack() || !IsTargetInMyAttackRange() || !attackTarget!.CanBeAimmedBy(Owner)) return;
        VInt3 aim = (attackTarget.Position - Owner.Position).SetV3Y(VFixedPoint.Zero);
        Owner.AimingVector = aim;
        Owner.SetSkillAimingVector(Character.MainSkillSlot, aim);
        if (isFaceDirection) Owner.SetFaceDirection(aim);
        Owner.TriggerSkill(Character.MainSkillSlot);
        Owner.CurrentSkill?.EnterAttack();
    }

    public void StopAttack()
    {
        Owner.CurrentSkill?.Abort();
        if (isFaceDirection) Owner.AimingVector = VInt3.zero;
    }

    public override void OnExit()
    {
        base.OnExit();
        StopAttack();
    }

    public override bool Transition() => false;
}
