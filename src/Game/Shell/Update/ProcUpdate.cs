using System;
using System.Collections;
using System.Collections.Generic;
using System.Linq;
using System.Text.Json;
using Assets.Scripts.AssetsExt;
using ClientDataBase;
using DravGame.Framework;
using Engine.Content;
using Engine.Platform;

namespace DravGame;

/// <summary>
/// Updates the client's content: reads the version record of the patch server, then its list of assets, and downloads those that are
/// newer. The new version counts only when all files have arrived.
/// </summary>
public sealed partial class ProcUpdate() : Proc(E_ProcType.PROC_UPDATE)
{
    /// <summary>Seconds to wait before the next attempt to update the content.</summary>
    const float WaitRestNetworkSecs = 1.5f;

    /// <summary>Greatest size of the asset list in bytes, enough for tens of thousands of assets.</summary>
    const int MostListBytes = 1 << 22;

    const string TestMark = "Major_", TestName = "DEBUG_";

    AssetVersion? assetVersion;
    bool isTestPatch;
    Routine? checking;

    static MainLoop Client => MainLoop.Instance!;

    public override void Begin()
    {
        ResetTables();
        MessageManager.RegistMessage(MessageLocal.ReConnectPatchserver, OnReconnect);
        Check(0);
    }

    public override void End()
    {
        MessageManager.UnRegistMessage(MessageLocal.ReConnectPatchserver, OnReconnect);
        checking?.Stop();
    }

    /// <summary>Shows the player that this client is too old, with a button to the download page.</summary>
    public void UpdateMainVersion() => LoginController.Screen?.ShowForceUpdate(TablePathScriptable.Get()?.GetData("appUrl")?.path ?? "");

    /// <summary>Places a loaded template that shows the progress of the update.</summary>
    public void OnLoadedProgress(bool success, SceneObject? loaded, string name)
    {
        if (success && loaded is not null && World.Find("GuiCamera") is { } root) SceneObject.Copy(loaded, root.Placement);
    }

    void OnReconnect(Message message)
    {
        isTestPatch = message.GetParam<bool>(0);
        Check(WaitRestNetworkSecs);
    }

    void Check(float wait)
    {
        checking?.Stop();
        checking = Client.Run(FetchVersion(wait));
    }

    /// <summary>Loads the asset list and the addresses that ship with the program, in place of downloaded ones.</summary>
    static void ResetTables()
    {
        ClientDataBaseManager tables = ClientDataBaseManager.Get();
        tables.Clear();
        foreach (string name in new[] { AssetsMgtConst.LocalAssetsListName, RM.RemoveExt(AssetsMgtConst.PathFile) })
            if (tables.CreateFromAssetName(name) is { } table) tables.Register(table.GetType(), table);
    }

    IEnumerator FetchVersion(float wait)
    {
        if (wait > 0) yield return wait;
        string address = isTestPatch ? ReplaceToTestPatchUrl(AssetsMgtConst.WWWVersionPath) : AssetsMgtConst.WWWVersionPath;
        MDebug.Log("*******versionPath:" + address);
        var request = new WebRequest(address);
        yield return request;
        MDebug.Log("wwwVersion.text:" + request.Text);
        if (request.Error is not null || request.Text == "")
        {
            GiveUp(request.Error ?? "There is no version file", UpdateTrouble.NoAnswer);
            yield break;
        }
        try
        {
            assetVersion = AssetVersion.Parse(request.Text);
        }
        catch (JsonException)
        {
            GiveUp("JsonUtility.FromJson parse error:" + request.Text, UpdateTrouble.Unusable);
            yield break;
        }
        if (!MayName(address, [assetVersion.AssetsListPath, assetVersion.NoticeUrl])) yield break;
        Client.IsServerStop = assetVersion.IsServerStoped;
        if (assetVersion.IsServerStoped)
        {
            LoginController.Screen?.ShowServerNotOpenDlg(assetVersion.ServerStopTip);
            yield break;
        }
        AssetVersion newest = assetVersion;
        DiffVersion(request.Text);
        Client.AssetVersion = newest;
        MessageManager.DispatchMessage(MessageLocal.ServerListUpdate);
        if (newest.NoticeUrl != "") Client.Run(FetchNotice(newest.NoticeUrl));
    }

    /// <summary>Stops the update and asks the player to try again. The client does not go on with an unknown version.</summary>
    static void GiveUp(string why, UpdateTrouble trouble)
    {
        MDebug.LogWarning("No update: " + why);
        MessageManager.DispatchMessage(MessageLocal.CanntConnectPatchserver, string.Format(StringMgr.GetStrByID(eStringTypeEnum.UI, (int)trouble), Saved));
    }

    /// <summary>
    /// Returns whether the addresses in a downloaded text are allowed, and stops the update if they are not: a text from the network must not name files of
    /// this machine.
    /// </summary>
    static bool MayName(string source, IEnumerable<string> addresses)
    {
        if (WebRequest.IsFile(source) || addresses.FirstOrDefault(WebRequest.IsFile) is not { } file) return true;
        GiveUp($"{source} names a file of this machine: {file}", UpdateTrouble.Unusable);
        return false;
    }

    void DiffVersion(string serverVersion)
    {
        AssetVersion? local = ReadLocalAssetVersion();
        version = serverVersion;
        if (local is null || !local.IsMajorVersionSame(assetVersion)) ClearPatch();
        else if (local > assetVersion) version = (assetVersion = local).ToJson();
        ResetTables();
        AssetsMgtConst.CurrentVersion = assetVersion!.ToVersionString();
        LoginController.Screen?.RefreshTxtVersion();
        checking = Client.Run(FetchList(assetVersion.AssetsListPath));
    }

    IEnumerator FetchList(string address)
    {
        foreach (TableAssetsList row in TableAssetsListScriptable.Get()?.GetAllData().Values.ToArray() ?? [])
            AssetDataManager.Instance.AddAssetData(row.ToAssetData());
        var listed = new TableAssetsListScriptable();
        if (address != "")
        {
            var request = new WebRequest(address);
            yield return request;
            if (ReadList(request) is not { } text || ReadTable(text) is not { } table)
            {
                GiveUp($"{request.Error ?? "that is not a list of assets"} ({address})", request.Error is null ? UpdateTrouble.Unusable : UpdateTrouble.NoAnswer);
                yield break;
            }
            if (!MayName(address, table.GetAllData().Values.Where(static row => row.loadtype == (int)ELoadTaskType.WEB).Select(static row => row.path)))
                yield break;
            (assetsLast, listed) = (text, table);
        }
        foreach (TableAssetsList row in listed.GetAllData().Values)
            if (AssetDataManager.Instance.GetAssetData(row.name) is not { } known || known.version < row.version)
                AssetDataManager.Instance.AddAssetData(row.ToAssetData());
        UpdateVersion(listed);
    }

    static string? ReadList(WebRequest request)
    {
        if (request.Error is not null || Bundle.Open(AssetsMgtConst.LocalAssetsListName, request.Bytes, MostListBytes) is not { } bundle) return null;
        string? text = bundle.Load<TextAsset>(AssetsMgtConst.LocalAssetsListName)?.Text;
        bundle.Unload(false);
        return text;
    }

    static IEnumerator FetchNotice(string address)
    {
        var request = new WebRequest(address);
        yield return request;
        if (request.Error is null) LoginController.Screen?.ShowNotice(request.Text);
    }

    static string ReplaceToTestPatchUrl(string address) =>
        address.IndexOf(TestMark, StringComparison.Ordinal) is var at and >= 0 ? address.Insert(at, TestName) : address;
}
