using System.Collections.Generic;

namespace DravGame;

/// <summary>A monster that finds, follows and attacks heroes, and patrols meanwhile.</summary>
public partial class MonsterHighAI : BtBaseAI
{
    public void SetPatrolPoints(List<PatrolInfo> points) { }
}
