namespace DravGame;

/// <summary>An operation of the movement stick.</summary>
public sealed class MovementOper
{
    public VInt3 MoveDir;

    /// <summary>Phase of the touch on the stick, as a value of <see cref="DravGame.InputType"/>.</summary>
    public int InputType;

    /// <summary>True when the stick is far enough from its middle to count as a move.</summary>
    public bool IsValidDrag;

    /// <summary>Sets the operation to that of a stick that is held in a direction.</summary>
    public void Walk(VInt3 direction) => (MoveDir, InputType, IsValidDrag) = (direction, (int)DravGame.InputType.Drag, true);

    /// <summary>Sets the operation to that of a stick that is released.</summary>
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
