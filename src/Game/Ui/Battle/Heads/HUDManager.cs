using System.Collections.Generic;
using DravGame.Skill;
using Engine.Ui;
using Engine.Visuals;

namespace DravGame;

/// <summary>
/// Places the head bars and the markers over objects of the map on the screen, once a rendered frame after the camera has moved. The origin of its canvas is
/// the lower left corner.
/// </summary>
public sealed partial class HUDManager : SceneComponent
{
    /// <summary>How far a head bar may lie outside the screen before it is hidden, as a share of the screen.</summary>
    const float Rim = 0.1f;

    /// <summary>Half the width of a character's figure on the screen, as a share of its height.</summary>
    const float HalfWidth = 0.4f;

    const int MarkerPoolSize = 2;

    /// <summary>Marker over the opponent on whom the player can take revenge.</summary>
    [Saved] PreDropItemActor? RevengeHint;

    readonly List<HUDSceneObject> allSceneHuds = [];
    int myRevengeTarget = GameConst.InvalidPlayerIndex;
    bool isRevengeTargetInit;

    static RectPlacement? canvasRoot;

    public static CameraView? MainCamera => CameraController.MainCamera;

    EventHandlers Handlers => field ??= new(this)
    {
        { BattleEvents.MainPlayerRevengeTargetUpdate, OnRevengeTargetUpdate },
        { BattleEvents.InBattlePlayerAdd, OnAddPlayer },
        { BattleEvents.InBattlePlayerRemove, OnDeletePlayer },
        { BattleEvents.BattleCameraUpdateComplete, OnUpdateHUDPos },
        { BattleEvents.MainPlayerSkillAttached, OnChangeSkill },
        { BattleEvents.CharacterHpUpdate, target => FindHeadUI(target)?.OnHpUpdate(target) },
        { BattleEvents.CharacterShieldUpdate, target => FindHeadUI(target)?.ResetHeadUI(target) },
        { BattleEvents.MainPlayerBuffHUD, OnBuff },
        { BattleEvents.MainPlayerBuffUIClear, target => FindHeadUI(target)?.ClearBuff() },
        { BattleEvents.UnloadRuneStone, (player, _, _) => OnRuneStoneChange(player) },
        { BattleEvents.EquipRuneStone, (player, _, _, _, _) => OnRuneStoneChange(player) },
    };

    public override void OnCreated()
    {
        if (Object.Get<Canvas>() is { } canvas) canvas.Camera = DravUIManager.Instance.UIRoot?.Object.Get<CameraView>();
        canvasRoot = Placement as RectPlacement;
        if (RevengeHint is not null) RevengeHint.Object.Active = false;
    }

    public override void OnEnabled() => Handlers.Register();
    public override void OnDisabled() => Handlers.Unregister();

    public override void OnDestroyed()
    {
        for (int i = allHUDs.Count - 1; i >= 0; i--) allHUDs[i].Object.Destroy();
    }

    /// <summary>Shows a marker from the pool over an object of the map. Returns null, and logs an error, if there is no template at the path.</summary>
    public HUDSceneObject? CreateHudSceneObject(string path, Placement? sceneObject, Drawable? targRenderer)
    {
        if (PoolManager.Instance.Create<HUDSceneObject>(path, null, Vec3.Zero, Quat.Identity, Object, MarkerPoolSize) is not { } marker)
        {
            MDebug.LogError($"Scene object path :{path} is error!!");
            return null;
        }
        marker.Init(sceneObject, MainCamera, canvasRoot, targRenderer);
        marker.AddReleaseFunc(ReleaseHudSceneObject);
        allSceneHuds.Add(marker);
        return marker;
    }

    public bool ReleaseHudSceneObject(SceneObject obj)
    {
        if (obj.Get<HUDSceneObject>() is { } marker) allSceneHuds.Remove(marker);
        return true;
    }

