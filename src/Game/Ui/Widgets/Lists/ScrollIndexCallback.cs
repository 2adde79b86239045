using System.Globalization;
using Kessbar;

namespace DravGame;

/// <summary>A cell that serves one row after the other: whoever moves it tells it the row, and a script fills it.</summary>
public sealed class ScrollIndexCallback : SceneComponent
{
    public void ScrollCellIndex(int idx)
    {
        Object.Name = idx.ToString(CultureInfo.InvariantCulture);
        Util.CallMethod("RankCtrl", "RefreshScollItem", [idx, Object]);
    }
}
