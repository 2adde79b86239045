using System.Collections.Generic;
using Engine.Ui;
using Kessbar;

namespace DravGame;

/// <summary>Kinds of pointer events. Templates store their numbers, so their order must stay.</summary>
public enum ENEVENTTRIGGER
{
    OnBeginDrag, OnInitializePotentialDrag, OnDrag, OnEndDrag, OnDrop, OnScroll, OnDeselect, OnMove, OnCancel, OnSubmit,
    OnPointerClick, OnPointerDown, OnPointerEnter, OnPointerExit, OnPointerUp, OnSelect, OnUpdateSelected,
}

/// <summary>
/// Calls functions of a script module on the events that a template lists. If a kind of event is listed twice, only its first function is called.
/// </summary>
public sealed class LuaEventTriggerListener : SceneComponent, IPointerDown, IPointerUp, IPointerEnter, IPointerExit, ISelect, IDrag, IEndDrag
{
    public string module = "Enter module name";

    /// <summary>Kinds of pointer events to pass to the script.</summary>
    public List<ENEVENTTRIGGER> eventType = [];
    /// <summary>Names of the script functions to call, one for each listed kind of event.</summary>
    public List<string> method = [];

    public static LuaEventTriggerListener Get(SceneObject element) =>
        element.Get<LuaEventTriggerListener>() ?? element.Add<LuaEventTriggerListener>();

    public void OnPointerDown(PointerEvent e) => CallScript(ENEVENTTRIGGER.OnPointerDown, Object);
    public void OnPointerUp(PointerEvent e) => CallScript(ENEVENTTRIGGER.OnPointerUp, Object);
    public void OnPointerEnter(PointerEvent e) => CallScript(ENEVENTTRIGGER.OnPointerEnter, Object);
    public void OnPointerExit(PointerEvent e) => CallScript(ENEVENTTRIGGER.OnPointerExit, Object);
    public void OnSelect() => CallScript(ENEVENTTRIGGER.OnSelect, Object);
    public void OnDrag(PointerEvent e) => CallScript(ENEVENTTRIGGER.OnDrag, Object);

    /// <summary>Calls the script with the length of the drag to the left, in pixels.</summary>
    public void OnEndDrag(PointerEvent e) => CallScript(ENEVENTTRIGGER.OnEndDrag, (int)(e.PressPosition.X - e.Position.X));

    void CallScript(ENEVENTTRIGGER kind, object argument)
    {
        if (eventType.IndexOf(kind) is >= 0 and var place && place < method.Count) Util.CallMethod(module, method[place], [argument]);
    }
}
