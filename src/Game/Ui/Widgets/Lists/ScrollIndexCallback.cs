using System.Globalization;
using Engine.Ui;
using Kessbar;

namespace DravGame;

/// <summary>A cell of a scrolling list. While the list scrolls, the cell is reused for other rows, and a script fills it anew for each.</summary>
public sealed class ScrollIndexCallback : SceneComponent, IListCell
{
    public void ScrollCellIndex(int idx)
    {
        Object.Name = idx.ToString(CultureInfo.InvariantCulture);
        Util.CallMethod("RankCtrl", "RefreshScollItem", [idx, Object]);
    }
}
