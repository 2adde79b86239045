using System;
using Engine.Ui;

namespace DravGame;

/// <summary>A row of cards that shrink with their distance from the middle. After a drag the nearest card glides into the middle.</summary>
public sealed class ScrollRectList : ScrollView
{
    const string Cells = "GameObject";
    const float EasingSpeed = 5;

    public Vec2 cellSize = new(200, 283);

    /// <summary>Gap between two cards of the row, in canvas units. Below 0 the cards overlap.</summary>
    public float spaceingX = -8;

    /// <summary>Scale that a card loses when it is the whole length of the row away from the middle.</summary>
    public float betweenScale = 1.2f;
    /// <summary>Smallest scale of a card in the row.</summary>
    public float minScale = 0.6f;

    [NotSaved] public Action<int>? OnCenterChange;

    RectPlacement? scrollRectTrans;
    bool isDrag;
    Vec2 target;

    public override void OnFirstFrame() => Init();

    public void Init() => scrollRectTrans = Content?.Find(Cells) as RectPlacement;

    public void InitScrollList()
    {
        if (Content is not { } content || scrollRectTrans is not { } cells) return;
        content.OffsetMin = content.OffsetMin with { X = 0 };
        float pitch = spaceingX + (cellSize.X + cellSize.X * (1 - 1f / GetCount() * betweenScale)) * 0.5f;
        for (int i = 0; i < cells.Children.Count; i++) cells.Children[i].LocalPosition = new Vec3(pitch * i, 0, 0);
        content.OffsetMax = content.OffsetMax with { X = pitch * cells.Children.Count };
        cells.AnchoredPosition3D = new Vec3(-content.OffsetMax.X / 2, 0, 0);
    }

    public int GetCount() => Math.Max(1, scrollRectTrans?.Children.Count ?? 0);

    public float GetElementScale(int i) => MathF.Max(1 - Distance(HorizontalPosition, i) * betweenScale, minScale);

    public void MoveNext(int index) => target = new Vec2((float)index / GetCount(), Position.Y);

    public void ResetPos() => target = Vec2.Zero;

    public override void OnFrame()
    {
        if (!isDrag) Position = Vec2.Lerp(Position, target, MathF.Min(1, Clock.FrameTime * EasingSpeed));
        if (scrollRectTrans is not { } cells) return;
        for (int i = 0; i < cells.Children.Count; i++) cells.Children[i].LocalScale = Vec3.One * GetElementScale(i);
    }

    public override void OnBeginDrag(PointerEvent e)
    {
        isDrag = true;
        base.OnBeginDrag(e);
    }

    public override void OnEndDrag(PointerEvent e)
    {
        base.OnEndDrag(e);
        Velocity = Vec2.Zero;
        isDrag = false;
        float x = Math.Clamp(HorizontalPosition, 0, 1);
        int centre = Nearest(x);
        if (centre != SkinShowItem.CurCenterIndex)
        {
            SkinShowItem.CurCenterIndex = centre;
            OnCenterChange?.Invoke(centre);
        }
        MoveNext(centre);
    }

    int Nearest(float x)
    {
        int centre = 0;
        float least = 1;
        for (int i = 0; i < scrollRectTrans?.Children.Count; i++)
        {
            if (scrollRectTrans.Children[i].Object.Get<SkinShowItem>() is { } card) card.ownerIndex = i;
            float distance = Distance(x, i);
            if (distance < least) (centre, least) = (i, distance);
        }
        return centre;
    }

    float Distance(float x, int i) => MathF.Abs(x - (float)i / GetCount());
}