    /// <summary>Whether a point is on the screen. Its coordinates are shares of the screen, from the lower left corner.</summary>
    /// <param name="rim">Share of the screen by which the point may lie outside.</param>
    public static bool IsOnScreen(Vec3 viewport, float rim) =>
        viewport.Z > 0 && viewport.X >= -rim && viewport.X < 1 + rim && viewport.Y > -rim && viewport.Y < 1 + rim;

    public static bool CheckVisualEnable(Vec3 worldPos, float delta) =>
        MainCamera is { } camera && IsOnScreen(camera.ToViewport(worldPos), delta);

    public static Vec2 WorldToCanvasPoint(Vec3 position) =>
        MainCamera is { } camera && canvasRoot.Live() is { } canvas ? (Vec2)camera.ToViewport(position) * canvas.Size : Vec2.Zero;

    /// <summary>Whether an area of the canvas overlaps the figure of an enemy whom the player sees.</summary>
    public bool CoversEnemy(Rect area)
    {
        for (int i = 0; i < allHUDs.Count; i++)
        {
            if (allHUDs[i] is not { Character: { Type: CharacterType.Player or CharacterType.Monster, Actor: { } actor } other } hud
                || viewer is null || other.SameCamp(viewer) || !hud.IsVisible) continue;
            if (area.Overlaps(FigureOf(actor, hud))) return true;
        }
        return false;
    }

    /// <summary>Returns the area of the canvas that the figure of the watched hero covers; an empty one without a hero.</summary>
    public Rect OwnFigure() => viewer is { Alive: true, Actor: { } actor } && FindHeadUI(viewer) is { } hud ? FigureOf(actor, hud) : default;

    /// <summary>Position in the world of the opponent on whom the player can take revenge; zero if there is none.</summary>
    public Vec3 RevengeTargetLocator() => BattleEngine.Current?.GetPlayerCharacter(myRevengeTarget)?.Position.vec3 ?? Vec3.Zero;

    static Rect FigureOf(CharacterActor actor, CharacterHeadUI hud)
    {
        Vec2 feet = WorldToCanvasPoint(actor.Placement.Position), head = WorldToCanvasPoint(hud.Placement.Position);
        float height = head.Y - feet.Y;
        return new Rect(feet.X - height * HalfWidth, feet.Y, height * HalfWidth * 2, height);
    }

    void OnUpdateHUDPos()
    {
        if (BattleEngine.Current is not { } engine) return;
        if (engine.GetFocusedCharacter() is { } now && now != viewer) SeeAs(now);
        for (int i = 0; i < allHUDs.Count; i++)
        {
            CharacterHeadUI hud = allHUDs[i];
            hud.IsVisible = hud.CheckVisible() && CheckVisualEnable(hud.Placement.Position, Rim);
            if (hud.IsVisible) UpdateHUD(engine, hud);
        }
        for (int i = 0; i < allSceneHuds.Count; i++) allSceneHuds[i].UpdatePos();
        if (engine.State == BattleEngine.EState.End) RevengeHint.Live()?.Object.Active = false;
    }

    void OnBuff(UIEventBuffHUD record)
    {
        if (record.Target is { } target) FindHeadUI(target)?.AddSkillBuffSprite(record);
    }

    void OnRuneStoneChange(int playerIndex)
    {
        if (BattleEngine.Current?.GetPlayerCharacter(playerIndex) is { } owner) FindHeadUI(owner)?.ResetHeadUI(owner);
    }

    void OnRevengeTargetUpdate(int index)
    {
        myRevengeTarget = index;
        // Revenge brings experience in growth only. In other modes the mark would only betray an enemy who hides.
        if (RevengeHint.Live() is not { } hint || BattleEngine.Current is not { Mode: LevelMode.IO }) return;
        if (index == GameConst.InvalidPlayerIndex)
        {
            if (!isRevengeTargetInit) return;
            hint.Object.Active = false;
            hint.SetItemPositionLocator(null);
            return;
        }
        hint.Object.Active = true;
        if (isRevengeTargetInit) hint.SetItemPositionLocator(RevengeTargetLocator);
        else hint.Init(RevengeTargetLocator, -1);
        isRevengeTargetInit = true;
    }
}
