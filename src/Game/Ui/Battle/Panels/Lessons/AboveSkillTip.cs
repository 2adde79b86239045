using System;
using Engine.Ui;

namespace DravGame;

/// <summary>Moves the text box of a lesson up while the player reads the description of a skill below it.</summary>
public sealed class AboveSkillTip : SceneComponent
{
    /// <summary>Distance between the text box of a lesson and the skill description below it, in canvas units.</summary>
    const float Gap = 8;

    SkillTip? tip;
    float lowest;

    RectPlacement Sign => (RectPlacement)Placement;

    public override void OnFirstFrame() => lowest = Sign.AnchoredPosition.Y;

    public override void OnLateFrame()
    {
        // A text box at the top of the screen never meets the description of a skill.
        if (Sign.AnchorMin.Y > 0) return;
        tip = tip.Live() ?? DravUIManager.Instance.m_BattleMainUI.Live()?.Placement.Find(SkillTip.Path)?.Object.Get<SkillTip>();
        bool isRead = tip is { Object.ActiveInScene: true };
        float height = isRead ? MathF.Max(lowest, tip!.Top / Canvas.Of(Sign)!.Top.Scale + Gap) : lowest;
        if (Sign.AnchoredPosition.Y != height) Sign.AnchoredPosition = Sign.AnchoredPosition with { Y = height };
    }
}
