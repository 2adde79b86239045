namespace DravGame;

/// <summary>Walks a little, rests a little, and so on.</summary>
public sealed class AIMoveTaskWander(AIMoveUnit owner, Character puppet) : AIMoveTask(owner, puppet)
{
    public enum WanderState { StartWalk, Walking, StartRest, Resting }

    const int LeastTurn = 120, LargestTurn = 240;
    static readonly VFixedPoint longest = VFixedPoint.Create(1.5f);

    WanderState wanderState;

    /// <summary>Seconds since the start, and to the end; an end below 0 never comes.</summary>
    VFixedPoint wanderTime, wanderMaxTime;

    /// <summary>Left of this walk or rest, and what each is about.</summary>
    VFixedPoint leftTime, walkMaxTime, restMaxTime;

    public void InitWander(VFixedPoint wanderTime, VFixedPoint walkTime, VFixedPoint restTime) =>
        (wanderMaxTime, walkMaxTime, restMaxTime) = (wanderTime, walkTime, restTime);

    public override void StartTask(MovePurpose purpose)
    {
        base.StartTask(purpose);
        (wanderTime, wanderMaxTime, wanderState) = (VFixedPoint.Zero, VFixedPoint.Zero, WanderState.StartWalk);
    }

    public override void EndTask()
    {
        base.EndTask();
        (wanderTime, wanderMaxTime) = (VFixedPoint.Zero, VFixedPoint.Zero);
        Owner.Stop();
    }

    public override bool IsTaskFinish() => wanderMaxTime >= VFixedPoint.Zero && wanderTime >= wanderMaxTime;
    public override TaskType GetTaskType() => TaskType.Wander;

    public override void Update(VFixedPoint dt)
    {
        wanderTime += dt;
        switch (wanderState)
        {
            case WanderState.StartWalk:
                Owner.MoveFollow(GetWalkDir());
                leftTime = Random.Range(VFixedPoint.Half, longest) * walkMaxTime;
                wanderState = WanderState.Walking;
                break;
            case WanderState.StartRest:
                Owner.Stop();
                leftTime = Random.Range(VFixedPoint.Half, longest) * restMaxTime;
                wanderState = WanderState.Resting;
                break;
            default:
                leftTime -= dt;
                if (leftTime <= VFixedPoint.Zero) wanderState = wanderState == WanderState.Walking ? WanderState.StartRest : WanderState.StartWalk;
                break;
        }
    }

    /// <summary>A direction roughly back to where it came from.</summary>
    VInt3 GetWalkDir() => FMath.Trig.CalcAnotherVector(Puppet.FaceDirection, VFixedPoint.Create(Random.Range(LeastTurn, LargestTurn)));
}
