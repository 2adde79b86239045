using System.Collections.Generic;

namespace DravGame;

/// <summary>A monster that finds, follows and attacks heroes, and patrols meanwhile.</summary>
public abstract class MonsterHighAI(Character owner) : BtBaseAI(owner)
{
    public void SetPatrolPoints(List<PatrolInfo> points) { }
}
