using System.Diagnostics.CodeAnalysis;
using System.Text.Json;
using DravGame.Framework;
using Engine.Content;

namespace DravGame.MapData;

/// <summary>Finds the records of maps and reads them.</summary>
public static class MapDataToJsonUtility
{
    public const string _MapDataAssetLoadPath = "Generate/MapDataBase/";
    public const string _MapDataAssetWritePath = "Assets/Resources/Generate/MapDataBase/";

    /// <summary>Folder of the map records that ship with the program.</summary>
    const string BuiltInFolder = "maps/";

    /// <summary>JSON format of the map records.</summary>
    internal static readonly JsonSerializerOptions Json = new()
    {
        IncludeFields = true,
        IgnoreReadOnlyProperties = true,
        RespectNullableAnnotations = true,
        WriteIndented = true,
    };

    /// <summary>Applies a map record to the scene. Without a record of that name the scene stays as it is.</summary>
    public static void LoadFromAsset(string mapDataID, MapDataHolder holder)
    {
        if (string.IsNullOrEmpty(mapDataID)) return;
        if (LoadFromScriptableAsset(mapDataID, out var record) || LoadFromJsonAsset(mapDataID, out record)) record.LoadToHolder(holder);
    }

    /// <summary>Finds a map record among the downloaded resources that is stored as a finished object instead of JSON text. False when there is none.</summary>
    public static bool LoadFromScriptableAsset(string mapDataID, [NotNullWhen(true)] out MapDataJsonContainer? record) =>
        (record = RM.Instance.GetResource<MapDataJsonContainer>(GetScriptableAssetReadPath(mapDataID))) is not null;

    /// <summary>Reads a map record from a downloaded JSON text, else from the one that ships with the program.</summary>
    public static bool LoadFromJsonAsset(string mapDataID, [NotNullWhen(true)] out MapDataJsonContainer? record)
    {
        record = null;
        TextAsset? text = RM.Instance.GetResource<TextAsset>(GetJsonAssetReadPath(mapDataID)) ?? Store.Load<TextAsset>(BuiltInFolder + mapDataID);
        if (text is null) return false;
        try
        {
            record = JsonSerializer.Deserialize<MapDataJsonContainer>(text.Text, Json);
        }
        catch (JsonException failure)
        {
            MDebug.LogWarning($"{BuiltInFolder}{mapDataID}.json: {failure.Message}");
        }
        if (record is null) MDebug.LogError("Failed to parse json object for map data.");
        return record is not null;
    }

    public static string GetJsonAssetReadPath(string mapDataID) => _MapDataAssetLoadPath + mapDataID;
    public static string GetScriptableAssetReadPath(string mapDataID) => _MapDataAssetLoadPath + mapDataID;

    // The map tools write map records by the methods below. Scripts that are shared with these tools may call them, but the game writes nothing.
    public static string GetJsonAssetWritePath(string mapDataID) => _MapDataAssetWritePath + mapDataID + ".txt";
    public static string GetScriptableAssetWritePath(string mapDataID) => _MapDataAssetWritePath + mapDataID + ".asset";
    public static string GetMapDataIDFromSceneName() => "";
    public static MapDataJsonContainer? MapDataHolderToJsonObject(string mapDataID, MapDataHolder holder) => null;
    public static void SaveMapDataToAsset(string mapDataID, MapDataHolder holder) { }
    public static void SaveJsonObjectToJsonAsset(string mapDataID, MapDataJsonContainer record) { }
    public static void SaveJsonObjectToScriptableAsset(string mapDataID, MapDataJsonContainer record) { }
}
