using DravGame.Framework;
using Kessbar;

namespace DravGame;

/// <summary>The player chooses a hero, or lets the time run out, and tries it alone on the training range.</summary>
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

    /// <summary>The player's hero is as before: the choice held for the range alone.</summary>
    public override void OnExit()
    {
        base.OnExit();
        if (Player is { } player) player.heroID = oldHeroID;
        DravNetworkManager.Instance.IsTrainLevel = false;
        listener.LetGo();
    }

    /// <summary>Whoever shows the choice makes it the player's hero, too.</summary>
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
