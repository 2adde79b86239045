using System.Collections.Generic;

namespace DravGame;

/// <summary>How the small map marks the camps.</summary>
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

    /// <summary>That of the side on which the camp is for the viewer.</summary>
    public Colour col;
}
