using System.Linq;
using Engine.Ui;

namespace DravGame;

/// <summary>Few entries stand still and fill the list; more of them scroll.</summary>
public sealed class ContentSizeAdapation : SceneComponent
{
    /// <summary>Lists that are longer than this always scroll.</summary>
    const int Many = 4;

    /// <summary>Number of entries that fit.</summary>
    public int childCount;

    public ScrollView? scroll;
    public SizeFitter? fitter;

    public override void OnEnabled() => ContentSizeAdjust();

    public void ContentSizeAdjust()
    {
        if (Placement.Children.Count > Many)
        {
            IsEnabled = false;
            return;
        }
        if (scroll is null || fitter is null) return;
        bool scrolls = Placement.Children.Count(static child => child.Object.ActiveInScene) > childCount;
        scroll.IsEnabled = fitter.FitsWidth = scrolls;
        if (scrolls) fitter.Refresh();
        else if (fitter.Placement is RectPlacement content) content.Size = content.Size with { X = ((RectPlacement)scroll.Placement).Size.X };
    }
}
