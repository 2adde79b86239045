using DravGame;
using Engine.Ui;

namespace SmallMap;

/// <summary>Marks the ground on which heroes capture a contested point, in its true size.</summary>
public sealed class OccupyAreaIndicator : BaseIndicator
{
    OccupyArea? area;

    public void Init(SmallMapMgr smallMapMgr, OccupyArea occupyArea)
    {
        (SmallMapManager, area) = (smallMapMgr, occupyArea);
        PutAt(occupyArea.Placement.Position);
        ((RectPlacement)Placement).SizeDelta = Vec2.One * (2 * smallMapMgr.WorldLengthToMapLength(occupyArea.Radius, IsInBigMap));
    }

    public override void Copy(BaseIndicator source)
    {
        if (source is OccupyAreaIndicator { area: { } place, SmallMapManager: { } map }) Init(map, place);
    }

    /// <summary>Shows the mark only while its capture area is open, because some modes open their areas one after another.</summary>
    public override void OnFrame()
    {
        base.OnFrame();
        bool isOpen = area.Live() is { Object.ActiveInScene: true };
        foreach (Placement part in Placement.Children) part.Object.Active = isOpen;
    }
}
