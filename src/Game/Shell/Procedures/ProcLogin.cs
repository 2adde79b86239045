using System;
using System.Globalization;
using Assets.Scripts.AssetsExt;
using DravNet;
using Engine.Platform;
using Kessbar;

namespace DravGame;

/// <summary>Signs in at the game server, creates a role for a new player, and enters the lobby.</summary>
public sealed class ProcLogin() : Proc(E_ProcType.PROC_LOGIN)
{
    const float LateReport = 3;

    /// <summary>Prefixes of the preferences that are stored for each player, with the player's id in the key.</summary>
    static readonly string[] namedPreferences = ["Hero_", "TalentSheet_", "Mode_"];

    bool needRepot;
    SceneObject? namePanel;

    static MainLoop Client => MainLoop.Instance!;
    static DravNetworkManager Session => DravNetworkManager.Instance;

    Route[] Routes => field ??=
    [
        Route.On<account_login_toc>(OnAccount),
        Route.On<create_role_toc>(reply => OnRoleCreated(reply.role)),
        Route.On<enter_game_toc>(_ => OnEntered()),
    ];

    public override void Begin()
    {
        NetManager.EnsureNetManagerCreated();
        foreach (Route route in Routes) route.Open();
        Connect();
    }

    public override void End()
    {
        foreach (Route route in Routes) route.CloseForAll();
    }

    /// <summary>Connects to the chosen server, whose reply continues the log-in.</summary>
    public static void Connect()
    {
        ServerInfo server = ServerListModule.Instance.GetSelectServerInfo();
        NetManager.TcpConnect(server.Ip, server.Port);
    }

    /// <summary>Requests a role with a random name.</summary>
    public void OnCreateNewSocketPlayer() => NetManager.Instance.sendCreateRole(StringMgr.GetStrByID(eStringTypeEnum.PlayerName, Chance.Range(1, 301)), 1);

    public void onMsg(MsgObject message)
    {
        foreach (Route route in Routes) route.Hear(message);
    }

    void OnAccount(account_login_toc reply)
    {
        if (reply.role is not { } role)
        {
            LoginController.Screen?.UnlockEnter();
            namePanel = namePanel.Live() ?? Pellmar.TemplateHelper.InstantiateAndReset("Prefabs/UI/PlayerNameEditPanel", DravUIManager.Instance.UIRoot);
            return;
        }
        SignIn(role);
        Report("role_login");
        NetManager.Instance.sendEnterGame();
    }

    /// <summary>
    /// Signs in a player whose role has just been created. Deletes the settings of the previous player, but keeps the choices of hero, talents and mode
    /// that are stored for each player, and the results of recorded matches.
    /// </summary>
    void OnRoleCreated(pb_player role)
    {
        namePanel.Live()?.Destroy();
        Preferences.DeleteAll(static key => key.EndsWith(GameConst.LogSuffix, StringComparison.Ordinal) || NamesPlayer(key));
        GameSetting.Instance.LoadConfig();
        Preferences.SetText("Account", Client.VersionConfig.AppUid);
        foreach (pb_character_info hero in role.character_list)
        {
            Preferences.SetInt((hero.character_id + 100).ToString(CultureInfo.InvariantCulture), 1);
            Preferences.SetInt((hero.character_id * 100 + 10001).ToString(CultureInfo.InvariantCulture), 1);
        }
        Preferences.Flush();
        SignIn(role).is_fisher = true;
        Report("role_create");
        needRepot = SDK.Instance.CheckChannel(Deployment.Current.ChannelWithLateReport);
        NetManager.Instance.sendEnterGame();
    }

    static SocketPlayer SignIn(pb_player role)
    {
        LoginController.Screen?.OnLetIn();
        // Reads the player's choices of hero, talents and mode again, since another window may have changed them.
        Preferences.Refresh(NamesPlayer);
        CrashReporter.UserId = $"{role.player_id} {role.name}";
        return Session.SignIn(role);
    }

    static bool NamesPlayer(string preference) => Array.Exists(namedPreferences, name => preference.StartsWith(name, StringComparison.Ordinal));

    void OnEntered()
    {
        LoginController.Screen?.OnLetIn();
        NetManager.Instance.sendSyncAttr();
        if (needRepot) Client.ReportLoginAfter(LateReport);
        needRepot = false;
        if (Session.NeedStartNoviceTeaching)
        {
            Client.ChangeProcState(E_ProcType.PROC_GAME);
            GuideModule.Instance.EnterNoviceLevel();
            return;
        }
        if (GameStateRoot.Instance.CurrentState == GameStateRoot.LobbyState)
        {
            Session.ReleasePlayerInfo();
            Util.CallMethod("IntroUICtrl", "Awake", []);
            return;
        }
        DravUIManager.Instance.SetLoadingPanelActive(true);
        Session.ReleasePlayerInfo();
        Client.ChangeProcState(E_ProcType.PROC_GAME);
        DravUIManager.Instance.SwitchToIntroScene();
    }

    internal static void Report(string name) =>
        SDK.Instance.Report(name, Deployment.Current.TokenOf(name), [Client.VersionConfig.ServerID, SDK.Instance.currentUser.AppUID]);
}
