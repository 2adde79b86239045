using DravGame.Skill;

namespace DravGame;

/// <summary>Fires the main weapon at its target whenever it can.</summary>
public sealed class AttackState : AIState
{
    readonly SkillCondition? mainSkill;
    readonly bool isFaceDirection;

    /// <summary>Square of the weapon's range as it was at first.</summary>
    readonly VFixedPoint attackRange;

    Character? attackTarget;

    /// <param name="isFaceDirection">Turns to whom it fires at.</param>
    public AttackState(StateBaseAI stateAI, bool isFaceDirection) : base(stateAI)
    {
        mainSkill = Owner.GetSkillBySlot(Character.MainSkillSlot);
        this.isFaceDirection = isFaceDirection;
        VFixedPoint reach = mainSkill?.Info.MaxRange ?? VFixedPoint.Zero;
        attackRange = reach * reach;
    }

    public void SetAttackTarget(Character? target) => attackTarget = target;

    /// <summary>The weapon, or the one that fills its magazine, is ready.</summary>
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
