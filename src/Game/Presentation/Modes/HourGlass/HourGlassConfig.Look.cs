using System.Collections.Generic;

namespace DravGame;

// What a map shows of the cargo.
public sealed partial class HourGlassConfig
{
    /// <summary>One of them appears for each piece of cargo that the camp has taken.</summary>
    public List<SceneObject> camp1Barrels = [], camp2Barrels = [];

    public DotActor? DotActor;

    /// <summary>Panels of the match: the score, and how far the cargo is taken.</summary>
    public string TreasureUiPath = "Prefabs/UI/Canvas-Treasure", HourGlassOccupyUiPath = "Prefabs/UI/Canvas-HourGlassOccupy";

    /// <summary>Around the spot of the cargo: while it is ours, theirs, and nobody's.</summary>
    public string[] EffectObjPaths =
    [
        "Effects/Common/eff_JianTou_Blue2.prefab", "Effects/Common/eff_JianTou_Red2.prefab", "Effects/Common/eff_JianTou_White2.prefab",
    ];

    public float ShowEffectScale = 1;
}
