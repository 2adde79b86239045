namespace DravGame;

/// <summary>The clock of a match that may run into overtime.</summary>
public enum MatchStage
{
    Normal,
    NormalFinish,
    Overtime,
    OvertimeFinish,
    End,
}
