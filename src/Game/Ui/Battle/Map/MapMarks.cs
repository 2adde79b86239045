using System;
using System.Collections.Frozen;
using DravGame;
using Engine.Ui;

namespace SmallMap;

/// <param name="Layer">Returns the parent in the small map of all marks of this kind.</param>
/// <param name="KeepsSize">Whether marks of this kind keep their size on the screen when the large map is zoomed.</param>
/// <param name="IsUpright">Whether marks of this kind stay upright when the map is turned.</param>
/// <param name="Spare">Number of marks of this kind that are made in advance.</param>
public sealed record MapMark(Type Type, string Template, Func<SmallMapMgr, RectPlacement> Layer, bool KeepsSize = false, bool IsUpright = false, int Spare = 0);

/// <summary>Every kind of mark on the maps.</summary>
public static class MapMarks
{
    public static readonly MapMark[] All =
    [
        new(typeof(OccupyAreaIndicator), "Prefabs/UI/PointIndicator", Events),
        new(typeof(CircleIndicator), "Prefabs/UI/CircleIndicator.prefab", Events, Spare: 1),
        new(typeof(GodFireIndicator), "Prefabs/UI/GodFireIndicator.prefab", Events),
        // No template path, because each capture area provides the template of its own mark.
        new(typeof(PlayerOccupyAreaIndicator), "", Events, IsUpright: true),
        new(typeof(CampBaseIndicator), "Prefabs/UI/CampBase_Indicator.prefab", Things),
        new(typeof(TriggerAreaIndicator), "Prefabs/UI/TriggerAreaIndicator", Things, IsUpright: true),
        new(typeof(MonsterIndicator), "Prefabs/UI/Monster_Indicator.prefab", Things, KeepsSize: true, IsUpright: true, Spare: 10),
        new(typeof(TurretIndicator), "Prefabs/UI/TurretIndicator.prefab", Things, IsUpright: true, Spare: 1),
        new(typeof(AirDropBoxIndicator), "Prefabs/UI/AirDropBox_Indicator.prefab", Things, KeepsSize: true, IsUpright: true),
        new(typeof(RunesIndicator), "Prefabs/UI/RunesIndicator", Things, KeepsSize: true, IsUpright: true),
        new(typeof(ItemIndicator), "Prefabs/UI/Item_Indicator.prefab", Things, KeepsSize: true, IsUpright: true),
        new(typeof(MapMarkIndicator), "Prefabs/UI/MapMarkIndicator.prefab", static map => map.MapMarkRoot, KeepsSize: true, IsUpright: true),
        new(typeof(PlayerExposeIndicator), GameConst.UIFxRadarExpose, static map => map.fxRoot),
        new(typeof(CharacterIndicator), "Prefabs/UI/CharacterIndicator.prefab", static map => map.characterRoot, KeepsSize: true, Spare: 10),
    ];

    static readonly FrozenDictionary<Type, MapMark> byType = All.ToFrozenDictionary(static mark => mark.Type);

    public static MapMark Of(Type type) => byType[type];

    static RectPlacement Events(SmallMapMgr map) => map.MapEventRoot;
    static RectPlacement Things(SmallMapMgr map) => map.monsterRoot;
}
