using System;
using Engine.Ui;
using DravGame.Framework;
using DravNet;

namespace DravGame;

/// <summary>The menu of a match: what a player can set in the middle of it, and the way out.</summary>
public sealed class BattleSettingPanel : BattlePanel
{
    const int LeaveMatch = 5210, TeamGoesOn = 5240, ComputerGoesOn = 10342;

    // Options, by the numbers of their texts.
    static readonly int[] volumes = [2, 6, 5, 4], qualities = [6, 5, 4], offOn = [2, 3],
        stickWays = [5214, 5215], aims = [5217, 5218], targets = [5221, 5222, 5223];

    /// <summary>The pages, and the tabs that show them.</summary>
    public SceneObject PanelBase = null!, PanelShoot = null!;
    public KeyButton Button_BasedSetting = null!, Button_ShootSetting = null!;

    public SceneObject Button_Quit = null!;

    /// <summary>Shown instead of the key where the match cannot be left: tells why.</summary>
    [Saved] SceneObject stay = null!;

    [Saved]
    OptionSwitch music = null!, sound = null!, viewQuality = null!, fps = null!, vibrateShot = null!,
        assistAim = null!, joystickPos = null!, isAimNoHero = null!, dragSensibility = null!, shoot = null!;

    /// <summary>The open question whether to leave the match.</summary>
    PopupQuestion? leaving;

    /// <summary>A new one also needs a row in the template.</summary>
    Setting[] Settings => field ??=
    [
        new(music, volumes, static () => LevelOf(MusicManager.eAudioType.AT_BGM), static volume => GameSetting.Instance.IBGM = volume),
        new(sound, volumes, static () => LevelOf(MusicManager.eAudioType.AT_SE), static volume => GameSetting.Instance.ISE = volume),
        new(viewQuality, qualities, static () => GameSetting.Instance.IRenderLevel, static quality => GameSetting.Instance.IRenderLevel = quality),
        new(fps, offOn, static () => GameSetting.Instance.IFPSRate, static rate => GameSetting.Instance.IFPSRate = rate),
        new(vibrateShot, offOn, static () => GameSetting.Instance.ITapic, static isOn => GameSetting.Instance.ITapic = isOn),
        new(assistAim, offOn, static () => GameSetting.Instance.IAssistAimOpen, static isOff => GameSetting.Instance.IAssistAimOpen = isOff) { Values = [1, 0] },
        new(joystickPos, stickWays, static () => GameSetting.Instance.IJoystickPos, static way => GameSetting.Instance.IJoystickPos = way),
        new(isAimNoHero, aims, static () => GameSetting.Instance.IIsAimNoHero, static aim => GameSetting.Instance.IIsAimNoHero = aim),
        new(dragSensibility, qualities, static () => GameSetting.Instance.IDragSensibility, static speed => GameSetting.Instance.IDragSensibility = speed),
        new(shoot, targets, static () => GameSetting.Instance.IShoot, static type => GameSetting.Instance.IShoot = type) { Values = [2, 1, 4] },
    ];

    public override void OnCreated()
    {
        base.OnCreated();
        foreach (Setting setting in Settings) setting.Fill();
        Button_Quit.Active = Match is { Mode: LevelMode.IO or LevelMode.Survival or LevelMode.Teaching } or { IsTrain: true };
        stay.Active = !Button_Quit.Active && Match is { Type: LevelType.Normal };
    }

    public void OpenSettingPanel()
    {
        Object.Active = true;
        MessageManager.DispatchMessage(MessageLocal.OpenSettingPanel);
    }

    /// <summary>Only now the settings are kept for the next start.</summary>
    public void CloseSettingPanel()
    {
        if (leaving is not null) DravUIManager.Instance.TakeBack(leaving);
        GameSetting.Instance.SaveConfig();
        Object.Active = false;
        MessageManager.DispatchMessage(MessageLocal.CloseSettingPanel);
    }

    public void OnClickBaseSet(bool isShown) => PanelBase.Active = Button_BasedSetting.IsChosen = isShown;
    public void OnClickShootSet(bool isShown) => PanelShoot.Active = Button_ShootSetting.IsChosen = isShown;

