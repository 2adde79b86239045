using System;
using System.Collections.Generic;
using Engine.Ui;

namespace DravGame;

/// <summary>Shows the next child at each click, and calls <see cref="OnShowEnd"/> when there is none left.</summary>
public sealed class OrderClickComp : SceneComponent, IPointerClick
{
    /// <summary>Parent of the children that clicks show one after another; null for the component's own object.</summary>
    public Placement? teachRoot;

    [NotSaved] public Action? OnShowEnd;

    readonly List<Placement> allShowItems = [];
    int curShowIndex;

    public void Init(int startIndex)
    {
        teachRoot ??= Placement;
        for (int i = startIndex; i < teachRoot.Children.Count; i++)
        {
            teachRoot.Children[i].Object.Active = false;
            allShowItems.Add(teachRoot.Children[i]);
        }
        curShowIndex = 0;
        if (allShowItems.Count > 0) allShowItems[0].Object.Active = true;
    }

    public void OnPointerClick(PointerEvent e)
    {
        curShowIndex++;
        if (curShowIndex < allShowItems.Count) allShowItems[curShowIndex].Object.Active = true;
        else OnShowEnd?.Invoke();
    }
}
