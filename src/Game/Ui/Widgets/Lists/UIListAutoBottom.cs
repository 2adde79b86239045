using Engine.Ui;

namespace DravGame;

/// <summary>A list that scrolls to its newest entries, unless the player is dragging it.</summary>
public sealed class UIListAutoBottom : ScrollView
{
    /// <summary>Seconds between the arrival of a new entry and the scroll to it. The entry is laid out meanwhile.</summary>
    public float MoveInterval = 0.1f;

    bool isDraging, needMoveBottom;
    int lastItemCount;
    float moveTime;

    public override void OnFirstFrame() => lastItemCount = GetActiveListItemCount();

    public int GetActiveListItemCount()
    {
        int count = 0;
        for (int i = 0; i < Content?.Children.Count; i++)
            if (Content.Children[i].Object.Active) count++;
        return count;
    }

    public override void OnFrame()
    {
        int count = GetActiveListItemCount();
        if (count != lastItemCount) (needMoveBottom, lastItemCount, moveTime) = (true, count, Clock.GameTime + MoveInterval);
        if (!needMoveBottom || Clock.GameTime <= moveTime) return;
        OnListItemChange();
        needMoveBottom = false;
    }

    public void OnListItemChange()
    {
        if (isDraging) return;
        if (IsVertical) VerticalPosition = 0;
        if (IsHorizontal) HorizontalPosition = 0;
    }

    public override void OnDrag(PointerEvent e)
    {
        base.OnDrag(e);
        isDraging = true;
    }

    public override void OnEndDrag(PointerEvent e)
    {
        base.OnEndDrag(e);
        isDraging = false;
    }
}
