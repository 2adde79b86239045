using System;
using Engine.Ui;

namespace DravGame.UI;

/// <summary>The name of an item on the floor.</summary>
public sealed class UIItemHud : HUDSceneObject
{
    [Saved] Text TextName = null!;

    Func<bool>? visibleStrategy;

    /// <param name="visibleCheckFunc">Whether the name shows now; without one the former rule stays.</param>
    public void Init(Item item, Func<bool>? visibleCheckFunc)
    {
        TextName.Content = item.GetName();
        visibleStrategy = visibleCheckFunc ?? visibleStrategy;
    }

    public override void UpdatePos()
    {
        base.UpdatePos();
        SetActive(visibleStrategy?.Invoke() ?? true);
    }

    public override void Release()
    {
        base.Release();
        visibleStrategy = null;
    }
}
