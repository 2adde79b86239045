using System;
using Engine.Ui;

namespace DravGame;

/// <summary>Makes a control all but invisible until it is first pressed, and tells of its first presses.</summary>
public sealed class InteractionSpecialHanler : SceneComponent, IPointerDown
{
    public float disableAlpha = 0.01f, activeAlpha = 1;

    /// <summary>Presses that are still told.</summary>
    [NotSaved] public int callLimit;

    [NotSaved] public Action? OnPointDown;

    public static InteractionSpecialHanler? AddHandle(SceneObject? obj, Action? OnPointDown, int limit)
    {
        if (obj.Live() is not { } control)
        {
            MDebug.LogError("Add <InteractionSpecialHanler> Error!!!");
            return null;
        }
        var handler = control.Add<InteractionSpecialHanler>();
        (handler.callLimit, handler.OnPointDown) = (limit, OnPointDown);
        control.Active = true;
        (control.Get<AlphaGroup>() ?? control.Add<AlphaGroup>()).Alpha = handler.disableAlpha;
        return handler;
    }

    public void OnPointerDown(PointerEvent e)
    {
        if (Object.Get<AlphaGroup>() is { } group) group.Alpha = activeAlpha;
        if (callLimit > 0) OnPointDown?.Invoke();
        if (--callLimit <= 0) Destroy();
    }
}
