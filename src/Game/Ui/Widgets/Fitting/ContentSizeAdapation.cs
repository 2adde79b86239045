using System.Linq;
using Engine.Ui;

namespace DravGame;

/// <summary>Lets a list scroll only if its entries do not fit. Fewer entries fill the list's width.</summary>
public sealed class ContentSizeAdapation : SceneComponent
{
    /// <summary>Number of entries above which the component switches itself off and no longer adjusts the list.</summary>
    const int Many = 4;

    /// <summary>Number of the list's entries that fit without scrolling.</summary>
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
