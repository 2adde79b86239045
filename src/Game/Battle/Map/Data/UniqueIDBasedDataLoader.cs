/*
 * Saving turns each listed object into a record, in list order. Loading takes two passes over the
 * same list: RemoveUnusedData shrinks it until it matches the records one to one, then
 * LoadJsonDataToAllSceneObjects copies record i to object i. Subclasses supply the array, the
 * list, the ID and the copying of settings. The passes depend on both sides having the same order.
 */
using System.Collections.Generic;

namespace DravGame.MapData;

/// <summary>
/// Base class of loaders that apply a map record to the scene's objects with an ID. The scene contains the objects of all variants of a map; the record lists
/// those of one variant, in the scene's order, and the loader switches off all others.
/// </summary>
public abstract class UniqueIDBasedDataLoader<JsonDataType, MapHolderDataType> : MapDataLoader
    where JsonDataType : PlacedData, new()
    where MapHolderDataType : SceneComponent
{
    protected abstract string MapDataTypeName { get; }
    protected abstract ref JsonDataType[] JsonDataArray(MapDataJsonContainer json);
    /// <summary>
    /// Must return the holder's own list, not a copy: the first pass of a load removes entries from
    /// it, and the second fetches it again.
    /// </summary>
    protected abstract List<MapHolderDataType> HolderDataList(MapDataHolder holder);
    protected abstract uint GetHolderDataID(MapHolderDataType placed);

    /// <summary>Saves the settings of a map object other than its ID and place.</summary>
    protected abstract void SaveSettings(MapHolderDataType from, JsonDataType record);

    protected abstract void LoadSettings(MapHolderDataType placed, JsonDataType record);

    public void SaveFromHolder(MapDataJsonContainer json, MapDataHolder holder) =>
        JsonDataArray(json) = [.. HolderDataList(holder).ConvertAll(GetJsonDataFromHolderData)];

    public void LoadToHolder(MapDataJsonContainer json, MapDataHolder holder)
    {
        RemoveUnusedData(json, HolderDataList(holder));
        LoadJsonDataToAllSceneObjects(json, HolderDataList(holder));
    }

    JsonDataType GetJsonDataFromHolderData(MapHolderDataType placed)
    {
        var record = new JsonDataType { id = GetHolderDataID(placed) };
        record.Take(placed.Placement);
        SaveSettings(placed, record);
        return record;
    }

    void RemoveUnusedData(MapDataJsonContainer json, List<MapHolderDataType> placed)
    {
        JsonDataType[] records = JsonDataArray(json);
        // Objects can be switched off but not created here, so too few of them end the pass with
        // the list untouched. The second pass then finds unequal counts and loads nothing.
        if (placed.Count < records.Length)
        {
            MDebug.LogError(GetAddDataErrorMsg(json));
            return;
        }
        // Entries before i are already matched. With objects 1, 2, 3, 4 and records 2, 4, object 1
        // goes at i = 0 and object 3 at i = 1, leaving 2, 4. An ID that is missing or out of order
        // uses up the rest of the list, which also switches those objects off.
        for (int i = 0; i < records.Length; i++)
        {
            while (i < placed.Count && !IsOf(records[i], placed[i])) RemoveAt(placed, i);
            if (i < placed.Count) continue;
            MDebug.LogError($"Error when parse mapDataHolder! Mismatch {MapDataTypeName} ID: {records[i].id}");
            return;
        }
        while (placed.Count > records.Length) RemoveAt(placed, placed.Count - 1);
    }

    void LoadJsonDataToAllSceneObjects(MapDataJsonContainer json, List<MapHolderDataType> placed)
    {
        JsonDataType[] records = JsonDataArray(json);
        if (placed.Count != records.Length)
        {
            MDebug.LogError(GetLoadTransformErrorMsg(json));
            return;
        }
        for (int i = 0; i < records.Length; i++)
        {
            if (!IsOf(records[i], placed[i])) continue;
            // Settings are loaded in any case, but the scene's own placement stays unless the map
            // sets this flag.
            if (json.needUpdateTransform) Place(placed[i].Placement, records[i]);
            LoadSettings(placed[i], records[i]);
        }
    }

    protected virtual void Place(Placement at, JsonDataType record) => record.Place(at);

    bool IsOf(JsonDataType record, MapHolderDataType? placed) => placed is not null && GetHolderDataID(placed) == record.id;

    static void RemoveAt(List<MapHolderDataType> placed, int index)
    {
        // The entry leaves the list even if Live() gives no object to switch off.
        if (placed[index].Live() is { } unused) unused.Object.Active = false;
        placed.RemoveAt(index);
    }

    string GetAddDataErrorMsg(MapDataJsonContainer json) =>
        $"Assumption failed. HolderDataList.Count < {MapDataTypeName}.Length."
        + $"To add {MapDataTypeName}, you must use up-to-date MapDataHolder in the build.mapDataID: {json.mapDataID}";

    string GetLoadTransformErrorMsg(MapDataJsonContainer json) =>
        $"Assumption failed. holder.{MapDataTypeName}.Count != json.{MapDataTypeName}.Length."
        + $"Call RemoveUnusedData() before load {MapDataTypeName} transforms.mapDataID: {json.mapDataID}";
}
