using System;
using System.Collections.Generic;
using Engine.Ui;

namespace DravGame;

/// <summary>
/// A ticker: messages scroll past without end. An item that has left the view returns at the other end; it repeats its message as often as requested, then
/// shows the next one in the queue.
/// </summary>
public sealed class CycleScroll : SceneComponent
{
    public enum MoveDir { RightToLeft, LeftToRight, DownToUp, UpToDown }

    public readonly record struct MsgData(int showTimes, object data);

    /// <summary>Parent of the ticker's items. Null takes the child named "Content".</summary>
    public RectPlacement? Content;

    public MoveDir Dir;

    /// <summary>Speed of the ticker's messages, in canvas units a second.</summary>
    public float Speed = 100;

    /// <summary>Least number of items in the ticker: missing ones are created as copies of the first one. -1 creates none.</summary>
    public int PreCount = -1;

    /// <summary>Whether to hide the ticker while it has no message.</summary>
    public bool autoClose = true;

    [NotSaved] public Queue<MsgData> msgQueue = new();

    RowLayout? layout;

    public int CurMsgCount => msgQueue.Count;
    public RectPlacement ViewTrans => (RectPlacement)Placement;

    /// <summary>Direction in which the ticker's messages move.</summary>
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

    /// <summary>Shows a message in the ticker at once if an item is free, else adds it to the queue.</summary>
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

    /// <summary>Moves an item to the end of the ticker's row. The content moves along, so that the other items keep their places on screen.</summary>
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

    /// <summary>Returns true when two elements lie apart, and false when they overlap or touch.</summary>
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
