using System;
using DravGame.Framework;
using DravGame.ImageEffects;
using Engine.Motion;
using Engine.Visuals;
using Kessbar;

namespace DravGame;

/// <summary>
/// Belongs to the lobby's camera and shows one hero in front of it. The camera has two positions: one for the lobby, and one for viewing the hero.
/// </summary>
public sealed class UI3DCameraController : SingletonBehaviour<UI3DCameraController>
{
    public enum EnCameraTransfer { NoValid, IntroTransHeroIntro, HeroIntroTransIntro }

    const string Music = "Sounds/Menu_BGM";

    /// <summary>Ratio of width to height up to which a screen counts as narrow.</summary>
    const float NarrowAspect = 1.7f;
    /// <summary>Offset of the lobby's camera on narrow screens, in world units. It shows the hero further aside.</summary>
    const float AsideOnNarrowScreens = 0.6f;

    /// <summary>Positions of the lobby's camera, one for each hero, by hero id - 1. The last one is not used.</summary>
    public Vec3[] introUICharPosition = [];

    /// <summary>Seconds until a change between the two positions of the lobby's camera counts as finished. The camera itself moves at once.</summary>
    public float Duration = 1;

    public Vec3 PositionInIntro = new(0.21f, 0.71f, 4.83f), PositionInHero = new(0, 1.017f, 5.735f);
    public Vec3 PositionCharInIntro = new(0.68f, 0, 0), PositionCharInHero = new(0.68f, 0, 0);
    public Vec3 EulerAnglesInIntro = new(0, 200, 0), EulerAnglesInHero = new(0, 180, 0);

    /// <summary>Curve for a smooth turn of the lobby's camera. Not used, because the camera turns in one step; scripts may read it.</summary>
    public Curve? rotateCurve;

    /// <summary>Direction in which a hero faces when first shown in the lobby, in degrees.</summary>
    public float CharTurn;

    SceneObject? ui3DCamRoot, characterModel;
    int skinID = -1;
    float rotateTime;

    public EnCameraTransfer CurrentTrans { get; private set; }

    /// <summary>Parent of the hero's model. Created at first use, which also starts the lobby's music.</summary>
    public SceneObject UI3DCamRoot
    {
        get
        {
            if (ui3DCamRoot.Live() is { } there) return there;
            LuaHelper.GetMusicManager()?.PlayMusic(Music, true);
            return ui3DCamRoot = new SceneObject("UI3DCamRoot");
        }
    }

    ShowAnimation? Shown => characterModel.Live()?.Get<ShowAnimation>();
    StateAnimator? Animator => characterModel.Live()?.Get<StateAnimator>();

    /// <param name="hasBackground">Has no effect.</param>
    /// <param name="skinID">Skin to show; below 1 for the hero's original skin.</param>
    public void CreateModel(int characterId, bool hasBackground, int skinID, bool playAnim)
    {
        this.skinID = TableCharacterScriptable.Get()?.GetData(characterId) is not { } row ? -1 : skinID >= 1 ? skinID : row.OriginalSkinID;
        PositionInIntro = LobbyPlaceFor(characterId);
        if (IsNarrow) Placement.Position = PositionInIntro;
        UI3DCamRoot.Active = true;
        Shown?.Release();
        if (characterModel.Live() is { } before) before.DestroyNow();
        else Placement.Position = PositionInIntro;
        UI3DCamRoot.Placement.LocalScale = Vec3.One;
        characterModel = CharacterActor.CreateActorShow(characterId, false, skinID);
        if (characterModel is null) return;
        characterModel.Placement.Position = PositionCharInHero;
        characterModel.Placement.Angles = new Vec3(0, CharTurn, 0);
        characterModel.Placement.SetParent(UI3DCamRoot.Placement);
        if (Object.Get<post_DepthOfField>() is { } focus)
            focus.FocalTransform = characterModel.Get<CharacterArtInterface>()?.GetHangPoint(eHangPoint.Headshot, 0);
        Shown?.SetUp(true);
        ShowHideUICharacter(true);
        Shown?.Greet(playAnim);
    }

    public void ShowHideUICharacter(bool show)
    {
        if (ui3DCamRoot.Live() is not { } root) return;
        root.Active = show;
        if (!show) Shown?.Release();
    }

    /// <summary>
    /// Starts a change between the two positions of the lobby's camera. If it interrupts another change, it takes only as long as that one has run.
    /// </summary>
    public void SetCurrentTrans(int type)
    {
        rotateTime = rotateTime > 0 ? Duration - rotateTime : 0;
        CurrentTrans = (EnCameraTransfer)type;
    }

    public override void OnFrame()
    {
        if (CurrentTrans == EnCameraTransfer.NoValid) return;
        EnCameraTransfer going = CurrentTrans;
        rotateTime += Clock.FrameTime;
        if (rotateTime >= Duration)
        {
            rotateTime = Duration;
            CurrentTrans = EnCameraTransfer.NoValid;
        }
        bool isToLobby = going == EnCameraTransfer.HeroIntroTransIntro;
        Placement.LocalAngles = isToLobby ? EulerAnglesInIntro : EulerAnglesInHero;
        Placement.LocalPosition = isToLobby ? PositionInIntro : PositionInHero;
        if (characterModel.Live() is not { } model) return;
        model.Placement.Position = isToLobby ? PositionCharInHero : PositionCharInIntro;
        if (isToLobby) model.Placement.LocalAngles = new Vec3(0, CharTurn, 0);
    }

    public void RotateCharacterModel(float yRotate)
    {
        if (characterModel.Live() is { } model) model.Placement.LocalRotation *= Quat.FromAngles(0, yRotate, 0);
    }

    /// <summary>Plays the hero's reaction to a click.</summary>
    public void PlayModelAnim()
    {
        if (Shown is null || Animator is not { } animator || !animator.Current().IsNamed("Idle")) return;
        animator.SetTrigger(StateAnimator.Hash("Click"));
        MessageManager.DispatchMessage(MessageLocal.HeroIntroSkinChange, skinID);
    }

    public Vec3 GetIntroCharacterCameraPosition(int charID) => LobbyPlaceFor(charID < 1 ? DravUIManager.AnyHero() : charID);

    public void DestroyUI3DCam()
    {
        Shown?.Release();
        characterModel = null;
        ui3DCamRoot.Live()?.DestroyNow();
        Object.DestroyNow();
    }

    static bool IsNarrow => Screen.Width / (float)Screen.Height <= NarrowAspect;

    /// <summary>Position of the camera in the lobby for a hero.</summary>
    Vec3 LobbyPlaceFor(int hero)
    {
        if (introUICharPosition.Length == 0) return PositionInIntro;
        if (hero < introUICharPosition.Length)
            return introUICharPosition[Math.Max(hero, 1) - 1] - (IsNarrow ? new Vec3(AsideOnNarrowScreens, 0, 0) : Vec3.Zero);
        MDebug.LogWarning("not assign hero position" + hero);
        return introUICharPosition[0];
    }
}
