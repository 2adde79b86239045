using System;
using System.Collections.Generic;
using Engine.Ui;

namespace DravGame;

/// <summary>
/// Messages run past without end. An item that has left the view comes back at the other end, with its message as often as was
/// asked, then with the next one that waits.
/// </summary>
public sealed class CycleScroll : SceneComponent
{
    public enum MoveDir { RightToLeft, LeftToRight, DownToUp, UpToDown }

    public readonly record struct MsgData(int showTimes, object data);

    /// <summary>Holds the items; the child of that name, if none is given.</summary>
    public RectPlacement? Content;

    public MoveDir Dir;

    /// <summary>Units a second.</summary>
    public float Speed = 100;

    /// <summary>Copies of the first item are made until there are so many.</summary>
    public int PreCount = -1;

    /// <summary>Hidden while there is nothing to tell.</summary>
    public bool autoClose = true;

    [NotSaved] public Queue<MsgData> msgQueue = new();

    RowLayout? layout;

    public int CurMsgCount => msgQueue.Count;
    public RectPlacement ViewTrans => (RectPlacement)Placement;

    /// <summary>In which direction the content moves.</summary>
    Vec2 Way => Dir switch
    {
        MoveDir.RightToLeft => new Vec2(-1, 0),
        MoveDir.LeftToRight => new Vec2(1, 0),
        MoveDir.DownToUp => new Vec2(0, -1),
        _ => new Vec2(0, 1),
    };

    public override void OnCreated()
    {
        Content ??= Placement.Find("Content") as RectPlacement;
        layout = Content?.Object.Get<RowLayout>();
        PreCreateItem();
        ResetInfo();
    }

    public override void OnLateFrame()
    {
        if (Content is not { Object.Active: true } content) return;
        content.AnchoredPosition += Way * (Speed * Clock.FrameTime);
        if (FirstShown(content) is { } item && RectNotCross(ViewTrans, item)) MoveOrder(item);
    }

    /// <summary>Shows a message at once where an item is free; else it waits.</summary>
    public void AddMsgItem(object? msgData, int times)
    {
        if (msgData is null || Content is not { Children.Count: > 0 } content) return;
        if (!Object.Active)
        {
            ShowMsg(content.Children[0], msgData, times);
            ResetPos();
            Object.Active = true;
            return;
        }
        for (int i = content.Children.Count - 1; i >= 0; i--)
        {
            if (content.Children[i].Object.Active) continue;
            ShowMsg(content.Children[i], msgData, times);
            return;
        }
        msgQueue.Enqueue(new MsgData(times, msgData));
    }

    public void ResetInfo()
    {
        msgQueue.Clear();
        if (Content is { } content)
        {
            foreach (Placement child in content.Children)
            {
                if (child.Object.Get<ScrollItem>() is not { } item) continue;
                item.ResetInfo();
                item.ShowTimes = 0;
                child.Object.Active = true;
            }
            content.Object.Active = true;
            ResetPos();
        }
        Object.Active = !autoClose;
    }

    public void ResetPos()
    {
        if (Content is { } content) content.AnchoredPosition = content.AnchoredPosition with { X = 0 };
    }

    public void EchoWorldCorness()
    {
        for (int i = 0; i < 4; i++) MDebug.Log(ViewTrans.WorldCorner(i));
    }

    void PreCreateItem()
    {
        if (Content is not { Children.Count: > 0 } content) return;
        SceneObject first = content.Children[0].Object;
        for (int i = content.Children.Count; i < PreCount; i++)
        {
            SceneObject item = SceneObject.Copy(first, content);
            item.Name = $"Item_{i}";
            item.Placement.LocalScale = Vec3.One;
        }
    }

    /// <summary>Goes to the end of the row. The content moves with it, so that the others stay where they are seen.</summary>
    void MoveOrder(RectPlacement item)
    {
        item.Index = int.MaxValue;
        Content!.AnchoredPosition -= Way * (item.Size + Vec2.One * (layout?.Spacing ?? 0));
        if (item.Object.Get<ScrollItem>() is { } shown) UpdateEleData(shown);
    }

    void UpdateEleData(ScrollItem item)
    {
        if (--item.ShowTimes > 0) return;
        if (msgQueue.TryDequeue(out MsgData next))
        {
            item.Parse(next.data);
            item.ShowTimes = next.showTimes;
            return;
        }
        item.ResetInfo();
        if (autoClose && !CheckAllEleTimes()) Object.Active = false;
    }

    bool CheckAllEleTimes()
    {
        foreach (Placement child in Content!.Children)
            if (child.Object.Get<ScrollItem>() is { ShowTimes: > 0 }) return true;
        return false;
    }

    static RectPlacement? FirstShown(RectPlacement content)
    {
        for (int i = 0; i < content.Children.Count; i++)
            if (content.Children[i] is RectPlacement { Object.Active: true } item) return item;
        return null;
    }

    /// <summary>Touching edges are still seen.</summary>
    static bool RectNotCross(RectPlacement a, RectPlacement b)
    {
        Vec3 fromA = a.WorldCorner(0), toA = a.WorldCorner(2), fromB = b.WorldCorner(0), toB = b.WorldCorner(2);
        return MathF.Max(fromA.X, fromB.X) > MathF.Min(toA.X, toB.X) || MathF.Max(fromA.Y, fromB.Y) > MathF.Min(toA.Y, toB.Y);
    }

    static void ShowMsg(Placement child, object data, int times)
    {
        child.Index = int.MaxValue;
        if (child.Object.Get<ScrollItem>() is not { } item) return;
        item.Parse(data);
        item.ShowTimes = times;
        child.Object.Active = true;
    }
}
