using DravGame.Framework;
using DravNet;
using Kessbar;

namespace DravGame;

// Handles the choice of heroes before a match.
public sealed partial class ProcGame
{
    /// <summary>Skin id that every player gets during the choice of heroes; the skin in the server's message is ignored.</summary>
    const int ChosenSkin = 100;

    static void StartChooseCharacter(start_choose_character_toc choice)
    {
        DravNetworkManager network = DravNetworkManager.Instance;
        SocketPlayer? me = network.MainSocketPlayer;
        DravUIManager.Instance.ClosePanel("MatchTimePanel");
        LiveModule.Instance.GiveWay();
        network.InitBattleInfo();
        network.LevelID = choice.map_id;
        if (me is not null) me.forbidCharacter_list = choice.forbid_character_ids;
        for (int i = 0; i < choice.players.Count; i++)
        {
            pb_choose_character_player player = choice.players[i];
            network.OnBattlePlayerAdd(new DravBattlePlayer(player.player_id, player.name ?? "", player.facelook, 0, 0, 0)
            {
                Camp = player.camp,
                HeroID = player.character_id,
                SkinID = player.character_skin_id,
                PlayerIndex = i,
                Talent_Index = player.character_talent_index,
            });
            if (player.player_id == me?.playerID) (me.lockHero, me.faction) = (false, player.camp);
        }
        if (LuaHelper.GetPanelManager() is { } panels && panels.IExistPanel("RoomMatch")) panels.ClosePanel("RoomMatch");
        int time = choice.surplus_time;
        if (GameProcessManager.Instance.GetProcess<ProcessTrainLevel>() is { } training)
        {
            // A team match has priority: its choice of heroes replaces the one for the training range.
            training.Exit();
            network.IsTrainLevel = false;
            OpenChoice(time);
            return;
        }
        // The server repeats the message about the choice of heroes after a lost connection.
        if (GameStateRoot.Instance.CurrentState == GameStateRoot.HeroSelectState)
        {
            Util.CallMethod("SelectHeroCtrl", "StartTime", [time]);
            return;
        }
        if (GameStateRoot.Instance.CurrentState == GameStateRoot.LobbyState)
        {
            GameStateRoot.Instance.GotoState(GameStateRoot.HeroSelectState);
            OpenChoice(time);
        }
        else SceneLoader.Instance.Live()?.LoadSceneTransitLoading(() =>
        {
            GameStateRoot.Instance.GotoState(GameStateRoot.LobbyState);
            OnReconnectSelectHero(time);
        }, "Intro");
    }

    /// <summary>Opens the choice of heroes after the lobby scene has been loaded, for a player who has reconnected.</summary>
    /// <param name="seconds">Seconds left to choose.</param>
    public static void OnReconnectSelectHero(int seconds)
    {
        if (DravUIManager.Instance.IExistPanel("MatchConfirmPanel")) DravUIManager.Instance.ClosePanel("MatchConfirmPanel");
        GameStateRoot.Instance.GotoState(GameStateRoot.HeroSelectState);
        DravUIManager.Instance.CreateUIModel(1, Vec3.Zero, Vec3.Zero, false);
        OpenChoice(seconds);
    }

    /// <summary>Called when a player has picked a hero or confirmed the choice.</summary>
    static void ChooseCharacter(choose_character_toc pick)
    {
        DravNetworkManager network = DravNetworkManager.Instance;
        if (network.GetBattlePlayer(pick.player_id) is { } player)
            (player.HeroID, player.SkinID, player.Talent_Index, player.LockHero) = (pick.character_id, ChosenSkin, pick.character_talent_index, pick.is_lock);
        if (network.MainSocketPlayer is { } me && me.playerID == pick.player_id)
        {
            me.lockHero = pick.is_lock;
            me.ChooseHero(pick.character_id);
        }
        Util.CallMethod("SelectHeroCtrl", "RefreshPanel", []);
    }

    static void OpenChoice(int time)
    {
        DravUIManager.Instance.CloseScreens();
        Util.CallMethod("SelectHeroCtrl", "Awake", []);
        Util.CallMethod("SelectHeroCtrl", "StartTime", [time]);
    }
}
