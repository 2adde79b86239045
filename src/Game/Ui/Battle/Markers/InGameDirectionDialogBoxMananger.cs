using System;
using Engine.Ui;

namespace DravGame;

/// <summary>
/// A box of text that keeps to something in the world: above it while it is on the screen, else at the edge toward it. It
/// glides there.
/// </summary>
public sealed class InGameDirectionDialogBoxMananger : SceneComponent
{
    /// <summary>Units that the box keeps from the edges, and by which it stands above its target.</summary>
    const float Margin = 50, Rise = 100;

    /// <summary>Units between the box and the text, and half the width of the hero's bar.</summary>
    const float Gap = 12, HalfBar = 80;

    /// <summary>Nearer than this it jumps.</summary>
    const float Near = 2;

    /// <summary>From the middle of the screen to its upper right corner.</summary>
    static readonly Vec2 corner = new(672, 375);

    public SceneObject? target;

    /// <summary>The box stays on the inner side of that text: beyond it are the keys.</summary>
    public RectPlacement? speech;

    /// <summary>Share of the remaining way that it covers in a frame.</summary>
    public float moveRatio = 0.1f;

    /// <summary>From the box to the target, there while that can be seen.</summary>
    public SceneObject? arraw;

    public override void OnFrame()
    {
        if (target.Live() is not { } seen || CameraController.MainCamera is not { } camera || Placement is not RectPlacement box) return;
        Vec3 share = camera.ToViewport(seen.Placement.Position);
        // What lies behind the camera is mirrored.
        Vec2 point = new Vec2(share.X * 2 - 1, share.Y * 2 - 1) * (share.Z < 0 ? -corner : corner);
        Vec2 above = point + new Vec2(0, Rise), half = box.Rect.Size * 0.5f, goal = BeforeSpeech(Within(above, half), half);
        Vec2 way = goal - box.AnchoredPosition;
        box.AnchoredPosition = way.Length > Near ? box.AnchoredPosition + way * moveRatio : goal;
        if (arraw.Live() is { } arrow) arrow.Active = goal == above;
    }

    /// <summary>Under a text at the top; over one at the bottom, and there beside the bar of the hero, who stands in the middle.</summary>
    Vec2 BeforeSpeech(Vec2 goal, Vec2 half)
    {
        if (speech.Live() is not { Object.ActiveInScene: true } text || Placement.Parent is not { } screen) return goal;
        float under = screen.ToLocal(text.WorldCorner(0)).Y - half.Y - Gap, over = screen.ToLocal(text.WorldCorner(1)).Y + half.Y + Gap;
        if (under > 0) return goal with { Y = MathF.Min(goal.Y, under) };
        return goal.Y >= over ? goal : new Vec2(MathF.CopySign(MathF.Max(MathF.Abs(goal.X), HalfBar + half.X), goal.X), over);
    }

    /// <summary>Where the way from the middle leaves the screen, and then as far inside as the box needs.</summary>
    static Vec2 Within(Vec2 goal, Vec2 half)
    {
        float beyond = MathF.Max(MathF.Abs(goal.X) / corner.X, MathF.Abs(goal.Y) / corner.Y);
        if (beyond < 1) return goal;
        Vec2 most = corner - half - new Vec2(Margin, Margin);
        return (goal / beyond).Within(-most, most);
    }
}
