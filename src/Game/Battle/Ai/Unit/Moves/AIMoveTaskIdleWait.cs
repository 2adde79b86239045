/*
 * Stops the character once at the start, then adds up frame time until it exceeds the limit.
 */
namespace DravGame;

/// <summary>Movement task in which the character stands still.</summary>
public sealed class AIMoveTaskIdleWait(AIMoveUnit owner, Character puppet) : AIMoveTask(owner, puppet)
{
    VFixedPoint waitTime, waitMaxTime;

    public void InitIdleWait(VFixedPoint waitMaxTime) => this.waitMaxTime = waitMaxTime;

    public override void StartTask(MovePurpose purpose)
    {
        base.StartTask(purpose);
        waitTime = VFixedPoint.Zero;
        Owner.Stop();
    }

    /// <summary>
    /// The comparison is strict, so a limit of 0 still lasts until an update adds time.
    /// </summary>
    public override bool IsTaskFinish() => waitTime > waitMaxTime;
    public override TaskType GetTaskType() => TaskType.IdleWait;
    public override void Update(VFixedPoint dt) => waitTime += dt;
}
