namespace DravGame;

/// <summary>How a player moved the movement stick.</summary>
public sealed class MovementOper
{
    public VInt3 MoveDir;

    /// <summary>A number of <see cref="DravGame.InputType"/>.</summary>
    public int InputType;

    /// <summary>Far enough to count as a move.</summary>
    public bool IsValidDrag;

    /// <summary>The stick is held in that direction.</summary>
    public void Walk(VInt3 direction) => (MoveDir, InputType, IsValidDrag) = (direction, (int)DravGame.InputType.Drag, true);

    /// <summary>The stick is let go.</summary>
    public void Stand() => (MoveDir, InputType, IsValidDrag) = (VInt3.zero, (int)DravGame.InputType.Up, false);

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
