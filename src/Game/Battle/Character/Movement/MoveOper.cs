namespace DravGame;

/// <summary>One wish to move: where the stick points, and whether it is held.</summary>
public readonly record struct MoveOper(VInt3 MoveDir, bool IsValidDrag);
