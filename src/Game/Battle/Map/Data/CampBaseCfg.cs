using System.Collections.Generic;

namespace DravGame;

/// <summary>Marks of the camps on the small map.</summary>
[Saved]
public sealed class CampBaseCfg
{
    public Colour enemyCol = new(1, 0, 0), myBaseCol = new(0, 0, 1);
    public List<CampBaseCfgItem> cfgs = [];
}

[Saved]
public sealed class CampBaseCfgItem
{
    public int Camp;
    public Vec3 scale = Vec3.One;
    public Vec3 rotation;
    public Placement? transPos;

    /// <summary>Colour of the camp's mark on the small map. Chosen during the match, since it depends on the player's own camp.</summary>
    public Colour col;
}
