using System.Globalization;
using Engine.Ui;
using Kessbar;

namespace DravGame;

/// <summary>A list cell that is used for one row after the other. A script fills it for each row.</summary>
public sealed class ScrollIndexCallback : SceneComponent, IListCell
{
    public void ScrollCellIndex(int idx)
    {
        Object.Name = idx.ToString(CultureInfo.InvariantCulture);
        Util.CallMethod("RankCtrl", "RefreshScollItem", [idx, Object]);
    }
}
