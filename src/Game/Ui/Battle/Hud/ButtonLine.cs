using System;
using Engine.Ui;
using Engine.Visuals;

namespace DravGame;

/// <summary>Shows where a key of the HUD works: a line runs from it to that place in the world, and the arrow on it turns there.</summary>
static class ButtonLine
{
    /// <summary>How far before the camera the line begins.</summary>
    const float StartDepth = 10;

    /// <summary>The line that all keys share, unless their template names another.</summary>
    public static LineView? Find() => World.Find("Root-UI/Canvas_HorizontalGizmo/TriggerButtonLine")?.Get<LineView>();

    /// <summary>Called in each frame in which the key is there. The key switches the line off when it goes.</summary>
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
