using System;
using Engine.Ui;

namespace DravGame;

/// <summary>
/// A text box that follows an object in the world. It glides to a place above the object, or to the edge of the screen towards an object off the screen.
/// </summary>
public sealed class InGameDirectionDialogBoxMananger : SceneComponent
{
    /// <summary>Distance that the text box keeps from the edges of the screen, in canvas units.</summary>
    const float Margin = 50;
    /// <summary>Height of the text box above the object that it follows, in canvas units.</summary>
    const float Rise = 100;

    /// <summary>Distance between the text box and the lesson's speech bubble, in canvas units.</summary>
    const float Gap = 12;
    /// <summary>Half the width of the head bar of the hero in the middle of the screen, in canvas units.</summary>
    const float HalfBar = 80;

    /// <summary>Distance from its place, in canvas units, below which the text box jumps there instead of gliding.</summary>
    const float Near = 2;

    public SceneObject? target;

    /// <summary>
    /// Speech bubble of the lesson, which the text box must not cover. The box stays on the side of the bubble towards the middle of the screen, because
    /// buttons lie on the other side.
    /// </summary>
    public RectPlacement? speech;

    /// <summary>Share of the distance to its place that the text box covers in a frame.</summary>
    public float moveRatio = 0.1f;

    /// <summary>Arrow from the text box to the object that it follows, shown while the box can lie right above that object.</summary>
    public SceneObject? arraw;

    /// <summary>Hides the text box while the object that it follows is on the screen; null to show the box always.</summary>
    public AlphaGroup? fade;

    public override void OnFrame()
    {
        if (target.Live() is not { } seen || CameraController.MainCamera is not { } camera
            || Placement is not RectPlacement { Parent: RectPlacement screen } box) return;
        // From the middle of the screen to its upper right corner.
        Vec2 corner = screen.Rect.Size * 0.5f;
        Vec3 share = camera.ToViewport(seen.Placement.Position);
        // The camera's projection mirrors positions that lie behind the camera.
        Vec2 point = new Vec2(share.X * 2 - 1, share.Y * 2 - 1) * (share.Z < 0 ? -corner : corner);
        Vec2 above = point + new Vec2(0, Rise), half = box.Rect.Size * 0.5f;
        bool isSeen = MathF.Abs(point.X) < corner.X && MathF.Abs(point.Y) < corner.Y;
        if (isSeen && speech.Live() is { } text) text.Object.Get<LessonSpeech>()?.KeepOff(point - half, above + half);
        Vec2 goal = BeforeSpeech(Within(above, half, corner), half), way = goal - box.AnchoredPosition;
        box.AnchoredPosition = way.Length > Near ? box.AnchoredPosition + way * moveRatio : goal;
        if (arraw.Live() is { } arrow) arrow.Active = goal == above;
        if (fade.Live() is { } group) group.Alpha = isSeen ? 0 : 1;
    }

    /// <summary>
    /// Returns the position nearest to <paramref name="goal"/> at which the text box does not cover the lesson's speech bubble: below a bubble at the top of
    /// the screen, above one at the bottom. Above a bubble, the box also keeps clear of the head bar of the hero in the middle of the screen.
    /// </summary>
    Vec2 BeforeSpeech(Vec2 goal, Vec2 half)
    {
        if (speech.Live() is not { Object.ActiveInScene: true } text || Placement.Parent is not { } screen) return goal;
        float under = screen.ToLocal(text.WorldCorner(0)).Y - half.Y - Gap, over = screen.ToLocal(text.WorldCorner(1)).Y + half.Y + Gap;
        if (under > 0) return goal with { Y = MathF.Min(goal.Y, under) };
        return goal.Y >= over ? goal : new Vec2(MathF.CopySign(MathF.Max(MathF.Abs(goal.X), HalfBar + half.X), goal.X), over);
    }

    /// <summary>
    /// Returns the position for a text box that must lie on the screen as a whole. A goal off the screen is moved towards the middle of the screen until it
    /// lies on the edge, and from there inward until the box fits.
    /// </summary>
    static Vec2 Within(Vec2 goal, Vec2 half, Vec2 corner)
    {
        Vec2 most = corner - half - new Vec2(Margin, Margin);
        return (goal / MathF.Max(1, MathF.Max(MathF.Abs(goal.X) / corner.X, MathF.Abs(goal.Y) / corner.Y))).Within(-most, most);
    }
}
