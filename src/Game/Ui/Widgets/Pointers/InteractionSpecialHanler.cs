/*
 * AddHandle attaches the component, stores its callback and limit, and dims the element; a press
 * then restores the opacity, runs the callback and counts down to removal.
 */
using System;
using Engine.Ui;

namespace DravGame;

/// <summary>Makes an element almost invisible until it is pressed. Removes itself after a given number of presses.</summary>
public sealed class InteractionSpecialHanler : SceneComponent, IPointerDown
{
    public float disableAlpha = 0.01f, activeAlpha = 1;

    [NotSaved] public int callLimit;
    [NotSaved] public Action? OnPointDown;

    public static InteractionSpecialHanler? AddHandle(SceneObject? obj, Action? onPointDown, int limit)
    {
        if (obj.Live() is null)
        {
            MDebug.LogError("Add <InteractionSpecialHanler> Error!!!");
            return null;
        }
        var handler = obj!.Add<InteractionSpecialHanler>();
        (handler.OnPointDown, handler.callLimit) = (onPointDown, limit);
        obj.Active = true;
        handler.Show(handler.disableAlpha);
        return handler;
    }

    void IPointerDown.OnPointerDown(PointerEvent e)
    {
        Show(activeAlpha);
        // A limit of 2 gives two callbacks, and the second press removes the component. With 0 or
        // less, the first press only shows the element and removes the component.
        if (callLimit > 0) OnPointDown?.Invoke();
        if (--callLimit <= 0) Destroy();
    }

    void Show(float alpha) => (Object.Get<AlphaGroup>() ?? Object.Add<AlphaGroup>()).Alpha = alpha;
}
