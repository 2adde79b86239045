using System;
using Engine.Input;
using Engine.Ui;
using Engine.Visuals;

namespace DravGame;

/// <summary>
/// A viewport for larger content: one finger moves the content, two fingers or the wheel zoom, and a short tap is reported. Moves that would leave a part of
/// the viewport empty are refused.
/// </summary>
public sealed class TwoFingersScale : SceneComponent, IPointerClick, IBeginDrag, IDrag
{
    const float GlideSpeed = 10, GlideEnd = 1;

    /// <summary>Width of a gap at the edge of the viewport that counts as a rounding error, in canvas units.</summary>
    const float Tolerance = 0.01f;

    /// <summary>The content to move in the viewport. Its pivot and that of the viewport must lie in the middle.</summary>
    public RectPlacement content = null!;

    public float scaleFactor = 0.1f;
    public Vec2 maxScale = new(3, 3), minScale = Vec2.One;
    public float ScaleSpeed = 4;

    /// <summary>Longest time from press to release that counts as a tap on the viewport, in seconds.</summary>
    public float MinClickInterval = 0.05f;

    /// <summary>Callback for a tap on the viewport, with the camera and the position in pixels.</summary>
    [NotSaved] public Action<CameraView?, Vec2>? onClick;

    /// <summary>Position of the content at which its middle lies in the middle of the viewport.</summary>
    [NotSaved] public Vec2 originContentPos;

    RectPlacement window = null!, canvas = null!;
    CameraView? eventCam, canvasCam;
    Vec2? lastDragPos, glideTo;
    Vec2 lastOne, lastOther;
    float downSince = float.MinValue;

    public Vec3 CurScale
    {
        get => content.LocalScale;
        set => content.LocalScale = value;
    }

    /// <summary>Camera of the last press on the viewport; before any press, the camera of the canvas.</summary>
    public CameraView? EventCam
    {
        get => eventCam.Live() ?? (eventCam = Canvas.Of(Placement)?.Top.Camera);
        set => eventCam = value;
    }

    bool IsCovered => Holds(RectOf(content), RectOf(window));

    /// <summary>Reads the layout of the viewport and its content. Call this once all elements are in place.</summary>
    public void Init()
    {
        window = (RectPlacement)Placement;
        Canvas above = Canvas.Of(Placement)!;
        canvas = above.Rect!;
        canvasCam = above.Object.Get<CameraView>();
        originContentPos = content.AnchoredPosition;
    }

    public override void OnFrame()
    {
        TakeHands();
        Glide();
    }

    public void OnPointerClick(PointerEvent e) => EventCam = e.Camera;
    public void OnBeginDrag(PointerEvent e) => EventCam = e.Camera;
    public void OnDrag(PointerEvent e) => EventCam = e.Camera;

    /// <summary>Converts a point of the screen, in pixels, to canvas units.</summary>
    public Vec3 UIToCanvasPoint(Vec3 pixels) => Canvas.ToLocal(canvas, (Vec2)pixels, canvasCam) ?? Vec2.Zero;

    /// <summary>Moves the viewport's content to a position within the next frames. Stops early if a part of the viewport would become empty.</summary>
    public void TryMovePointCenter(Vec2 target) => glideTo = target;

    /// <summary>Zooms the viewport's content by a step about a point of the screen, which stays in its place.</summary>
    public void TryChangeScale(float step, Vec2 pixels) => TrySetScale(CurScale + new Vec3(step, step, 0), pixels, null);

    public void TrySetScale(Vec3 scale, Vec2 pixels, CameraView? camera)
    {
        camera ??= EventCam;
        if (Canvas.ToLocal(content, pixels, camera) is not { } before) return;
        var size = (Vec2)scale;
        if (size.X <= minScale.X && size.Y <= minScale.Y) size = minScale;
        if (size.X >= maxScale.X && size.Y >= maxScale.Y) size = maxScale;
        CurScale = size;
        if (Canvas.ToLocal(content, pixels, camera) is { } after) content.AnchoredPosition += (after - before) * size;
        if (!IsCovered && !Holds(RectOf(window), RectOf(content))) TryAdapterPos();
    }

