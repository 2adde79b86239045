using System.Collections.Generic;

namespace DravGame;

/// <summary>Commands one character for its behaviour tree.</summary>
public partial class AIAgent
{
    public void SetGeneratePatrolInfo(List<PatrolInfo> points) { }
}
