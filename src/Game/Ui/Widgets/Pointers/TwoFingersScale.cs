using System;
using Engine.Input;
using Engine.Ui;
using Engine.Visuals;

namespace DravGame;

/// <summary>
/// A window onto something larger: one finger moves it, two fingers or the wheel bring it nearer, a short tap is told. The
/// window stays covered.
/// </summary>
public sealed class TwoFingersScale : SceneComponent
{
    const float GlideSpeed = 10, GlideEnd = 1;

    /// <summary>Lies in the middle of the window at first.</summary>
    public RectPlacement content = null!;

    public float scaleFactor = 0.1f;
    public Vec2 maxScale = new(3, 3), minScale = Vec2.One;

    /// <summary>Seconds of the longest tap.</summary>
    public float MinClickInterval = 0.05f;

    /// <summary>Called with the camera and the pixel that was tapped.</summary>
    [NotSaved] public Action<CameraView?, Vec2>? onClick;

    Vec2? lastDragPos, glideTo;
    float downSince = float.MinValue, lastSpread;

    public Vec3 CurScale
    {
        get => content.LocalScale;
        set => content.LocalScale = value;
    }

    CameraView? EventCam => Canvas.Of(Placement)?.Top.Camera;
    RectPlacement Window => (RectPlacement)Placement;

    public override void OnFrame()
    {
        var touches = Controls.Touches;
        if (touches.Count == 1 && touches[0].Phase == TouchPhase.Moved) TryDrag(touches[0].Position);
        else if (touches.Count != 1 || touches[0].Phase != TouchPhase.Still) lastDragPos = null;
        if (touches.Count > 1) Pinch(touches[0].Position, touches[1].Position);
        else
        {
            lastSpread = 0;
            if (touches.Count == 1) Tap(touches[0]);
        }
        if (Controls.Wheel != 0 && IsInWindow(Controls.Mouse)) TryChangeScale(Controls.Wheel > 0 ? -scaleFactor : scaleFactor, Controls.Mouse);
        Glide();
    }

    /// <summary>Moves it there within the next frames, as far as the window stays covered.</summary>
    public void TryMovePointCenter(Vec2 target) => glideTo = target;

    /// <summary>About a point of the screen, which stays where it is.</summary>
    public void TryChangeScale(float step, Vec2 pixels)
    {
        if (Canvas.ToLocal(Window, pixels, EventCam) is not { } point) return;
        float before = CurScale.X, now = Math.Clamp(before + step, minScale.X, maxScale.X);
        if (before <= 0) return;
        CurScale = new Vec3(now, now, 1);
        Vec2 place = point + (content.AnchoredPosition - point) * (now / before);
        content.AnchoredPosition = Covering(place);
    }

    public void TryDrag(Vec2 pixels)
    {
        if (Canvas.ToLocal(Window, pixels, EventCam) is not { } point || !IsInWindow(pixels)) return;
        if (lastDragPos is { } last) content.AnchoredPosition = Covering(content.AnchoredPosition + point - last);
        lastDragPos = point;
    }

    void Pinch(Vec2 one, Vec2 other)
    {
        downSince = float.MinValue;
        if (!IsInWindow(one) || !IsInWindow(other)) return;
        float spread = Vec2.Distance(one, other);
        if (lastSpread > 0 && spread != lastSpread) TryChangeScale(spread > lastSpread ? scaleFactor : -scaleFactor, (one + other) * 0.5f);
        lastSpread = spread;
    }

    void Tap(Touch touch)
    {
        if (!IsInWindow(touch.Position) || Pointers.TopmostAt(touch.Position, touch.IsMouse) != Object) downSince = float.MinValue;
        else if (touch.Phase == TouchPhase.Began) downSince = Clock.GameTime;
        else if (touch.Phase == TouchPhase.Ended)
        {
            if (Clock.GameTime - downSince <= MinClickInterval) onClick?.Invoke(EventCam, touch.Position);
            downSince = float.MinValue;
        }
    }

    void Glide()
    {
        if (glideTo is not { } target) return;
        Vec2 now = content.AnchoredPosition, next = Covering(now + (target - now) * MathF.Min(1, Clock.FrameTime * GlideSpeed));
        content.AnchoredPosition = next;
        if (next == now || Vec2.Distance(next, target) < GlideEnd) glideTo = null;
    }

    /// <summary>The nearest place at which no part of the window is bare.</summary>
    Vec2 Covering(Vec2 place)
    {
        Vec2 room = (content.Size * CurScale.X - Window.Size) * 0.5f;
        return new Vec2(Clamp(place.X, room.X), Clamp(place.Y, room.Y));

        static float Clamp(float value, float room) => room <= 0 ? 0 : Math.Clamp(value, -room, room);
    }

    bool IsInWindow(Vec2 pixels) => Canvas.ToLocal(Window, pixels, EventCam) is { } point && Window.Rect.Contains(point);
}
