/*
 * Packs the floor grid's cell states into a map record and unpacks them into the grid again. Both
 * directions walk the rows in the same order with one running cell number, so the grid must
 * already be laid out, with the same dimensions, when a record is loaded.
 */
using System.Collections.Generic;

namespace DravGame.MapData;

public sealed class FloorBlockDataLoader : MapDataLoader
{
    public void SaveFromHolder(MapDataJsonContainer json, MapDataHolder holder)
    {
        json.floorBlockArray = new FloorBlockData();
        List<BlockList> rows = holder.FloorBlockArray;
        if (rows.Count == 0 || rows[0].Count == 0) return;
        // Sized by the first row, so all rows must be equally long.
        var buffer = new TwoBitDataBuffer(rows.Count * rows[0].Count);
        int cell = 0;
        foreach (BlockList row in rows)
        {
            for (int i = 0; i < row.Count; i++) buffer.SetValue(cell++, (int)row[i].State);
        }
        (json.floorBlockArray.packedDataCount, json.floorBlockArray.packedData) = (buffer.dataCount, buffer.data);
        json.floorBlockArray.fingerprint = FloorSurvey.Fingerprint(holder);
    }

    public void LoadToHolder(MapDataJsonContainer json, MapDataHolder holder)
    {
        List<BlockList> rows = holder.FloorBlockArray;
        if (rows.Count == 0 || rows[0].Count == 0)
        {
            MDebug.LogError("Empty floor block array!");
            return;
        }
        FloorBlockData record = json.floorBlockArray;
        // A grid of 20 rows by 30 columns needs a count of exactly 600, and enough packed data to
        // hold it.
        if (record.packedDataCount != rows.Count * rows[0].Count
            || record.packedData.Length < TwoBitDataBuffer.GetCharCount(record.packedDataCount))
        {
            MDebug.LogWarning($"maps/{holder.mapExport_mapDataID}.json does not have the floor of this scene, "
                + "so computer heroes do not know where to stand: run tools/floors to measure it");
            return;
        }
        // Set only after the checks: while it is null, FloorSurvey.IsOutdated returns false
        // without a survey.
        holder.FloorFingerprint = record.fingerprint;
        var buffer = new TwoBitDataBuffer(record.packedDataCount, record.packedData);
        int cell = 0;
        foreach (BlockList row in rows)
        {
            for (int i = 0; i < row.Count; i++)
            {
                int state = buffer.GetValue(cell++);
                // The buffer's highest value is read back as COUNT instead of being cast.
                row[i].State = state == TwoBitDataBuffer._DataMaxValue ? FloorBlockState.COUNT : (FloorBlockState)state;
            }
        }
    }
}
