namespace DravGame;

/// <summary>How a player moved the movement stick.</summary>
public sealed class MovementOper
{
    public VInt3 MoveDir;

    /// <summary>A number of <see cref="DravGame.InputType"/>.</summary>
    public int InputType;

    /// <summary>Far enough to count as a move.</summary>
    public bool IsValidDrag;

    public void CopyFrom(MovementOper other)
    {
        MoveDir = other.MoveDir;
        InputType = other.InputType;
        IsValidDrag = other.IsValidDrag;
    }

    public static MovementOper Clone(MovementOper other)
    {
        var clone = new MovementOper();
        clone.CopyFrom(other);
        return clone;
    }

    public override string ToString() =>
        $"MovementOper:{{MoveDir={MoveDir.vec3}, InputType={InputType}, IsValidDrag={IsValidDrag}}}";
}
