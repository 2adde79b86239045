using System;
using System.IO;
using System.Linq;
using System.Text.Json;
using Assets.Scripts.AssetsExt;
using DravGame.Framework;
using Engine.Running;
using Engine.Sounds;

namespace DravGame;

// Reads the files that the last update has left in the folder for saved data, and downloads those that this update adds.
public sealed partial class ProcUpdate
{
    /// <summary>Text of the new version record, stored when all files have arrived.</summary>
    string version = "";

    /// <summary>Text of the new asset list, stored when all files have arrived.</summary>
    string assetsLast = "";

    /// <summary>True when files have to be downloaded. Without any, an error while saving the new version does no harm.</summary>
    bool hasNews;

    /// <summary>Sound files from this update and earlier ones.</summary>
    AssetData[] soundBanks = [];

    static string Saved => Loop.BackEnd.Facts.SavedFolder;

    /// <summary>Returns the version of the last update, or else the one that ships; null when the record is damaged or missing.</summary>
    static AssetVersion? ReadLocalAssetVersion()
    {
        string file = $"{Saved}/{AssetsMgtConst.Version}";
        try
        {
            return File.Exists(file) ? AssetVersion.Parse(File.ReadAllText(file)) : AssetsMgtConst.ReadBuiltIn();
        }
        catch (Exception failure) when (failure is JsonException or IOException or UnauthorizedAccessException)
        {
            MDebug.LogWarning($"The version of the last update cannot be read, so that of the shipped files is used: {failure.Message}");
            return null;
        }
    }

    /// <summary>Deletes an update that was made for another version of the program.</summary>
    static void ClearPatch()
    {
        try
        {
            FileUtils.DelFile($"{Saved}/{AssetsMgtConst.LastAssetsListName}");
            FileUtils.DelFile($"{Saved}/{AssetsMgtConst.Version}");
        }
        catch (Exception failure) when (failure is IOException or UnauthorizedAccessException)
        {
            MDebug.LogWarning($"The last update cannot be removed: {failure.Message}");
        }
        FileUtils.RemoveDir(RM.DownloadDir);
    }

    /// <summary>Downloads the assets that are newer than those of the last update, missing or damaged.</summary>
    void UpdateVersion(TableAssetsListScriptable listed)
    {
        TableAssetsListScriptable? last = ReadLastList();
        soundBanks = [.. listed.GetAllData().Values.Select(static row => row.ToAssetData())
            .Where(static data => data is { type: EResType.SoundBank, loadType: ELoadTaskType.WEB })];
        int count = 0;
        foreach (TableAssetsList row in listed.GetAllData().Values)
        {
            AssetData data = row.ToAssetData();
            // Assets of version 0 ship with the program.
            bool isHere = row.version <= 0 || last?.GetData(row.name)?.version >= row.version && DownloadedFile.IsGood(data);
            if (data.loadType != ELoadTaskType.WEB || isHere) continue;
            LoadModule.Instance.AddTask(data);
            count++;
        }
        hasNews = count > 0;
        if (!hasNews) OnLoadFinish(true, "");
        else LoadModule.Instance.StartLoadTasks(OnLoadFinish);
    }

    static TableAssetsListScriptable? ReadLastList()
    {
        string file = $"{Saved}/{AssetsMgtConst.LastAssetsListName}";
        if (!File.Exists(file)) return null;
        try
        {
            return ReadTable(File.ReadAllText(file));
        }
        catch (Exception failure) when (failure is IOException or UnauthorizedAccessException)
        {
            MDebug.LogWarning($"The list of the last update cannot be read, so all files are downloaded again: {failure.Message}");
            return null;
        }
    }

    /// <summary>Parses an asset list; null when the text is not a table.</summary>
    static TableAssetsListScriptable? ReadTable(string text)
    {
        var table = new TableAssetsListScriptable();
        try
        {
            table.LoadGameTable(text);
            return table;
        }
        catch (Exception failure) when (failure is InvalidDataException or CsvHelper.CsvFormatException)
        {
            MDebug.LogWarning($"The asset list is invalid: {failure.Message}");
            return null;
        }
    }

    void OnLoadFinish(bool success, string name)
    {
        string list = assetsLast;
        assetsLast = "";
        LoadSounds();
        bool isKept = success && Store(AssetsMgtConst.LastAssetsListName, list) && Store(AssetsMgtConst.Version, version);
        if (success && (isKept || !hasNews))
        {
            MDebug.Log("update Finish");
            Client.ChangeProcState(E_ProcType.PROC_INITIALIZE);
        }
        else GiveUp("update Failed", success ? UpdateTrouble.NotSaved : LoadModule.Instance.trouble);
    }

    /// <summary>Loads the downloaded sounds. Done also after a failed update, since each downloaded file is complete.</summary>
    void LoadSounds()
    {
        string[] files = [.. soundBanks.Where(DownloadedFile.IsGood).Select(static data => RM.PlaceIn(RM.DownloadDir, data.name)!)];
        if (files.Length == 0) return;
        try
        {
            SoundPlayer.Reload(files);
        }
        catch (Exception failure) when (failure is IOException or UnauthorizedAccessException)
        {
            MDebug.LogWarning($"The new sounds cannot be read: {failure.Message}");
        }
    }

    static bool Store(string name, string content)
    {
        if (content == "") return true;
        string place = $"{Saved}/{name}", line = content + "\n";
        try
        {
            if (!File.Exists(place) || File.ReadAllText(place) != line) DownloadedFile.Write(place, System.Text.Encoding.UTF8.GetBytes(line));
            return true;
        }
        catch (Exception failure) when (failure is IOException or UnauthorizedAccessException)
        {
            MDebug.LogWarning($"{name} cannot be saved: {failure.Message}");
            return false;
        }
    }
}
