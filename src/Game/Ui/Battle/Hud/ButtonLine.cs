using System;
using Engine.Ui;
using Engine.Visuals;

namespace DravGame;

/// <summary>
/// Shows where a button of the HUD takes effect: draws a line from the button to that place in the world, and turns the button's arrow there.
/// </summary>
static class ButtonLine
{
    /// <summary>Distance from the camera at which the line from a button begins, in world units.</summary>
    const float StartDepth = 10;

    /// <summary>Finds the line that all buttons of the HUD share, unless their template names another one.</summary>
    public static LineView? Find() => World.Find("Root-UI/Canvas_HorizontalGizmo/TriggerButtonLine")?.Get<LineView>();

    /// <summary>
    /// Draws the line from a button to a place in the world. Called in each frame while the button is shown; the button switches the line off when it is
    /// hidden.
    /// </summary>
    public static void Lay(SceneObject key, Vec3 end, LineView? line, SceneObject? arrow)
    {
        if (CameraController.MainCamera is not { } camera) return;
        line?.IsEnabled = true;
        Vec2 start = Canvas.PixelsOf(key);
        line?.SetPoint(0, camera.PixelsToWorld(new Vec3(start.X, start.Y, StartDepth)));
        line?.SetPoint(1, end);
        Vec2 way = (Vec2)camera.ToPixels(end) - start;
        if (arrow.Live() is not null) arrow!.Placement.Angles = new Vec3(0, 0, MathF.Atan2(way.Y, way.X) * 57.29578f - 90);
    }
}
