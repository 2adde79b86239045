using DravGame.Framework;
using DravNet;
using Kessbar;

namespace DravGame;

// Everybody in a match chooses a hero before it.
public sealed partial class ProcGame
{
    /// <summary>What a pick says about the skin does not count.</summary>
    const int ChosenSkin = 100;

    static void StartChooseCharacter(start_choose_character_toc choice)
    {
        DravNetworkManager network = DravNetworkManager.Instance;
        SocketPlayer? me = network.MainSocketPlayer;
        DravUIManager.Instance.ClosePanel("MatchTimePanel");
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
            // The team goes first: this choice takes the place of the one for the training range.
            training.Exit();
            network.IsTrainLevel = false;
            OpenChoice(time);
            return;
        }
        // After a lost link the server tells anew.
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

    /// <summary>After the lobby's scene was loaded.</summary>
    /// <param name="seconds">Seconds that are left.</param>
    public static void OnReconnectSelectHero(int seconds)
    {
        if (DravUIManager.Instance.IExistPanel("MatchConfirmPanel")) DravUIManager.Instance.ClosePanel("MatchConfirmPanel");
        GameStateRoot.Instance.GotoState(GameStateRoot.HeroSelectState);
        DravUIManager.Instance.CreateUIModel(1, Vec3.Zero, Vec3.Zero, false);
        OpenChoice(seconds);
    }

    /// <summary>Somebody has picked a hero, or sticks to it.</summary>
    static void ChooseCharacter(choose_character_toc pick)
    {
        DravNetworkManager network = DravNetworkManager.Instance;
        if (network.GetBattlePlayer(pick.player_id) is { } player)
            (player.HeroID, player.SkinID, player.Talent_Index, player.LockHero) = (pick.character_id, ChosenSkin, pick.character_talent_index, pick.is_lock);
        if (network.MainSocketPlayer is { } me && me.playerID == pick.player_id) (me.lockHero, me.heroID) = (pick.is_lock, pick.character_id);
        Util.CallMethod("SelectHeroCtrl", "RefreshPanel", []);
    }

    static void OpenChoice(int time)
    {
        DravUIManager.Instance.CloseScreens();
        Util.CallMethod("SelectHeroCtrl", "Awake", []);
        Util.CallMethod("SelectHeroCtrl", "StartTime", [time]);
    }
}
