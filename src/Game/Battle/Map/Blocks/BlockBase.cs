namespace DravGame;

/// <summary>Base class of the cells of the map's floor.</summary>
public abstract class BlockBase(SceneObject? owner, ArrayPt arrayPt, float yCoordinate)
{
    /// <summary>Scene object that shows the cell in the map tools; null in matches.</summary>
    public SceneObject? Owner = owner;

    public ArrayPt ArrayPt = arrayPt;

    /// <summary>Height of the ground in the floor cell.</summary>
    public float YCoordinate = yCoordinate;

    public abstract void SetState(FloorBlockState state);

    /// <summary>Changes the floor cell to the next state, and from the last state to the first.</summary>
    public abstract void SetStateRecursively();

    public virtual void SetY(float y)
    {
        YCoordinate = y;
        if (Owner.Live()?.Placement is { } at) at.LocalPosition = at.LocalPosition with { Y = y };
    }
}
