namespace DravGame;

/// <summary>Stages of a match that can go into overtime.</summary>
public enum MatchStage
{
    Normal,
    NormalFinish,
    Overtime,
    OvertimeFinish,
    End,
}
