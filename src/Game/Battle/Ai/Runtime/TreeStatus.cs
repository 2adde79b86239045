namespace DravGame;

/// <summary>What came of a node, or of an operation that a node called.</summary>
public enum TreeStatus
{
    Invalid,
    Success,
    Failure,
    Running,
}
