namespace DravGame;

/// <summary>One move operation: the direction of the stick, and whether the stick is held.</summary>
public readonly record struct MoveOper(VInt3 MoveDir, bool IsValidDrag);
