namespace DravGame;

/// <summary>Result of a tree node, or of an agent's method that a node called.</summary>
public enum TreeStatus
{
    Invalid,
    Success,
    Failure,
    Running,
}
