using System.Collections.Generic;

namespace DravGame;

/// <summary>Unit that moves an agent's character by one task at a time. A movement order holds until the next one.</summary>
public sealed class AIMoveUnit : AILogicUnit
{
    readonly MovementOper moveOper = new();
    readonly AIMoveTaskIdleWait idleWait;
    readonly AIMoveTaskNavigate navigate;
    readonly AIMoveTaskWander wander;
    readonly AIMoveTaskDodge dodge;
    readonly AIMoveTaskFollowNode followNode;
    AIMoveTask? currentTask;

    public AIMoveUnit(AIAgent owner, Character puppet) : base(owner, puppet, UnitType.Move)
    {
        idleWait = new AIMoveTaskIdleWait(this, puppet);
        navigate = new AIMoveTaskNavigate(this, puppet);
        wander = new AIMoveTaskWander(this, puppet);
        dodge = new AIMoveTaskDodge(this, puppet);
        followNode = new AIMoveTaskFollowNode(this, puppet);
    }

    public override void Init() => currentTask = null;
    public override void Destroy() => currentTask = null;

    public override void Update(VFixedPoint dt)
    {
        if (currentTask?.IsTaskFinish() == false) currentTask.Update(dt);
        if (currentTask?.IsTaskFinish() != true) return;
        currentTask.EndTask();
        currentTask = null;
    }

    /// <param name="purpose">For TraceEnemy the character follows its target until it can attack; for PickItem it follows the item.</param>
    public void Navigate(MovePurpose purpose, VInt3 dest, VFixedPoint postWaitTime)
    {
        Begin(navigate, purpose);
        navigate.InitNavigate(dest, postWaitTime);
    }

    public void IdleWait(MovePurpose purpose, VFixedPoint waitTime)
    {
        Begin(idleWait, purpose);
        idleWait.InitIdleWait(waitTime);
    }

    public void Wander(MovePurpose purpose, VFixedPoint wanderTime, VFixedPoint walkTime, VFixedPoint restTime)
    {
        Begin(wander, purpose);
        wander.InitWander(wanderTime, walkTime, restTime);
    }

    public void Dodge(MovePurpose purpose, Character? target, VFixedPoint minRange, VFixedPoint maxRange)
    {
        Begin(dodge, purpose);
        dodge.InitDodge(target, minRange, maxRange);
    }

    public void FollowNode(MovePurpose purpose, List<VInt3>? nodePointList, List<VFixedPoint>? nodeRestTimeList, FollowNodeMode followNodeMode,
        VFixedPoint followTime, int followCount)
    {
        Begin(followNode, purpose);
        followNode.InitFollowNode(nodePointList, nodeRestTimeList, followNodeMode, followTime, followCount);
    }

    /// <summary>Returns success when there is no movement or it is over, failure when the character moves for another purpose.</summary>
    public TreeStatus IsMoveTaskEnd(MovePurpose purpose)
    {
        if (currentTask is null) return TreeStatus.Success;
        if (currentTask.Purpose != purpose) return TreeStatus.Failure;
        return currentTask.IsTaskFinish() ? TreeStatus.Success : TreeStatus.Running;
    }

    public void MoveTo(VInt3 dest) => MoveFollow(dest - Puppet.Position);

    public void MoveFollow(VInt3 dir)
    {
        moveOper.Walk(dir.SetV3Y(VFixedPoint.Zero));
        Owner.PlayerOper.MovementOper = moveOper;
    }

    public void Stop()
    {
        moveOper.Stand();
        Owner.PlayerOper.MovementOper = moveOper;
    }

    void Begin(AIMoveTask task, MovePurpose purpose)
    {
        currentTask = task;
        task.StartTask(purpose);
    }
}
