using System.Collections.Generic;

namespace DravGame;

/// <summary>Walks from point to point and waits at each.</summary>
public partial class FixedPatrolAI : StateBaseAI
{
    public void SetPatrolPoints(List<PatrolInfo> points) { }
}
