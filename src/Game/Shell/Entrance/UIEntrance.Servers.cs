using Assets.Scripts.AssetsExt;
using DravGame.Framework;
using Engine.Ui;
using Kessbar;

namespace DravGame;

// Lets players choose the game server. Developers can also choose server addresses, and updates that are still being tested.
public sealed partial class UIEntrance
{
    const string Chooser = "ChooseServerCtrl";

    public Button SwitchServerBtn = null!, SwitchServerRootBtn = null!;
    public Text ServerName = null!;

    /// <summary>Elements that show the load of the server, indexed by <see cref="ServerInfo.Payload"/>: full, free, closed for maintenance.</summary>
    public SceneObject?[] States = [];

    public DropDown DpdServerList = null!;
    public Button BtnShowServerList = null!, BtnShowHideGM = null!, DebugPatchBtn1 = null!, DebugPatchBtn2 = null!, DebugOkButton = null!;
    public InputField DebugText = null!, Input_Account = null!;
    public SceneObject DebugRoot = null!;

    int debugNum;

    public void EditAccountName(SceneObject name)
    {
        if (name.Get<Text>() is { Content: { Length: > 0 } account } && Client is { } client) client.VersionConfig.AppUid = account;
    }

    void CreateServerChoice()
    {
        SwitchServerRootBtn.Object.Active = DpdServerList.Object.Active = false;
        SwitchServerBtn.OnClick.Add(ChooseServer);
        SwitchServerRootBtn.OnClick.Add(ChooseServer);
        BtnShowServerList.OnClick.Add(() => DpdServerList.Object.Active = !DpdServerList.Object.Active);
        BtnShowHideGM.OnClick.Add(static () =>
        {
            if (Client is { } client) client.ShowDebugInfo = !client.ShowDebugInfo;
        });
        DpdServerList.OnChanged.Add(ChooseAddress);
        Input_Account.OnEnded.Add(_ => EditAccountName(Input_Account.Display!.Object));
        DebugPatchBtn2.OnClick.Add(() => debugNum++);
        DebugPatchBtn1.OnClick.Add(ShowPatchWord);
        DebugOkButton.OnClick.Add(TestPatch);
    }

    static void ChooseServer()
    {
        Util.CallMethod(Chooser, "Awake", []);
        Util.CallMethod(Chooser, "InitTitleList", [ServerListModule.Instance.ServerCount]);
        Util.CallMethod(Chooser, "ClickTitle", [-1]);
    }

    void AskForServers() => ServerListModule.Instance.StartGetServerList(_ =>
    {
        if (Object.IsDestroyed) return;
        SwitchServerRootBtn.Object.Active = true;
        ShowServer();
        ShowEnterBtn();
    }, null);

    void OnSelectServer(Message message) => ShowServer();

    void ShowServer()
    {
        ServerInfo server = ServerListModule.Instance.GetSelectServerInfo();
        ServerName.Content = server.Name;
        for (int i = 0; i < States.Length; i++) if (States[i] is { } state) state.Active = i == server.Payload;
    }

    void OnServerListUpdate(Message message)
    {
        DpdServerList.Options.Clear();
        ServerInfoCdn[] offered = Client?.AssetVersion?.ServerList is { Length: > 0 } listed ? listed : AssetsMgtConst.GetServerList();
        foreach (ServerInfoCdn server in offered) DpdServerList.Options.Add($"{server.Ip}:{server.Port}");
        DpdServerList.Options.Add($"{Deployment.Current.TestHost}:{AssetsMgtConst.GamePort}");
        DpdServerList.Options.Add($"{Deployment.Current.LiveHost}:{AssetsMgtConst.GamePort}");
        if (AppConst.SocketIP == "Error!") AppConst.SocketIP = DpdServerList.Options[0];
        DpdServerList.SetQuietly(DpdServerList.Options.IndexOf(AppConst.SocketIP));
    }

    void ChooseAddress(int option)
    {
        AppConst.SocketIP = DpdServerList.Options[option];
        ServerListModule.Instance.StartGetServerList(_ =>
        {
            SwitchServerRootBtn.Object.Active = true;
            ShowServer();
            ShowEnterBtn();
        }, _ =>
        {
            SwitchServerRootBtn.Object.Active = false;
            BtnEnterGame.Object.Active = AlwaysShowEnterUi();
        });
    }

    void ShowPatchWord()
    {
        bool isMeant = Deployment.Current.TestPatchWord != "" && debugNum == Deployment.Current.TestPatchTaps;
        debugNum = 0;
        if (isMeant) DebugRoot.Active = true;
    }

    void TestPatch()
    {
        if (DebugText.Content != Deployment.Current.TestPatchWord) return;
        Client?.ChangeProcState(E_ProcType.PROC_UPDATE);
        MessageManager.DispatchMessage(MessageLocal.ReConnectPatchserver, true);
    }
}
