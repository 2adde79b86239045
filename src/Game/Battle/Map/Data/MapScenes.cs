using System.Collections.Generic;
using DravGame.MapData;
using Engine.Content;
using Engine.Physics;

namespace DravGame;

/// <summary>Checks that a scene has what a match needs. In an incomplete scene heroes appear at one place or fall, and no other message says why.</summary>
public static class MapScenes
{
    /// <summary>Height above a spawn point at which the search for ground begins, in units of the world.</summary>
    const float Above = 1;

    /// <summary>Length of the downward search for ground, in units of the world: deeper than any pit.</summary>
    const float Depth = 20;

    /// <summary>Returns a description of each fault in the loaded scene; empty when the scene is complete.</summary>
    public static IEnumerable<string> FindFaults(int map)
    {
        if (TableMapScriptable.Get()?.GetData(map) is not { } row || TableMapUIScriptable.Get()?.GetData(row.MapMode) is not { } mode) yield break;
        string file = $"scenes/{row.LogicScene}.xml";
        if (MapDataHolder.Instance.Live() is not { } holder)
        {
            yield return $"{file} has no MapDataHolder, which tells a match where everything is";
            yield break;
        }
        if (holder.mapExport_mapDataID is { Length: > 0 } record && Store.Load<TextAsset>("maps/" + record) is null)
            yield return $"{file} names the record maps/{record}.json, which does not exist";
        if (FloorSurvey.IsOutdated(holder))
            yield return $"maps/{holder.mapExport_mapDataID}.json has another floor than {file}, so computer heroes may get stuck: run tools/floors to measure it";
        if ((BirthRule)mode.BirthRule == BirthRule.BySpawnPoints && holder.HeroSpwanPoints.Count == 0)
            yield return $"{file} has no heroSpwanPoints, at which heroes appear";
        for (int camp = 1; (BirthRule)mode.BirthRule == BirthRule.ByCamps && camp <= row.CampCount; camp++)
        {
            if (holder.GetCampConfig(camp) is not { } config) yield return $"{file} has no camp {camp} among its campConfigHolders";
            else if (config.SpawnPositions.Length == 0) yield return $"{file} has no spawnPositions for camp {camp}";
            else if (!Rays.Below(config.SpawnPositions[0].Position + Vec3.Up * Above, Depth, LayerManager.Mask.AllBlockBlink, out _))
                yield return $"{file} has no floor below the spawnPositions of camp {camp}";
        }
        foreach (BaseArea area in holder.Object.AllBelow<BaseArea>())
        {
            // Areas that the map's record leaves out are switched off, and areas without an ID are only decoration.
            if (area.AreaID > 0 && area.Object.Active && !holder.Areas.Contains(area))
                yield return $"{file} has the area \"{area.Object.Name}\", which does nothing: the MapDataHolder does not name it among its areas";
        }
    }
}
