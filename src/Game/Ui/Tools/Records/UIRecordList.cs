using System;
using System.Collections.Generic;
using System.Globalization;
using System.IO;
using System.IO.Compression;
using System.Linq;
using System.Threading;
using DravGame.Framework;
using Engine.Platform;
using Engine.Running;
using Engine.Ui;
using Wendar;

namespace DravGame;

/// <summary>Lists the matches that were recorded on this machine, to play them again, to delete them, or to send them to the developers.</summary>
public sealed class UIRecordList : SceneComponent
{
    /// <summary>Id of the text in place of the map's name for a recording whose file is damaged, or whose map no longer exists.</summary>
    const int Unplayable = 10450;

    /// <summary>Template of a row in the list of recordings.</summary>
    public SceneObject recordPrototype = null!;
    public LongList List = null!;
    public Text Nothing = null!;

    /// <summary>
    /// Note about a chosen recording of another build. Recordings hold only what the players did, and this build may calculate another match from it.
    /// </summary>
    public SceneObject OtherBuild = null!;

    public Button Play = null!, Delete = null!, Upload = null!;

    readonly List<RecordFacade> listRecords = [];
    readonly Dictionary<SceneObject, RecordFacade> shown = [];

    /// <summary>The first chosen recording, which is the one to play; null for none. Deleting and sending apply to all chosen recordings.</summary>
    RecordFacade? Chosen => listRecords.Find(static record => record.IsChosen);

    static string Folder => Loop.BackEnd.Facts.SavedFolder + "/Records";

    public override void OnCreated()
    {
        Play.OnClick.Add(PlayChosen);
        Delete.OnClick.Add(DeleteChosen);
        Upload.OnClick.Add(UploadChosen);
        SoundAdaptor.LetKeysClick(Object);
        // Recordings can only be sent if there is a server for them.
        Upload.Object.Active = Deployment.Current.RecordServer != "";
    }

    public override void OnEnabled()
    {
        listRecords.Clear();
        // Another window may have recorded a match since this one was opened.
        Preferences.Refresh(static key => key.Contains("_Record_"));
        if (Directory.Exists(Folder))
        {
            var logs = Directory.EnumerateFiles(Folder, "*_Log_*.dump").GroupBy(static file => Path.GetFileName(file).Split('_')[0])
                .ToDictionary(static files => files.Key, static files => files.Last());
            foreach (string file in Directory.EnumerateFiles(Folder, "*_Record_*.dump").OrderByDescending(File.GetLastWriteTime))
            {
                if (RecordFacade.Read(file) is not { } record) continue;
                record.LogFilepath = logs.GetValueOrDefault(record.BattleId);
                listRecords.Add(record);
            }
        }
        Refresh();
    }

    public override void OnDisabled() => listRecords.Clear();

    public void OnExit() => Object.Destroy();

    static void Say(SceneObject row, string path, string text) => DravUIUtility.SetText(row.Placement.Find(path)?.Object, text);

    void Refresh()
    {
        Nothing.Object.Active = listRecords.Count == 0;
        Play.IsLocked = Delete.IsLocked = Upload.IsLocked = Chosen is null;
        OtherBuild.Active = Chosen is { Map: not null } record && record.Build != AssetsMgtConst.BuildNum;
        List.Show(listRecords.Count, recordPrototype, Make, Fill);
    }

    void Make(SceneObject row)
    {
        row.Active = true;
        row.Get<Toggle>()!.OnChanged.Add(isOn =>
        {
            shown[row].IsChosen = isOn;
            Refresh();
        });
    }

    void Fill(SceneObject row, int number)
    {
        RecordFacade record = shown[row] = listRecords[number];
        row.Get<Toggle>()!.SetQuietly(record.IsChosen);
        row.Placement.Find("Place")!.Object.Active = record.Map is not null;
        DravUIUtility.SetImage(row.Placement.Find("Place")!.Object, "Place/" + record.Map?.LogicScene);
        var face = row.Placement.Find("Face/Avatar")!.Object.Get<Image>()!;
        face.Sprite = record.Player is { } player ? DravUIUtility.FaceOf(player.character_id, player.skin_id) : null;
        face.Draws = face.Sprite is not null;
        Say(row, "Text_Map", record.Map is { } map ? StringMgr.GetStrByID(eStringTypeEnum.Map, map.Description)
            : StringMgr.GetStrByID(eStringTypeEnum.UI, Unplayable));
        Say(row, "Group_Battle_ID/Text_Battle_ID", record.BattleId);
        Say(row, "Group_Build/Text_Build", record.Build);
        Say(row, "Group_ID/Text_ID", record.PlayerId.ToString(CultureInfo.InvariantCulture));
        Say(row, "Group_Date/Text_Date", record.DateText);
        Say(row, "Group_Name/Text_Name", DravUIUtility.Plain(record.Player?.name ?? record.PlayerName));
        Say(row, "Group_Time/Text_Time", record.TimeText);
        Say(row, "Text_Result", record.ResultText);
        if (row.Placement.Find("Image_Flag_Log") is { } flag) flag.Object.Active = record.LogFilepath is not null;
    }

    void PlayChosen()
    {
        if (Chosen is not { } record) return;
        // The server ends the player's search for a match, which would otherwise begin while the recording is played.
        Lockstep.Instance.RequestOfflineBattle(() =>
        {
            if (DravNetworkManager.Instance.PlayRecordFile(record.RecordFilepath, record.PlayerId, 0, false) && !IsDestroyed) OnExit();
        });
    }

    void DeleteChosen()
    {
        foreach (RecordFacade record in listRecords.FindAll(static record => record.IsChosen))
        {
            try
            {
                if (record.LogFilepath is { } log) File.Delete(log);
                File.Delete(record.RecordFilepath);
                Preferences.Delete(record.RecordFilename);
                listRecords.Remove(record);
            }
            catch (Exception failure) when (failure is IOException or UnauthorizedAccessException)
            {
                MDebug.LogError("The recording could not be deleted: " + failure.Message);
            }
        }
        Refresh();
    }

    void UploadChosen()
    {
        foreach (RecordFacade record in listRecords.FindAll(static record => record.IsChosen)) new Thread(() => Send(record)) { IsBackground = true }.Start();
    }

    static void Send(RecordFacade record)
    {
        try
        {
            string archive = Path.Combine(Path.GetDirectoryName(record.RecordFilepath)!, record.RecordFilename.Replace("_Record", "") + ".zip");
            File.Delete(archive);
            using (ZipArchive zip = ZipFile.Open(archive, ZipArchiveMode.Create))
            {
                zip.CreateEntryFromFile(record.RecordFilepath, record.RecordFilename);
                if (record.LogFilepath is { } log) zip.CreateEntryFromFile(log, Path.GetFileName(log));
            }
            if (!ZolvUtils.HttpUploadFile(Deployment.Current.RecordServer, archive, "file", "application/octet-stream"))
                MDebug.LogError($"{record.RecordFilename} has not been uploaded");
        }
        catch (Exception failure)
        {
            MDebug.LogError(failure);
        }
    }
}
