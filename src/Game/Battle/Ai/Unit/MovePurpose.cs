namespace DravGame;

/// <summary>Purpose of an agent's movement. Behaviour trees ask by purpose whether a movement is over.</summary>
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

    /// <summary>Purpose of an agent that does not move.</summary>
    Num,
}
