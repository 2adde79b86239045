using DravNet;
using Kessbar;

namespace DravGame;

// The way back to where matches begin.
public sealed partial class SettlementSystem
{
    const string Lobby = "Intro";

    /// <summary>The server has let the player out of the battle.</summary>
    public void OnLeaveBattle(MsgObject msg)
    {
        bool again = ProtoUtil.DeserializeProto<leave_battle_toc>(msg).again;
        DravNetworkManager network = DravNetworkManager.Instance;
        network.ReleaseBattleInfo();
        Renege = false;
        LockstepManager.Instance.Live()?.EndBattleLogic();
        if (network.RoomInfomation is not null) LoadLobby(static () => LuaHelper.GetPanelManager()?.CreateRoomMatchPanel());
        else if (network.TeamInfomation is not null) LoadLobby(BackToTeamPanel);
        else if (again)
        {
            LockstepManager.Instance = null;
            Util.CallMethod("ProtoConst", "SendStartIOMatch", [1]);
        }
        else ReturnToIntro(false);
    }

    /// <param name="tapic">Makes no difference where nothing vibrates.</param>
    public void ReturnToIntro(bool tapic) => LoadLobby(static () => Util.CallMethod("IntroUICtrl", "Awake", []));

    public void BackToTeamPanel()
    {
        Util.CallMethod("IntroUICtrl", "Awake", []);
        Util.CallMethod("IntroUICtrl", "OnRefreshPanel", []);
    }

    static void LoadLobby(System.Action open) => SceneLoader.Instance.Live()?.LoadSceneTransitLoading(() =>
    {
        GameStateRoot.Instance.GotoState(GameStateRoot.LobbyState);
        open();
    }, Lobby);
}
