using System;
using System.Collections.Generic;
using System.Linq;
using System.Text.Json;
using Assets.Scripts.AssetsExt;
using DravGame.Framework;
using Engine.Platform;
using Kessbar;

namespace DravGame;

/// <summary>
/// Fetches the list of game servers from the gateway before the log-in. If the player selects none, the server of the last log-in is
/// used, else the first that is recommended.
/// </summary>
public sealed class ServerListModule : Singleton<ServerListModule>
{
    const int None = -1, NoAnswer = 208, BadAnswer = 209, Tries = 4;
    const float TimeOut = 2;

    internal static readonly JsonSerializerOptions Json = new() { IncludeFields = true };

    readonly Dictionary<int, ServerInfo> serverInfos = [];
    ServerInfos? infos;
    string? appUid;
    int selectedId = None, lastLoginId = None;

    public int ServerCount => infos?.total_server_count ?? 0;

    public void StartGetServerList(Action<ServerInfoRep>? successAction, Action<int>? failAction)
    {
        Reset();
        Request(0, reply =>
        {
            infos = reply.info!;
            UpdateServerInfoDb(infos.registered_server_list);
            UpdateServerInfoDb(infos.recommend_server_list);
            // A negative time of the last log-in means that the account was never on the server. Of equal times the first wins.
            lastLoginId = infos.registered_server_list.Where(static server => server.last_timestamp >= 0)
                .OrderByDescending(static server => server.last_timestamp).Select(static server => server.Id).FirstOrDefault(None);
            successAction?.Invoke(reply);
        }, failAction);
    }

    public void ShowPageServers(int page) => Request(page, reply =>
    {
        UpdateServerInfoDb(reply.info!.server_list);
        ShowServerListUi(reply.info.server_list);
    }, null);

    public void ShowRegisteredServers() => ShowServerListUi(infos?.registered_server_list);
    public void ShowRecommendServers() => ShowServerListUi(infos?.recommend_server_list);

    public void SelectServer(int id)
    {
        selectedId = id;
        MessageManager.DispatchMessage(MessageLocal.SelectServer);
    }

    public ServerInfo GetSelectServerInfo()
    {
        if (selectedId != None || infos is null) return GetServerInfo(selectedId);
        return lastLoginId > 0
            ? infos.registered_server_list.Find(server => server.Id == lastLoginId)
            : infos.recommend_server_list.FirstOrDefault();
    }

    /// <summary>Returns the server with this id, or an empty entry for an unknown id.</summary>
    public ServerInfo GetServerInfo(int id)
    {
        if (serverInfos.TryGetValue(id, out ServerInfo server)) return server;
        MDebug.LogError("cound found server info id:" + id);
        return default;
    }

    public void UpdateServerInfoDb(List<ServerInfo> servers)
    {
        foreach (ServerInfo server in servers) serverInfos[server.Id] = server;
    }

    public void Reset()
    {
        appUid = null;
        selectedId = lastLoginId = None;
        infos = null;
        serverInfos.Clear();
    }

    void ShowServerListUi(List<ServerInfo>? servers)
    {
        if (servers is null) return;
        var entries = servers.ConvertAll(server => new ServerInfoForLua
        {
            info = serverInfos.GetValueOrDefault(server.Id, server),
            flag = server.Id == lastLoginId ? 1 : infos?.recommend_server_list.Exists(other => other.Id == server.Id) == true ? 2 : 0,
        });
        Util.CallMethod("ChooseServerCtrl", "UpdateServerContent", [entries]);
    }

    void Request(int page, Action<ServerInfoRep> successAction, Action<int>? failAction)
    {
        if (MainLoop.Instance is not { } host) return;
        DravUIManager.Instance.OpenNetLoadingPanel();
        SDK sdk = SDK.Instance;
        if (appUid is null) sdk.QueryInfo(out _, out appUid, out _);
        MDebug.Log("version_no" + AssetsMgtConst.CurrentVersion);
        KeyValuePair<string, string>[] form =
        [
            new("type", "get_server_list"),
            new("page", page.ToString()),
            new("app_uid", $"{sdk.GetPlatformId()}-{appUid}"),
            new("os_type", sdk.GetOSType()),
            new("platform", sdk.GetPlatformId()),
            new("appVersion", sdk.GetVersionName()),
            new("version_no", AssetsMgtConst.CurrentVersion),
        ];
        host.Run(ZolvUtils.StartWebRequest($"http://{AppConst.SocketIP}/server_list", form, Tries, TimeOut,
            request => OnReply(request, successAction, failAction)));
    }

    void OnReply(WebRequest? request, Action<ServerInfoRep> successAction, Action<int>? failAction)
    {
        DravUIManager.Instance.CloseNetLoadingPanel();
        string text = request is { Error: null } ? request.Text : "";
        MDebug.Log("server list: " + (text == "" ? request?.Error ?? "no answer" : text));
        if (text == "")
        {
            LoginController.Screen?.UnlockEnter();
            HandleError(NoAnswer, successAction, failAction);
        }
        else if (Read(text) is not { } reply) HandleError(BadAnswer, successAction, failAction);
        else if (reply.ret != 0) HandleError(NoAnswer, successAction, failAction);
        else
        {
            MDebug.Log("ServerInfoRep parse ok");
            successAction(reply);
        }
    }

    /// <summary>Reports that the server list could not be fetched and lets the player try again, from its first page on.</summary>
    void HandleError(int tipId, Action<ServerInfoRep> successAction, Action<int>? failAction)
    {
        failAction?.Invoke(tipId);
        DravUIManager.Instance.OpenPopupPanelBase("", StringMgr.GetStrByID(eStringTypeEnum.Tips, tipId), () => StartGetServerList(successAction, failAction));
    }

    static ServerInfoRep? Read(string text)
    {
        try
        {
            if (JsonSerializer.Deserialize<ServerInfoRep>(text, Json) is not { info: { } info } reply) return null;
            // Some gateways write null for a list without entries.
            info.registered_server_list ??= [];
            info.recommend_server_list ??= [];
            info.server_list ??= [];
            return reply;
        }
        catch (JsonException)
        {
            return null;
        }
    }
}
