using System;
using Engine.Ui;
using Engine.Visuals;

namespace DravGame;

/// <summary>Fires the switch that the hero controls, and draws a line to it.</summary>
public sealed class TriggerButtonWithLine : SceneComponent
{
    /// <summary>How far before the camera the line begins.</summary>
    const float StartDepth = 10;

    public LineView? UIButtonLine;
    public Button? TriggerButton;
    public Image? ButtonImage;

    /// <summary>Turns toward the switch.</summary>
    public SceneObject? ArrayObject;

    public ButtonLineEffect? LineEffect;

    bool isActive = true;

    LineView? Line => (UIButtonLine ??= World.Find("Root-UI/Canvas_HorizontalGizmo/TriggerButtonLine")?.Get<LineView>()).Live();

    public void SetIcon(Sprite icon)
    {
        if (ButtonImage is not null) ButtonImage.Sprite = icon;
    }

    public void SetActive(bool setOn)
    {
        if (setOn == isActive) return;
        isActive = setOn;
        Object.Active = setOn;
        if (Line is not { } line) return;
        line.IsEnabled = setOn;
        if (setOn) Lay();
    }

    public override void OnLateFrame()
    {
        if (isActive) Lay();
    }

    void Lay()
    {
        if (DravUIManager.Instance.m_BattleMainUI.Live() is null || CameraController.MainCamera is not { } camera
            || BattleEngine.Current?.GetFocusedCharacter()?.ControllingTrigger is not { } area) return;
        Vec2 button = Canvas.PixelsOf(Object);
        Vec3 end = (area.LinePostion.Live() ?? area.Placement).Position;
        Line?.SetPoint(0, camera.PixelsToWorld(new Vec3(button.X, button.Y, StartDepth)));
        Line?.SetPoint(1, end);
        Vec2 way = (Vec2)camera.ToPixels(end) - button;
        if (ArrayObject.Live() is { } arrow) arrow.Placement.Angles = new Vec3(0, 0, MathF.Atan2(way.Y, way.X) * 57.29578f - 90);
    }
}
