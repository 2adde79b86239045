/*
 * Finds the source of the size once, on the first frame, and applies it on every later frame, so
 * changes of the preferred size are followed.
 */
using System.Linq;
using Engine.Ui;

namespace DravGame;

/// <summary>Keeps its object as large as the preferred size of its parent, plus an offset.</summary>
public sealed class FollowParentSize : SceneComponent
{
    public bool isWidth = true, isHeight;
    public Vec2 offset;

    IPreferred? IEParent;
    RectPlacement? rectTrans;

    public override void OnFirstFrame()
    {
        IEParent = Placement.Parent?.Object.Components.OfType<IPreferred>().FirstOrDefault();
        rectTrans = Placement as RectPlacement;
    }

    public override void OnFrame()
    {
        if (IEParent is not { } parent || rectTrans is not { } rect) return;
        // A preferred width of 120 and an offset of 10 give 130; Y stays.
        if (isWidth) rect.Size = rect.Size with { X = parent.PreferredWidth + offset.X };
        if (isHeight) rect.Size = rect.Size with { Y = parent.PreferredHeight + offset.Y };
    }
}
