namespace DravGame;

/// <summary>Movement task that alternates short walks and rests.</summary>
public sealed class AIMoveTaskWander(AIMoveUnit owner, Character puppet) : AIMoveTask(owner, puppet)
{
    public enum WanderState { StartWalk, Walking, StartRest, Resting }

    const int LeastTurn = 120, LargestTurn = 240;
    static readonly VFixedPoint longest = VFixedPoint.Create(1.5f);

    WanderState wanderState;

    /// <summary>Seconds since the character began to wander.</summary>
    VFixedPoint wanderTime;

    /// <summary>Seconds after which the character stops wandering; below 0 for never.</summary>
    VFixedPoint wanderMaxTime;

    /// <summary>Seconds left of the wandering character's current walk or rest.</summary>
    VFixedPoint leftTime;

    /// <summary>Average seconds for which a wandering character walks before it rests.</summary>
    VFixedPoint walkMaxTime;

    /// <summary>Average seconds for which a wandering character rests before it walks on.</summary>
    VFixedPoint restMaxTime;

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

    /// <summary>Returns a random direction, roughly back to where the character came from.</summary>
    VInt3 GetWalkDir() => FMath.Trig.CalcAnotherVector(Puppet.FaceDirection, VFixedPoint.Create(Random.Range(LeastTurn, LargestTurn)));
}
