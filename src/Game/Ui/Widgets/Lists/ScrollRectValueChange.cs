/*
 * Shifts a list's horizontal position by a share of its length at each call.
 */
using Engine.Ui;
using Wendar;

namespace DravGame;

/// <summary>Lets a button scroll a list by two entries.</summary>
public sealed class ScrollRectValueChange : SceneComponent
{
    public ScrollView? _scrollRect;
    public bool IsRight;

    public override void OnFirstFrame() => SoundAdaptor.LetKeysClick(Object);

    public void ValueChange()
    {
        // With 10 children the step is 2 / 10 = 0.2; an empty list would divide by zero.
        if (_scrollRect is { Content.Children.Count: > 0 and var count }) _scrollRect.HorizontalPosition += (IsRight ? 2f : -2f) / count;
    }
}
