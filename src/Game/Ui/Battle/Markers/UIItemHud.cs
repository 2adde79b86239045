using System;
using System.Collections.Generic;
using Engine.Ui;

namespace DravGame.UI;

/// <summary>The name over an item on the floor. Names that would overlap are stacked, and those that would cover an enemy are not drawn.</summary>
public sealed class UIItemHud : HUDSceneObject
{
    const float Gap = 2;

    /// <summary>Areas of the screen that names of items already cover in the current frame.</summary>
    static readonly List<Rect> taken = [];
    static int takenFrame;

    [Saved] Text TextName = null!;

    Func<bool>? visibleStrategy;

    /// <param name="visibleCheckFunc">Returns whether the item's name is shown. Null keeps the previous function.</param>
    public void Init(Item item, Func<bool>? visibleCheckFunc)
    {
        TextName.Content = item.GetName();
        visibleStrategy = visibleCheckFunc ?? visibleStrategy;
        // Below the head bars of heroes.
        Placement.Index = 0;
    }

    public override void UpdatePos()
    {
        base.UpdatePos();
        bool isShown = visibleStrategy?.Invoke() ?? true;
        SetActive(isShown);
        if (isShown && IsDrawn && Placement is RectPlacement plate) MoveAboveOthers(plate);
    }

    public override void Release()
    {
        base.Release();
        visibleStrategy = null;
    }

    void MoveAboveOthers(RectPlacement plate)
    {
        if (takenFrame != Clock.Frame) taken.Clear();
        takenFrame = Clock.Frame;
        Vec2 size = plate.Size, at = plate.AnchoredPosition;
        // The name was moved up, and may now overlap a name that was already checked, so the search starts again.
        for (int i = 0; i < taken.Count; i++)
        {
            Rect other = taken[i];
            if (MathF.Abs(other.X - at.X) * 2 >= other.Width + size.X || MathF.Abs(other.Y - at.Y) >= size.Y) continue;
            at = at with { Y = other.Y + size.Y + Gap };
            i = -1;
        }
        plate.AnchoredPosition = at;
        if (MapDataPresentation.Instance.HudMgr is { } hud && hud.CoversEnemy(new Rect(at.X - size.X / 2, at.Y - size.Y / 2, size.X, size.Y)))
            SetVisualEnable(false, false);
        else taken.Add(new Rect(at.X, at.Y, size.X, size.Y));
    }
}
