using System;
using System.Collections.Generic;
using Engine.Ui;

namespace DravGame;

/// <summary>Shows one thing after another, with each click one more.</summary>
public sealed class OrderClickComp : SceneComponent, IPointerClick
{
    /// <summary>Its children are shown in turn; without it the own ones.</summary>
    public Placement? teachRoot;

    /// <summary>Called by the click after the last, and by each further one.</summary>
    [NotSaved] public Action? OnShowEnd;

    [NotSaved] public int curShowIndex;

    readonly List<SceneObject> allShowItems = [];

    /// <param name="startIndex">The first child that counts.</param>
    public void Init(int startIndex)
    {
        teachRoot ??= Placement;
        for (int i = startIndex; i < teachRoot.Children.Count; i++)
        {
            SceneObject item = teachRoot.Children[i].Object;
            item.Active = false;
            allShowItems.Add(item);
        }
        if (allShowItems.Count == 0) return;
        curShowIndex = 0;
        allShowItems[0].Active = true;
    }

    public void OnPointerClick(PointerEvent e)
    {
        curShowIndex++;
        if (curShowIndex < allShowItems.Count) allShowItems[curShowIndex].Active = true;
        else OnShowEnd?.Invoke();
    }
}
