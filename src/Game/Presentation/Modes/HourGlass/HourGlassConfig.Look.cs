using System.Collections.Generic;

namespace DravGame;

// A map's settings for the look of the cargo that the camps fight for.
public sealed partial class HourGlassConfig
{
    /// <summary>Barrels of camp 1. One of them appears for each piece of cargo that the camp has taken.</summary>
    public List<SceneObject> camp1Barrels = [];

    /// <summary>Barrels of camp 2. One of them appears for each piece of cargo that the camp has taken.</summary>
    public List<SceneObject> camp2Barrels = [];

    public DotActor? DotActor;

    /// <summary>Template of the panel with the score.</summary>
    public string TreasureUiPath = "Prefabs/UI/Canvas-Treasure";

    /// <summary>Path of the template of the panel that shows how far the cargo is captured.</summary>
    public string HourGlassOccupyUiPath = "Prefabs/UI/Canvas-HourGlassOccupy";

    /// <summary>Templates of the rings around the cargo's spot: taken by the viewer's camp, by the enemies, and by neither.</summary>
    public string[] EffectObjPaths =
    [
        "Effects/Common/eff_JianTou_Blue2.prefab", "Effects/Common/eff_JianTou_Red2.prefab", "Effects/Common/eff_JianTou_White2.prefab",
    ];

    public float ShowEffectScale = 1;
}
