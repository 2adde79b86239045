/*
 * Hands a list of points to a patrol state and forwards enter and update calls to it; until points
 * are set, an update does nothing.
 */
using System.Collections.Generic;

namespace DravGame;

/// <summary>AI of a character that patrols between points and waits at each.</summary>
public sealed class FixedPatrolAI : StateBaseAI
{
    readonly FixedPatrolState fixedPatrolState;

    public FixedPatrolAI(Character owner, string aiString) : base(owner, aiString) => fixedPatrolState = new FixedPatrolState(this);

    /// <summary>
    /// Points are appended, so a second call lengthens the patrol instead of replacing it.
    /// </summary>
    public void SetPatrolPoints(List<PatrolInfo> points)
    {
        if (points.Count == 0) MDebug.LogError("You are running a FixedPatrolAI, but without PatrolInfo!");
        else fixedPatrolState.SetPatrolPoints(points);
    }

    public void OnEnterFixedPatrolState() => fixedPatrolState.OnEnter();
    public void OnUpdateFixedPatrolState() => fixedPatrolState.OnUpdate();
    public bool FixedPatrolStateTransition() => fixedPatrolState.Transition();
}
