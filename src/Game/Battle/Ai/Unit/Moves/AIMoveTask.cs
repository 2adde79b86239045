namespace DravGame;

/// <summary>A movement that goes on over many frames. Each agent has one of each kind, which begins anew for every request.</summary>
public abstract class AIMoveTask(AIMoveUnit owner, Character puppet)
{
    public enum TaskType { IdleWait, Navigate, Wander, Dodge, FollowNode, Num }

    /// <summary>Slow frames in a row after which the character counts as blocked.</summary>
    const int Patience = 3;

    VInt3 lastPos;
    int obstructCount;

    protected AIMoveUnit Owner => owner;
    protected Character Puppet => puppet;
    protected Random Random => puppet.Engine.RandomGenerator;

    public MovePurpose Purpose { get; private set; } = MovePurpose.Num;

    public virtual void StartTask(MovePurpose purpose) => (Purpose, lastPos, obstructCount) = (purpose, Puppet.Position, 0);

    /// <summary>Called when it is finished, and not when another task takes its place.</summary>
    public virtual void EndTask() => Purpose = MovePurpose.Num;

    public abstract void Update(VFixedPoint dt);
    public abstract bool IsTaskFinish();
    public abstract TaskType GetTaskType();

    /// <summary>Asked in each frame of a walk: it came less than a unit a second forward, several frames in a row.</summary>
    protected bool IsStuck(VFixedPoint dt)
    {
        obstructCount = lastPos.XZSqrDistance(Puppet.Position) / (dt * dt) < VFixedPoint.One ? obstructCount + 1 : 0;
        lastPos = Puppet.Position;
        if (obstructCount <= Patience) return false;
        obstructCount = 0;
        return true;
    }
}
