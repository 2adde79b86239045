using System;
using Engine.Visuals;

namespace Engine.Ui;

/// <summary>Changes the corners of all quads of its object's widget, each time the widget is drawn.</summary>
public abstract class CornerEffect : SceneComponent
{
    /// <param name="corners">Corners of one quad, in the widget's own coordinates.</param>
    public abstract void Apply(Span<Corner> corners, Widget widget);

    internal override void OnSwitched()
    {
        if (Object.Get<Widget>() is { } widget) widget.Effect = IsOn ? this : null;
    }
}
