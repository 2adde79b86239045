using DravGame.Framework;
using Kessbar;

namespace DravGame;

/// <summary>Lets the player choose a hero for a limited time, then starts the training range with that hero.</summary>
public sealed class ProcessTrainLevel : GameProcess
{
    const int TrainMapId = 15;

    readonly ProcessListener listener;
    int oldHeroID = -1;
    bool isInited;
    float characterChooseTimeLeft;

    public ProcessTrainLevel() => listener = new ProcessListener(this);

    static SocketPlayer? Player => DravNetworkManager.Instance.MainSocketPlayer;

    public override void OnInit()
    {
        base.OnInit();
        oldHeroID = Player?.heroID ?? oldHeroID;
        characterChooseTimeLeft = GameConst.TrainHeroChooseTime;
        DravNetworkManager network = DravNetworkManager.Instance;
        network.IsTrainLevel = true;
        network.InitBattleInfo();
        GameStateRoot.Instance.GotoState(GameStateRoot.HeroSelectState);
        network.LevelID = TrainMapId;
        DravUIManager.Instance.CloseScreens();
        Util.CallMethod("SelectHeroCtrl", "Awake", []);
        Util.CallMethod("SelectHeroCtrl", "StartTime", [characterChooseTimeLeft]);
        listener.Hear(MessageLocal.TrainHeroSelect, message => CreateLevel(message.GetParam<int>(0)));
        listener.Hear(MessageLocal.GameLogout, _ => Exit());
        listener.Hear(MessageLocal.INTRO_UI_INIT, _ => Exit());
    }

    public override void OnUpdate(float deltaTime)
    {
        if (isInited) return;
        characterChooseTimeLeft -= deltaTime;
        if (characterChooseTimeLeft <= 0) CreateLevel(Player?.heroID ?? 0);
    }

    /// <summary>Restores the player's hero, since the choice is only for the training range.</summary>
    public override void OnExit()
    {
        base.OnExit();
        if (Player is { } player) player.heroID = oldHeroID;
        DravNetworkManager.Instance.IsTrainLevel = false;
        listener.LetGo();
    }

    /// <summary>Starts the training range. The selection panel has already stored its choice as the player's hero.</summary>
    void CreateLevel(int chosen)
    {
        if (isInited) return;
        isInited = true;
        if (chosen < SocketPlayer.FirstHero) chosen = SocketPlayer.FirstHero;
        GameProcessManager.Instance.AttachProcess(new ProcessDebugLevel
        {
            MapId = TrainMapId,
            Mode = LevelMode.Team,
            MainPlayerCharacterId = Player is { heroID: >= SocketPlayer.FirstHero } player ? player.heroID : chosen,
            MainPlayerCharacterSkinId = Player?.GetCurSkinIDByCharID(chosen) ?? 0,
        });
        Exit();
    }
}
