using System;
using Engine.Ui;
using DravGame.Framework;
using DravNet;

namespace DravGame;

/// <summary>The menu of a match, with the settings that can be changed during the match, and a button to leave.</summary>
public sealed class BattleSettingPanel : BattlePanel
{
    const int LeaveMatch = 5210, TeamGoesOn = 5240, ComputerGoesOn = 10342;

    /// <summary>Page of the match's menu with the settings for sound, picture and vibration.</summary>
    public SceneObject PanelBase = null!;

    /// <summary>Page of the match's menu with the settings for aiming.</summary>
    public SceneObject PanelShoot = null!;

    /// <summary>Tab that opens the page with the general settings.</summary>
    public KeyButton Button_BasedSetting = null!;

    /// <summary>Tab that opens the page with the settings for aiming.</summary>
    public KeyButton Button_ShootSetting = null!;

    public SceneObject Button_Quit = null!;

    /// <summary>Text that replaces the button for leaving in matches that cannot be left. Tells the reason.</summary>
    [Saved] SceneObject stay = null!;

    /// <summary>Row of the menu for one setting. Scripts change the setting through a method of this panel, which needs the row.</summary>
    [Saved]
    SettingRow music = null!, sound = null!, viewQuality = null!, fps = null!, vibrateShot = null!,
        assistAim = null!, joystickPos = null!, isAimNoHero = null!, dragSensibility = null!, shoot = null!;

    /// <summary>The question whether to leave the match; null until it is first asked.</summary>
    PopupQuestion? leaving;

    static bool IsOnline => !Lockstep.Instance.IsOffline && Match is { Type: LevelType.Normal };

    public override void OnCreated()
    {
        base.OnCreated();
        if (MusicManager.Instance.Live() is { } sounds)
        {
            SetMusicVolume(LevelOf(sounds.GetVolume(MusicManager.eAudioType.AT_BGM)));
            SetSoundVolume(LevelOf(sounds.GetVolume(MusicManager.eAudioType.AT_SE)));
        }
        // The lesson about teams can be left although it is a team match, because no other player depends on it.
        Button_Quit.Active = Match is { Mode: LevelMode.IO or LevelMode.Survival } or { Type: LevelType.Teaching } or { IsTrain: true };
        stay.Active = !Button_Quit.Active && Match is { Type: LevelType.Normal };
    }

    /// <summary>Opens the menu in place of the heroes' page, which would cover it.</summary>
    public void OpenSettingPanel()
    {
        // Lessons show their signs again when the page is hidden, so that comes before the menu hides them.
        DravUIManager.Instance.GetPanel("HeroPopupPanel")?.Active = false;
        DravUIManager.Instance.ClosePanel("HeroPopupPanel");
        Object.Active = true;
        MessageManager.DispatchMessage(MessageLocal.OpenSettingPanel);
    }

    /// <summary>Saves the settings for the next start, also when the player leaves the match through the menu.</summary>
    public override void OnDisabled()
    {
        base.OnDisabled();
        GameSetting.Instance.SaveConfig();
    }

    public void CloseSettingPanel()
    {
        if (leaving is not null) DravUIManager.Instance.TakeBack(leaving);
        Object.Active = false;
        MessageManager.DispatchMessage(MessageLocal.CloseSettingPanel);
    }

    public void OnClickBaseSet(bool isShown) => PanelBase.Active = Button_BasedSetting.IsChosen = isShown;
    public void OnClickShootSet(bool isShown) => PanelShoot.Active = Button_ShootSetting.IsChosen = isShown;

    public void SetMusicVolume(int volume) => music.Set(volume);
    public void SetSoundVolume(int volume) => sound.Set(volume);
    public void SetViewQuality(int quality) => viewQuality.Set(quality);
    public void SetFPS(int profiler) => fps.Set(profiler);
    public void SetVibrateShot(int tapic) => vibrateShot.Set(tapic);

    /// <param name="level">0 lets skills aim by themselves, 1 does not.</param>
    public void SetAssistAimOpen(int level) => assistAim.Set(level);

    public void SetJoystickPos(int level) => joystickPos.Set(level);
    public void SetIsAimNoHero(int level) => isAimNoHero.Set(level);
    public void SetDragSensibility(int level) => dragSensibility.Set(level);

    /// <param name="type">How a tap on a weapon stick chooses its target: 1 the nearest, 2 the one with the lowest health, 4 the one most nearly ahead.</param>
    public void SetShootType(int type) => shoot.Set(type);

    /// <summary>Called by the button for leaving. Asks first whether to leave an online match, because nobody can return to it.</summary>
    public void AskToLeave()
    {
        if (IsOnline && Match is { Mode: LevelMode.IO or LevelMode.Survival } match)
        {
            leaving = DravUIManager.Instance.OpenPopupPanelBase(StringMgr.GetStrByID(eStringTypeEnum.UI, LeaveMatch),
                StringMgr.GetStrByID(eStringTypeEnum.UI, IsOut(match) ? TeamGoesOn : ComputerGoesOn), () => ExitBattle(false), 3);
            return;
        }
        // The server has to know that a viewer has left. Otherwise it later sends them the result, which ends a training or lesson that they have begun meanwhile.
        if (Match is { Type: LevelType.Watching })
        {
            LiveModule.Instance.QuitLive();
            return;
        }
        // A player who leaves the first lesson is not led into it again.
        if (Match?.MapScript is TeachingModeNewAccount) DravNetworkManager.Instance.SetNoviceTeachingFinish();
        ExitBattle(false);
    }

    /// <summary>
    /// Leaves the match. Online, this is only possible in the growth and survival modes, where a computer player takes over the hero. In other modes, teams
    /// stay together to the end.
    /// </summary>
    /// <param name="showCertification">Whether to ask for the player's identity in the lobby.</param>
    public void ExitBattle(bool showCertification)
    {
        if (Match is not { } match)
        {
            MDebug.LogError("battle instance not exist.");
            return;
        }
        if (IsOnline)
        {
            if (match.Mode is LevelMode.IO or LevelMode.Survival) Quit(match);
            return;
        }
        match.Exit(false);
        DravNetworkManager.Instance.ReleaseBattleInfo();
        SceneLoader.Instance.Live()?.LoadSceneTransitLoading(() => EnterLobby(showCertification), "Intro");
    }

    /// <summary>Leaves an online match. A player whose hero is already out of the match keeps the result.</summary>
    static void Quit(BattleEngine match)
    {
        if (IsOut(match)) MessageManager.ExecuteMessage(MessageLocal.RequestExitBattle);
        else NetManager.TcpSend(OpCode.REQ_QUIT_BATTLE_TOS, []);
    }

    /// <summary>Whether the player's own hero is out of the match, whichever hero the view follows.</summary>
    static bool IsOut(BattleEngine match) => match.IsOut(match.Info.MyPlayerIndex);

    static void EnterLobby(bool showCertification)
    {
        GameStateRoot.Instance.GotoState(GameStateRoot.LobbyState);
        Kessbar.Util.CallMethod("IntroUICtrl", "Awake", []);
        if (showCertification) SDK.Instance.StartIdCertification();
    }

    /// <summary>Converts a volume of sound to the level that the menu shows. The levels 0 to 3 stand for the volumes 0.001, 0.2, 0.6 and 1.</summary>
    static int LevelOf(float volume) => volume < 0.1f ? 0 : (int)MathF.Ceiling(volume / 0.4f);
}
