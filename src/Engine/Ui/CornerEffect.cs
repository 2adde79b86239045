using System;
using Engine.Visuals;

namespace Engine.Ui;

/// <summary>Changes the corners of what its object's widget draws, each time it is drawn.</summary>
public abstract class CornerEffect : SceneComponent
{
    /// <param name="corners">Of one quad, in the widget's own coordinates.</param>
    public abstract void Apply(Span<Corner> corners, Widget widget);

    internal override void OnSwitched()
    {
        if (Object.Get<Widget>() is { } widget) widget.Effect = IsOn ? this : null;
    }
}
