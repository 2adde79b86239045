using DravGame.AI.BTAction;
using DravGame.Skill;

namespace DravGame;

/// <summary>AI of monsters that stand still and shoot the enemies in reach.</summary>
public class MonsterLowAI : BtBaseAI
{
    readonly SkillCondition? mainSkill;
    readonly AutoAttack autoAttack;
    readonly WaitFrames waitForFindEnemy = new(15);
    Character? attackTarget;

    public MonsterLowAI(Character owner) : base(owner)
    {
        autoAttack = new AutoAttack(this, false);
        waitForFindEnemy.SetRunStart(false);
        mainSkill = owner.GetSkillBySlot(Character.MainSkillSlot);
    }

    /// <summary>Seconds since the match began.</summary>
    protected VFixedPoint Now => Owner.Engine.Dt * Owner.Engine.Ticks;

    public bool InMyAttackRange()
    {
        VFixedPoint reach = mainSkill?.Info.MaxRange ?? VFixedPoint.Zero;
        return attackTarget is not null && (attackTarget.Position - Owner.Position).sqrMagnitude <= reach * reach;
    }

    public void SetRotateSpeed(VFixedPoint rotateSpeed) => Owner.RotateSpeed = rotateSpeed;

    /// <summary>True about once a second, when the monster may search for an enemy. The parameter has no effect.</summary>
    public bool WaitForFindEnemy(int waitFrame) => waitForFindEnemy.Update();

    public bool CanAttackEnemy() => autoAttack.CanAttackEnemy();

    /// <summary>Keeps the current target while it can be attacked, else searches for another one. True when there is a target.</summary>
    public bool LockAttackTarget()
    {
        if (!autoAttack.CanAttackEnemy() || !autoAttack.CanIContinueToAttackEnemy()) attackTarget = autoAttack.FindEnemyCanBeAttacked();
        return attackTarget is not null;
    }

    public virtual TreeStatus AttackNoMove() => Run(autoAttack);

    public void EnterIdle() => BeIdle();
}