    public void SetMusicVolume(int volume) => Set(music, volume);
    public void SetSoundVolume(int volume) => Set(sound, volume);
    public void SetViewQuality(int quality) => Set(viewQuality, quality);
    public void SetFPS(int profiler) => Set(fps, profiler);
    public void SetVibrateShot(int tapic) => Set(vibrateShot, tapic);

    /// <param name="level">0: skills aim by themselves.</param>
    public void SetAssistAimOpen(int level) => Set(assistAim, level);

    public void SetJoystickPos(int level) => Set(joystickPos, level);
    public void SetIsAimNoHero(int level) => Set(isAimNoHero, level);
    public void SetDragSensibility(int level) => Set(dragSensibility, level);

    /// <param name="type">By what a tap chooses its target, as <see cref="GameSetting.IShoot"/> has it.</param>
    public void SetShootType(int type) => Set(shoot, type);

    /// <summary>Online only matches of growth and survival can be left; a computer hero goes on there. Other teams stay together to the end.</summary>
    /// <param name="showCertification">In the lobby the player is asked for an identity next.</param>
    public void ExitBattle(bool showCertification)
    {
        if (Match is not { } match)
        {
            MDebug.LogError("battle instance not exist.");
            return;
        }
        if (!Lockstep.Instance.IsOffline && match.Type == LevelType.Normal)
        {
            if (match.Mode is not (LevelMode.IO or LevelMode.Survival)) return;
            leaving = DravUIManager.Instance.OpenPopupPanelBase(StringMgr.GetStrByID(eStringTypeEnum.UI, LeaveMatch),
                StringMgr.GetStrByID(eStringTypeEnum.UI, IsOut(match) ? TeamGoesOn : ComputerGoesOn),
                static () => NetManager.TcpSend(OpCode.REQ_QUIT_BATTLE_TOS, []), 3);
            return;
        }
        // Whoever leaves the first lesson is not led into it again.
        if (match.MapScript is TeachingModeNewAccount) DravNetworkManager.Instance.SetNoviceTeachingFinish();
        match.Exit(false);
        DravNetworkManager.Instance.ReleaseBattleInfo();
        SceneLoader.Instance.Live()?.LoadSceneTransitLoading(() => EnterLobby(showCertification), "Intro");
    }

    /// <summary>The player's own hero, whomever the view follows, has fallen for good.</summary>
    static bool IsOut(BattleEngine match) =>
        match.GetPlayerCharacter(match.Info.MyPlayerIndex) is { Alive: false } hero && match.MapScript?.IsCharacterCanRevive(hero) == false;

    static void EnterLobby(bool showCertification)
    {
        GameStateRoot.Instance.GotoState(GameStateRoot.LobbyState);
        Kessbar.Util.CallMethod("IntroUICtrl", "Awake", []);
        if (showCertification) SDK.Instance.StartIdCertification();
    }

    void Set(OptionSwitch row, int value) => Array.Find(Settings, setting => setting.Row == row)!.Set(value);

    /// <summary>The levels sound at 0.001, 0.2, 0.6 and 1.</summary>
    static int LevelOf(MusicManager.eAudioType channel)
    {
        float volume = MusicManager.Instance.Live()?.GetVolume(channel) ?? 0;
        return volume < 0.1f ? 0 : (int)MathF.Ceiling(volume / 0.4f);
    }

    /// <param name="Options">Numbers of their texts.</param>
    sealed record Setting(OptionSwitch Row, int[] Options, Func<int> Read, Action<int> Write)
    {
        /// <summary>What each option stands for, where that is not its own number.</summary>
        public int[]? Values { get; init; }

        public void Fill()
        {
            Row.SetOptions(Array.ConvertAll(Options, static text => StringMgr.GetStrByID(eStringTypeEnum.UI, text)));
            Row.OnChanged.Add(option => Write(Values is null ? option : Values[option]));
            Show(Read());
        }

        public void Set(int value)
        {
            Show(value);
            Write(value);
        }

        /// <summary>The switch stays where it is for a value that it does not offer.</summary>
        void Show(int value)
        {
            int option = Values is null ? value : Array.IndexOf(Values, value);
            if (option >= 0 && option < Options.Length) Row.SetQuietly(option);
        }
    }
}
