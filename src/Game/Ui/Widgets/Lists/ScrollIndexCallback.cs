using System.Globalization;
using Engine.Ui;
using Kessbar;

namespace DravGame;

/// <summary>A cell that serves one row after the other: the list tells it the row, and a script fills it.</summary>
public sealed class ScrollIndexCallback : SceneComponent, IListCell
{
    public void ScrollCellIndex(int idx)
    {
        Object.Name = idx.ToString(CultureInfo.InvariantCulture);
        Util.CallMethod("RankCtrl", "RefreshScollItem", [idx, Object]);
    }
}
