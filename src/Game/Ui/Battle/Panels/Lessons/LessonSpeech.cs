using System;
using Engine.Ui;

namespace DravGame;

/// <summary>Keeps the text box of a lesson off what the player looks for: the place that the lesson leads to, and the description of a skill.</summary>
public sealed class LessonSpeech : SceneComponent
{
    /// <summary>Distance between the text box of a lesson and the skill description below it, in canvas units.</summary>
    const float Gap = 8;

    /// <summary>Distances from the edge of the screen, in canvas units, of a text box that has moved to the lower or upper edge.</summary>
    const float Low = 144, High = 72;

    SkillTip? tip;
    bool isHomeAtTop, isCovering;
    float home;

    RectPlacement Box => (RectPlacement)Placement;

    /// <summary>Height of the screen's lower part that the text box takes up, in canvas units; 0 while it lies at the top of the screen.</summary>
    public float LowerPart => Box.AnchorMin.Y > 0 ? 0 : Box.AnchoredPosition.Y + Box.Rect.Height;

    public override void OnFirstFrame() => (isHomeAtTop, home) = (Box.AnchorMin.Y > 0, Box.AnchoredPosition.Y);

    /// <summary>
    /// Lets the text box lie at the other edge of the screen in this frame if it would cover an area at its own. The area is in canvas units from the middle of
    /// the screen.
    /// </summary>
    public void KeepOff(Vec2 least, Vec2 most)
    {
        Vec2 size = Box.Rect.Size;
        float edge = ((RectPlacement)Placement.Parent!).Rect.Size.Y * 0.5f;
        float low = isHomeAtTop ? edge + home - size.Y : home - edge;
        isCovering = most.Y > low && least.Y < low + size.Y && most.X > -size.X * 0.5f && least.X < size.X * 0.5f;
    }

    public override void OnLateFrame()
    {
        bool isAtTop = isHomeAtTop != isCovering;
        float height = !isCovering ? home : isAtTop ? -High : Low;
        isCovering = false;
        tip = tip.Live() ?? DravUIManager.Instance.m_BattleMainUI.Live()?.Placement.Find(SkillTip.Path)?.Object.Get<SkillTip>();
        // A text box at the top of the screen never meets the description of a skill.
        if (!isAtTop && tip is { Object.ActiveInScene: true }) height = MathF.Max(height, tip.Top / Canvas.Of(Box)!.Top.Scale + Gap);
        if (Box.AnchoredPosition.Y == height) return;
        Box.AnchorMin = Box.AnchorMax = Box.Pivot = new Vec2(0.5f, isAtTop ? 1 : 0);
        Box.AnchoredPosition = Box.AnchoredPosition with { Y = height };
    }
}
