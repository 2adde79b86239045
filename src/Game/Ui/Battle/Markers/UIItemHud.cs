using System;
using System.Collections.Generic;
using Engine.Ui;

namespace DravGame.UI;

/// <summary>
/// The name over an item on the floor. It never covers the watched hero, but lies beside it. Names that would overlap are stacked, and those that would cover
/// an enemy are not drawn.
/// </summary>
public sealed class UIItemHud : HUDSceneObject
{
    const float Gap = 2;

    /// <summary>Areas of the screen that names of items already cover in the current frame.</summary>
    static readonly List<Rect> taken = [];

    /// <summary>Area of the screen that the watched hero covers in the current frame.</summary>
    static Rect own;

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
        if (isShown && IsDrawn && Placement is RectPlacement plate) MakeRoom(plate);
    }

    public override void Release()
    {
        base.Release();
        visibleStrategy = null;
    }

    /// <summary>Moves the name to a free place on the screen: beside the watched hero, and above the names that it would overlap.</summary>
    void MakeRoom(RectPlacement plate)
    {
        if (MapDataPresentation.Instance.HudMgr is not { } hud) return;
        if (takenFrame != Clock.Frame)
        {
            taken.Clear();
            (own, takenFrame) = (hud.OwnFigure(), Clock.Frame);
        }
        Vec2 size = plate.Size, at = plate.AnchoredPosition;
        Rect area = new(at.X - size.X / 2, at.Y, size.X, size.Y);
        // Index -1 stands for the hero. A name that was moved may now overlap what was already checked, so the search starts again.
        for (int i = -1; i < taken.Count; i++)
        {
            if (!area.Overlaps(i < 0 ? own : taken[i])) continue;
            area = i >= 0 ? area with { Y = taken[i].MaxY + Gap }
                : area with { X = at.X < own.Centre.X ? own.X - Gap - size.X : own.MaxX + Gap };
            i = -2;
        }
        plate.AnchoredPosition = new Vec2(area.Centre.X, area.Y);
        if (hud.CoversEnemy(area)) SetVisualEnable(false, false);
        else taken.Add(area);
    }
}
