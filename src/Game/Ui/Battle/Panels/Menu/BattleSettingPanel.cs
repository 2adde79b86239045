using System;
using Engine.Ui;
using DravGame.Framework;
using DravNet;

namespace DravGame;

/// <summary>The menu of a match: what a player can set in the middle of it, and the way out.</summary>
public sealed class BattleSettingPanel : BattlePanel
{
    // Options, by the numbers of their texts.
    static readonly int[] volumes = [2, 6, 5, 4], qualities = [6, 5, 4], offOn = [2, 3],
        stickWays = [5214, 5215], aims = [5217, 5218], targets = [5221, 5222, 5223];

    const int LeaveMatch = 5210, ComputerGoesOn = 10342;

    /// <summary>What each option of the last row stands for.</summary>
    static readonly int[] shootTypes = [2, 1, 4];

    /// <summary>The pages, and the tabs that show them.</summary>
    public SceneObject PanelBase = null!, PanelShoot = null!;
    public KeyButton Button_BasedSetting = null!, Button_ShootSetting = null!;

    public SceneObject Button_Quit = null!;

    [Saved]
    OptionSwitch music = null!, sound = null!, viewQuality = null!, fps = null!, vibrateShot = null!,
        assistAim = null!, joystickPos = null!, isAimNoHero = null!, dragSensibility = null!, shoot = null!;

    /// <summary>False: a row only shows its value.</summary>
    bool savesSetting = true;

    public override void OnCreated()
    {
        base.OnCreated();
        Fill(music, volumes, SetMusicVolume);
        Fill(sound, volumes, SetSoundVolume);
        Fill(viewQuality, qualities, SetViewQuality);
        Fill(fps, offOn, SetFPS);
        Fill(vibrateShot, offOn, SetVibrateShot);
        Fill(assistAim, offOn, option => SetAssistAimOpen(1 - option));
        Fill(joystickPos, stickWays, SetJoystickPos);
        Fill(isAimNoHero, aims, SetIsAimNoHero);
        Fill(dragSensibility, qualities, SetDragSensibility);
        Fill(shoot, targets, option => SetShootType(shootTypes[option]));
        ShowSettings();
    }

    public void OpenSettingPanel()
    {
        Object.Active = true;
        MessageManager.DispatchMessage(MessageLocal.OpenSettingPanel);
    }

    /// <summary>Only now the settings are kept for the next start.</summary>
    public void CloseSettingPanel()
    {
        GameSetting.Instance.SaveConfig();
        Object.Active = false;
        MessageManager.DispatchMessage(MessageLocal.CloseSettingPanel);
    }

    public void OnClickBaseSet(bool isShown) => PanelBase.Active = Button_BasedSetting.IsChosen = isShown;
    public void OnClickShootSet(bool isShown) => PanelShoot.Active = Button_ShootSetting.IsChosen = isShown;

    public void SetMusicVolume(int volume)
    {
        Show(music, volume);
        GameSetting.Instance.IBGM = volume;
    }

    public void SetSoundVolume(int volume)
    {
        Show(sound, volume);
        GameSetting.Instance.ISE = volume;
    }

    public void SetViewQuality(int quality) => Set(viewQuality, quality, static value => GameSetting.Instance.IRenderLevel = value);
    public void SetFPS(int profiler) => Set(fps, profiler, static value => GameSetting.Instance.IFPSRate = value);
    public void SetVibrateShot(int tapic) => Set(vibrateShot, tapic, static value => GameSetting.Instance.ITapic = value);

    /// <param name="level">0: skills aim by themselves.</param>
    public void SetAssistAimOpen(int level)
    {
        Show(assistAim, 1 - level);
        if (savesSetting) GameSetting.Instance.IAssistAimOpen = level;
    }

    public void SetJoystickPos(int level) => Set(joystickPos, level, static value => GameSetting.Instance.IJoystickPos = value);
    public void SetIsAimNoHero(int level) => Set(isAimNoHero, level, static value => GameSetting.Instance.IIsAimNoHero = value);
    public void SetDragSensibility(int level) => Set(dragSensibility, level, static value => GameSetting.Instance.IDragSensibility = value);

    /// <param name="type">By what a tap chooses its target, as <see cref="GameSetting.IShoot"/> has it.</param>
    public void SetShootType(int type)
    {
        Show(shoot, Array.IndexOf(shootTypes, type));
        if (savesSetting) GameSetting.Instance.IShoot = type;
    }

    /// <summary>A computer hero goes on for whoever leaves a match with others.</summary>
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
            DravUIManager.Instance.OpenPopupPanelBase(StringMgr.GetStrByID(eStringTypeEnum.UI, LeaveMatch),
                StringMgr.GetStrByID(eStringTypeEnum.UI, ComputerGoesOn),
                static () => NetManager.TcpSend(OpCode.REQ_QUIT_BATTLE_TOS, []), 3);
            return;
        }
        // Whoever leaves the first lesson is not led into it again.
        if (match.MapScript is TeachingModeNewAccount) DravNetworkManager.Instance.SetNoviceTeachingFinish();
        match.Exit(false);
        DravNetworkManager.Instance.ReleaseBattleInfo();
        SceneLoader.Instance.Live()?.LoadSceneTransitLoading(() => EnterLobby(showCertification), "Intro");
    }

    static void EnterLobby(bool showCertification)
    {
        GameStateRoot.Instance.GotoState(GameStateRoot.LobbyState);
        Kessbar.Util.CallMethod("IntroUICtrl", "Awake", []);
        if (showCertification) SDK.Instance.StartIdCertification();
    }

    void ShowSettings()
    {
        Button_Quit.Active = Match is { } match && (match.Type is LevelType.Normal or LevelType.Teaching || match.IsTrain);
        SetMusicVolume(LevelOf(MusicManager.eAudioType.AT_BGM));
        SetSoundVolume(LevelOf(MusicManager.eAudioType.AT_SE));
        GameSetting now = GameSetting.Instance;
        savesSetting = false;
        SetViewQuality(now.IRenderLevel);
        SetFPS(now.IFPSRate);
        SetVibrateShot(now.ITapic);
        SetAssistAimOpen(now.IAssistAimOpen);
        SetJoystickPos(now.IJoystickPos);
        SetIsAimNoHero(now.IIsAimNoHero);
        SetDragSensibility(now.IDragSensibility);
        SetShootType(now.IShoot);
        savesSetting = true;
    }

    /// <summary>The levels sound at 0.001, 0.2, 0.6 and 1.</summary>
    static int LevelOf(MusicManager.eAudioType channel)
    {
        float volume = MusicManager.Instance.Live()?.GetVolume(channel) ?? 0;
        return volume < 0.1f ? 0 : (int)MathF.Ceiling(volume / 0.4f);
    }

    static void Fill(OptionSwitch row, int[] options, Action<int> choose)
    {
        row.SetOptions(Array.ConvertAll(options, static text => StringMgr.GetStrByID(eStringTypeEnum.UI, text)));
        row.OnChanged.Add(choose);
    }

    void Set(OptionSwitch row, int value, Action<int> write)
    {
        Show(row, value);
        if (savesSetting) write(value);
    }

    static void Show(OptionSwitch row, int option)
    {
        if (option >= 0 && option < row.Options.Count) row.SetQuietly(option);
    }
}
