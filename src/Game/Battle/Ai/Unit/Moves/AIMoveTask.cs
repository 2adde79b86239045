namespace DravGame;

/// <summary>Base class of movements that last many frames. Each agent has one task of each type, which is restarted for every request.</summary>
public abstract class AIMoveTask(AIMoveUnit owner, Character puppet)
{
    public enum TaskType { IdleWait, Navigate, Wander, Dodge, FollowNode, Num }

    /// <summary>Number of frames in a row with hardly any movement after which the character counts as blocked.</summary>
    const int Patience = 3;

    VInt3 lastPos;
    int obstructCount;

    protected AIMoveUnit Owner => owner;
    protected Character Puppet => puppet;
    protected Random Random => puppet.Engine.RandomGenerator;

    public MovePurpose Purpose { get; private set; } = MovePurpose.Num;

    public virtual void StartTask(MovePurpose purpose) => (Purpose, lastPos, obstructCount) = (purpose, Puppet.Position, 0);

    /// <summary>Called when the movement task is finished, but not when another task replaces it.</summary>
    public virtual void EndTask() => Purpose = MovePurpose.Num;

    public abstract void Update(VFixedPoint dt);
    public abstract bool IsTaskFinish();
    public abstract TaskType GetTaskType();

    /// <summary>True when the character has moved by less than a unit of the world per second for several frames. Call this in each frame of a walk.</summary>
    protected bool IsStuck(VFixedPoint dt)
    {
        obstructCount = lastPos.XZSqrDistance(Puppet.Position) / (dt * dt) < VFixedPoint.One ? obstructCount + 1 : 0;
        if (obstructCount > Patience)
        {
            obstructCount = 0;
            return true;
        }
        lastPos = Puppet.Position;
        return false;
    }
}
