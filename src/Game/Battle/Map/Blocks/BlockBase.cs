namespace DravGame;

/// <summary>A cell of the floor.</summary>
public abstract class BlockBase(SceneObject? owner, ArrayPt arrayPt, float yCoordinate)
{
    /// <summary>Only the map tools give cells a look.</summary>
    public SceneObject? Owner = owner;

    public ArrayPt ArrayPt = arrayPt;

    /// <summary>The height of the ground.</summary>
    public float YCoordinate = yCoordinate;

    public abstract void SetState(FloorBlockState state);

    /// <summary>On to the next state, after the last to the first.</summary>
    public abstract void SetStateRecursively();

    public virtual void SetY(float y)
    {
        YCoordinate = y;
        if (Owner.Live()?.Placement is { } at) at.LocalPosition = at.LocalPosition with { Y = y };
    }
}
