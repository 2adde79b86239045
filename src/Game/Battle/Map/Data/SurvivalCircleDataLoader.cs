/*
 * Copies the settings of the one safe circle between the scene and a map's record, with the
 * record's valid flag telling whether the map has a circle at all.
 */
namespace DravGame.MapData;

public sealed class SurvivalCircleDataLoader : MapDataLoader
{
    /// <summary>
    /// Without a circle below the holder, a fresh record with valid still false replaces the old
    /// one, so no stale settings survive a save.
    /// </summary>
    public void SaveFromHolder(MapDataJsonContainer json, MapDataHolder holder) =>
        json.survivalCircle = holder.Object.Below<SurvivalCircle>() is not { } circle ? new() : new()
        {
            valid = true,
            ID = circle.Id,
            StartTime = circle.StartTime,
            Infos = circle.Infos,
            OutCircleBuffId = circle.OutCircleBuffId,
            OutCircleBuffId2 = circle.OutCircleBuffId2,
            ModelBaseRadius = circle.ModelBaseRadius,
        };

    public void LoadToHolder(MapDataJsonContainer json, MapDataHolder holder)
    {
        SurvivalCircleData record = json.survivalCircle;
        // An invalid record changes nothing: a circle that the scene contains keeps its settings.
        if (!record.valid) return;
        if (holder.Object.Below<SurvivalCircle>() is not { } circle)
        {
            MDebug.LogError("Cannot find survival circle under MapDataHolder");
            return;
        }
        circle.Id = record.ID;
        circle.StartTime = record.StartTime;
        circle.Infos = record.Infos;
        circle.OutCircleBuffId = record.OutCircleBuffId;
        circle.OutCircleBuffId2 = record.OutCircleBuffId2;
        circle.ModelBaseRadius = record.ModelBaseRadius;
    }
}
