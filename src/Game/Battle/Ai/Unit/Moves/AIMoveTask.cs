namespace DravGame;

/// <summary>A movement that goes on over many frames. Each agent has one of each kind, which begins anew for every request.</summary>
public abstract class AIMoveTask(AIMoveUnit owner, Character puppet)
{
    public enum TaskType { IdleWait, Navigate, Wander, Dodge, FollowNode, Num }

    protected AIMoveUnit Owner => owner;
    protected Character Puppet => puppet;
    protected Random Random => puppet.Engine.RandomGenerator;

    public MovePurpose Purpose { get; private set; } = MovePurpose.Num;

    public virtual void StartTask(MovePurpose purpose) => Purpose = purpose;

    /// <summary>When it is finished, and not when another task takes its place.</summary>
    public virtual void EndTask() => Purpose = MovePurpose.Num;

    public abstract void Update(VFixedPoint dt);
    public abstract bool IsTaskFinish();
    public abstract TaskType GetTaskType();
}
