using System.Collections.Generic;
using System.Text;

namespace DravGame;

/// <summary>How often each object of the map was used, by object id.</summary>
public sealed class SceneDataCountInfo
{
    public readonly CountMap JumpboardStats = [], PortalStats = [], MonsterGeneratorStats = [], RunesGeneratorStats = [], AirAreaStats = [];
    public readonly Dictionary<int, TriggerAreaCountInfo> TriggerAreaStats = [];

    /// <summary>Centres of the survival circle, one for each stage.</summary>
    public readonly List<Vec3> SurvivalCircleStats = [];

    public override string ToString()
    {
        var text = new StringBuilder();
        Write("\n  JumpboardStats", JumpboardStats);
        Write("\n  PortalStats", PortalStats);
        Write("\n  MonsterGeneratorStats", MonsterGeneratorStats);
        Write("\n  RunesGeneratorStats", RunesGeneratorStats);
        Write("\n  AirAreaStats", AirAreaStats);
        text.Append("\n TriggerAreaStats\n  {");
        foreach (TriggerAreaCountInfo area in TriggerAreaStats.Values)
            text.Append($"\n    {{\n      ID:{area.ID}\n      ActiveCnt:{area.ActiveCount}\n      OccupyCnt:{area.OccupyCount}\n    }}");
        return text.Append("\n  }\n").ToString();

        void Write(string heading, CountMap counts)
        {
            text.Append(heading).Append("\n  {");
            foreach (CountInfo count in counts.Values) text.Append($"\n    {{\n      ID:{count.ID}\n      Count:{count.Count}\n    }}");
        }
    }
}

public sealed class CountMap : Dictionary<int, CountInfo>
{
    public void Record(int id)
    {
        if (!TryGetValue(id, out var count)) Add(id, count = new CountInfo { ID = id });
        count.Count++;
    }
}

public sealed class CountInfo
{
    public int ID, Count;
}

/// <summary>A switch of the map: how often it was activated, and how often it was taken.</summary>
public sealed class TriggerAreaCountInfo
{
    public int ID, ActiveCount, OccupyCount;
}
