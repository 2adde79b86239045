using System;
using Engine.Ui;
using Engine.Visuals;

namespace DravGame;

/// <summary>Mark over an item or area of the map, with a cover that shrinks with the progress of what happens there, such as picking up the item.</summary>
public class HUDAreaCoolDown : HUDSceneObject
{
    [Saved] protected Image ImageBg = null!, ImageCd = null!;

    float cdAlpha;

    public override void Init(Placement? sceneObject, CameraView? mainCamera, RectPlacement? canvasTrans, Drawable? targRenderer)
    {
        base.Init(sceneObject, mainCamera, canvasTrans, null);
        SetActive(false);
        cdAlpha = ImageCd.Colour.A;
    }

    public void SetColor(Colour color)
    {
        ImageBg.Colour = color;
        ImageCd.Colour = color with { A = cdAlpha };
    }

    public virtual void SetCdProgress(float percent) => ImageCd.FillAmount = Math.Clamp(1 - percent, 0, 1);
}

/// <summary>Mark over a switch of the map. While a hero works the switch, a cover grows over the mark, and its icon offers to stop the work.</summary>
public sealed class HUDAreaTriggerCD : HUDAreaCoolDown
{
    [Saved] Sprite? SpriteOccupy, SpriteCancel;

    public override void Init(Placement? sceneObject, CameraView? mainCamera, RectPlacement? canvasTrans, Drawable? targRenderer)
    {
        base.Init(sceneObject, mainCamera, canvasTrans, targRenderer);
        ImageBg.Sprite = SpriteOccupy;
        ImageCd.FillAmount = 0;
    }

    /// <summary>Makes the whole mark over a switch of the map a button.</summary>
    public void BindClick(Action onClick)
    {
        Button key = ImageCd.Object.Get<Button>() ?? ImageCd.Object.Add<Button>();
        ImageCd.TakesHits = true;
        key.OnClick = new();
        key.OnClick.Add(onClick);
    }

    public override void SetCdProgress(float percent)
    {
        bool isRunning = percent != 0;
        if (isRunning != (ImageCd.FillAmount != 0))
        {
            ImageBg.Sprite = isRunning ? SpriteCancel : SpriteOccupy;
            Pointers.Renew(Object);
        }
        ImageCd.FillAmount = Math.Clamp(percent, 0, 1);
    }
}

/// <summary>Mark over an area of the map that shows how far the area is captured.</summary>
public sealed class HUDAreaOccupyProgress : HUDSceneObject
{
    [Saved] Image Progress = null!;

    public void SetProgress(float progress) => Progress.FillAmount = Math.Clamp(progress, 0, 1);
}

/// <summary>Mark over a contested point that shows how far each side has captured it. Blue is the player's side.</summary>
public sealed class HUDDotOccupyFlag : HUDSceneObject
{
    [Saved] Image CursorBlue = null!, CursorRed = null!;

    /// <summary>Part of the mark that lies on the ground at the point, so that heroes stand on it; null for a mark that hangs in the air.</summary>
    [Saved] SceneObject? ground;

    public override void Init(Placement? sceneObject, CameraView? mainCamera, RectPlacement? canvasTrans, Drawable? targRenderer)
    {
        base.Init(sceneObject, mainCamera, canvasTrans, targRenderer);
        if (sceneObject is not null) ground.Live()?.Placement.SetParent(sceneObject, false);
    }

    /// <summary>Also turns the part on the ground, so that its top is the far side for both camps.</summary>
    public override void UpdatePos()
    {
        base.UpdatePos();
        if (ground.Live() is { } ring && HUDManager.MainCamera is { } camera) ring.Placement.Rotation = Quat.Look(-Vec3.Up, camera.Placement.Forward);
    }

    public override void OnEnabled() => ground.Live()?.Active = true;
    public override void OnDisabled() => ground.Live()?.Active = false;

    /// <param name="blueClock">Whether the blue part of the progress ring fills clockwise.</param>
    public void SetProgress(bool blueClock, bool redClock, float blue, float red)
    {
        (CursorBlue.FillsBackward, CursorBlue.FillAmount) = (!blueClock, blue);
        (CursorRed.FillsBackward, CursorRed.FillAmount) = (!redClock, red);
    }
}

/// <summary>Mark over the cargo for which both camps fight. Shows how far each side has captured it. Blue is the player's side.</summary>
public sealed class HUDHourGlassFlag : HUDSceneObject
{
    [Saved] Image CursorBlue = null!, CursorRed = null!;

    public void SetProgress(float blue, float red) => (CursorBlue.FillAmount, CursorRed.FillAmount) = (blue, red);
}

/// <summary>Points at a gate out of the hall in which a survival match begins, until the player has gone through one.</summary>
public sealed class HUDSurvivalTransferGateTip : HUDSceneObject
{
    public Colour inactiveColor = new(0.5f, 0.5f, 0.5f), activeColor = Colour.White;

    [Saved] Image arrow = null!;

    bool isListening;

    public override void Init(Placement? sceneObject, CameraView? mainCamera, RectPlacement? canvasTrans, Drawable? targRenderer)
    {
        base.Init(sceneObject, mainCamera, canvasTrans, targRenderer);
        SetHighlight(false);
        // Marks are pooled, so this method runs many times for one object, but the handler must be registered only once.
        if (!isListening) BattleEvents.InBattleSurvivalMainCharacterTeleported.Register(OnTeleported);
        isListening = true;
    }

    public override void OnDestroyed() => BattleEvents.InBattleSurvivalMainCharacterTeleported.Unregister(OnTeleported);

    public void SetHighlight(bool enabled) => arrow.Colour = enabled ? activeColor : inactiveColor;

    void OnTeleported(Character hero, VInt3 place) => SetActive(false);
}
