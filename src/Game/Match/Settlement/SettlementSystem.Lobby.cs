using DravNet;
using Kessbar;

namespace DravGame;

// Returns the player to the lobby, room or team after a match.
public sealed partial class SettlementSystem
{
    const string Lobby = "Intro";
    const int VibrationTitle = 5201, VibrationText = 5202;

    // Overload for callers that have not decoded the message.
    public void OnLeaveBattle(MsgObject msg) => OnLeaveBattle(ProtoUtil.DeserializeProto<leave_battle_toc>(msg));

    /// <summary>Called when the server has released the player from the battle.</summary>
    internal void OnLeaveBattle(leave_battle_toc reply)
    {
        bool again = reply.again;
        replyDue = 0;
        DravNetworkManager network = DravNetworkManager.Instance;
        network.ReleaseBattleInfo();
        Renege = false;
        LockstepManager.Instance.Live()?.EndBattleLogic();
        if (network.RoomInfomation is not null) LoadLobby(UIRoomMatchPanel.OpenAgain);
        else if (network.TeamInfomation is not null) LoadLobby(BackToTeamPanel);
        else if (again)
        {
            LockstepManager.Instance = null;
            Util.CallMethod("ProtoConst", "SendStartIOMatch", [1]);
        }
        else ReturnToIntro(false);
    }

    /// <param name="tapic">Whether to ask a new player about vibration for shots, on devices that support it.</param>
    public void ReturnToIntro(bool tapic) => LoadLobby(() =>
    {
        Util.CallMethod("IntroUICtrl", "Awake", []);
        if (tapic && GameSetting.Instance.ITapicSupport > 0) AskAboutVibration();
    });

    public void BackToTeamPanel()
    {
        Util.CallMethod("IntroUICtrl", "Awake", []);
        Util.CallMethod("IntroUICtrl", "OnRefreshPanel", []);
    }

    static void AskAboutVibration()
    {
        Set(0);
        DravUIManager.Instance.OpenPopupPanelBase(StringMgr.GetStrByID(eStringTypeEnum.UI, VibrationTitle),
            StringMgr.GetStrByID(eStringTypeEnum.UI, VibrationText), static () => Set(1), 2);

        static void Set(int isOn)
        {
            GameSetting.Instance.ITapic = isOn;
            GameSetting.Instance.SaveConfig();
        }
    }

    static void LoadLobby(System.Action open) => SceneLoader.Instance.Live()?.LoadSceneTransitLoading(() =>
    {
        GameStateRoot.Instance.GotoState(GameStateRoot.LobbyState);
        LiveModule.Instance.Forget();
        open();
    }, Lobby);
}