    /// <summary>
    /// Moves the viewport's content as far as the finger has moved since the last call. The first call of a drag only stores the finger's position.
    /// </summary>
    public void TryDrag(Vec2 pixels)
    {
        if (Canvas.ToLocal(window, pixels, EventCam) is not { } point) return;
        if (lastDragPos is { } last)
        {
            if (!IsInWindow(pixels)) return;
            TrySetContentPos(content.AnchoredPosition + point - last);
        }
        lastDragPos = point;
    }

    /// <summary>Moves the viewport's content. Returns false, and moves nothing, if a part of the viewport would become empty.</summary>
    public bool TrySetContentPos(Vec2 place)
    {
        Vec2 before = content.AnchoredPosition;
        content.AnchoredPosition = place;
        if (IsCovered) return true;
        content.AnchoredPosition = before;
        return false;
    }

    /// <summary>Moves the content by the smallest distance that makes it cover the viewport again.</summary>
    public void TryAdapterPos()
    {
        Vec2 place = content.AnchoredPosition - originContentPos, half = content.Size * (CurScale.X / 2), room = window.Size / 2;
        content.AnchoredPosition += new Vec2(Shift(place.X, half.X, room.X), Shift(place.Y, half.Y, room.Y));

        static float Shift(float place, float half, float room)
        {
            float low = place - half, high = place + half, shift = 0;
            if (low > -room) shift = MathF.Max(-room - low, room - high);
            if (high < room) shift = MathF.Min(room - high, -room - low);
            return shift;
        }
    }

    void TakeHands()
    {
        var touches = Controls.Touches;
        if (touches.Count == 1 && touches[0].Phase == TouchPhase.Moved) TryDrag(touches[0].Position);
        else lastDragPos = null;
        if (touches.Count > 1 && !Pinch(touches[0], touches[1])) return;
        if (touches.Count == 1 && !Tap(touches[0])) return;
        if (Controls.Wheel != 0 && IsInWindow(Controls.Mouse)) TryChangeScale(Controls.Wheel > 0 ? -scaleFactor : scaleFactor, Controls.Mouse);
    }

    /// <summary>Zooms the viewport's content with two fingers. Returns false if a finger is outside the viewport; the mouse wheel is then ignored.</summary>
    bool Pinch(Touch one, Touch other)
    {
        downSince = float.MinValue;
        if (one.Phase != TouchPhase.Moved && other.Phase != TouchPhase.Moved) return true;
        if (!IsInWindow(one.Position) || !IsInWindow(other.Position)) return false;
        bool isWider = Vec2.Distance(one.Position, other.Position) > Vec2.Distance(lastOne, lastOther);
        TryChangeScale(isWider ? scaleFactor : -scaleFactor, (one.Position + other.Position) / 2);
        (lastOne, lastOther) = (one.Position, other.Position);
        return true;
    }

    /// <summary>Detects taps on the viewport. Returns false if the finger is on another element; the mouse wheel is then ignored.</summary>
    bool Tap(Touch touch)
    {
        if (!IsInWindow(touch.Position) || Pointers.TopmostAt(touch.Position, touch.IsMouse) != Object)
        {
            downSince = float.MinValue;
            return false;
        }
        if (touch.Phase == TouchPhase.Began) downSince = Clock.GameTime;
        else if (touch.Phase == TouchPhase.Ended)
        {
            if (Clock.GameTime - downSince <= MinClickInterval) onClick?.Invoke(EventCam, touch.Position);
            downSince = float.MinValue;
        }
        return true;
    }

    void Glide()
    {
        if (glideTo is not { } target) return;
        Vec2 now = content.AnchoredPosition;
        bool isMoved = TrySetContentPos(now + (target - now) * MathF.Min(1, Clock.FrameTime * GlideSpeed));
        if (!isMoved || Vec2.Distance(content.AnchoredPosition, target) < GlideEnd) glideTo = null;
    }

    bool IsInWindow(Vec2 pixels) => Canvas.ToLocal(window, pixels, EventCam) is { } point && window.Rect.Contains(point);

    /// <summary>Area of an element in canvas units.</summary>
    Rect RectOf(RectPlacement element)
    {
        Vec2 middle = (Vec2)UIToCanvasPoint(element.Position), half = element.Size * (Vec2)element.LocalScale / 2;
        return new Rect(middle - half, middle + half);
    }

    static bool Holds(Rect large, Rect small) => large.X <= small.X + Tolerance && large.Y <= small.Y + Tolerance
        && large.MaxX >= small.MaxX - Tolerance && large.MaxY >= small.MaxY - Tolerance;
}
