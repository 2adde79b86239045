namespace DravGame;

/// <summary>Why an agent moves. It can be asked whether the movement for one purpose is over.</summary>
public enum MovePurpose
{
    Wander,
    Patrol,
    TraceEnemy,
    GoBackHome,
    PickItem,
    UseItem,
    Flee,
    CureFriend,
    OccupyArea,
    OccupyStaticsPoint,
    RunCircle,
    GotoTranferGate,

    /// <summary>None.</summary>
    Num,
}
