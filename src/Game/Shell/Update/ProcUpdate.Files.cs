using System;
using System.IO;
using System.Linq;
using System.Text.Json;
using Assets.Scripts.AssetsExt;
using DravGame.Framework;
using Engine.Running;
using Engine.Sounds;

namespace DravGame;

// What the last update has left in the saved data, and what this one adds to it.
public sealed partial class ProcUpdate
{
    /// <summary>Versions that are written down when everything has come.</summary>
    string version = "", assetsLast = "";

    /// <summary>Something is downloaded. Else nothing is lost if nothing can be written down.</summary>
    bool hasNews;

    /// <summary>Files with sounds, of this update and of earlier ones.</summary>
    AssetData[] soundBanks = [];

    static string Saved => Loop.BackEnd.Facts.SavedFolder;

    /// <summary>The version that was updated to, else the one that ships. A damaged one counts as none.</summary>
    static AssetVersion? ReadLocalAssetVersion()
    {
        string file = $"{Saved}/{AssetsMgtConst.Version}";
        try
        {
            return File.Exists(file) ? AssetVersion.Parse(File.ReadAllText(file)) : AssetsMgtConst.ReadBuiltIn();
        }
        catch (Exception failure) when (failure is JsonException or IOException or UnauthorizedAccessException)
        {
            MDebug.LogWarning($"The version of the last update cannot be read, so it starts anew: {failure.Message}");
            return null;
        }
    }

    /// <summary>Deletes a patch that was made for another program than this one.</summary>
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

    /// <summary>What has grown newer since the last update, and what is missing or damaged.</summary>
    void UpdateVersion(TableAssetsListScriptable listed)
    {
        TableAssetsListScriptable? last = ReadLastList();
        soundBanks = [.. listed.GetAllData().Values.Select(static row => row.ToAssetData())
            .Where(static data => data is { type: EResType.SoundBank, loadType: ELoadTaskType.WEB })];
        int count = 0;
        foreach (TableAssetsList row in listed.GetAllData().Values)
        {
            AssetData data = row.ToAssetData();
            // Version 0 ships with the program.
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
            MDebug.LogWarning($"The list of the last update cannot be read, so everything comes anew: {failure.Message}");
            return null;
        }
    }

    /// <summary>Null for a text that is no table.</summary>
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
            MDebug.LogWarning($"That is no list of assets: {failure.Message}");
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

    /// <summary>Also after a failure: whatever has come is whole.</summary>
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
