using System;
using System.Collections.Generic;
using Engine.Input;

namespace Engine.Ui;

/// <summary>
/// Turns touches and the mouse into events on elements. An event goes to the topmost element under the pointer, or else to the
/// nearest parent that handles this kind of event.
/// </summary>
public static class Pointers
{
    /// <summary>What is remembered of a finger or the mouse from frame to frame, and of its last press.</summary>
    sealed class Pointer
    {
        public PointerEvent Event = new();
        public SceneObject? Over, ClickTarget, DragTarget;

        /// <summary>The elements that were told that the pointer entered them: the one under it, and then its parents.</summary>
        public readonly List<SceneObject> Entered = new();

        public bool IsDown;

        /// <summary>
        /// The element that took the last press. If another element appears in its place, a second press that follows too soon does not count for that one.
        /// </summary>
        public SceneObject? Meant;

        /// <summary>Position of the last press, in pixels.</summary>
        public Vec2 MeantAt;

        /// <summary>Time of the last press, in seconds of <see cref="Clock.RealSeconds"/>.</summary>
        public double MeantTime = double.NegativeInfinity;

        /// <summary>
        /// When the current element appeared under the pointer, in seconds of <see cref="Clock.RealSeconds"/>. Negative infinity if the pointer has come to it
        /// from elsewhere than the place of the last press: the user then knows what is there.
        /// </summary>
        public double OverTime = double.NegativeInfinity;

        /// <summary>Position at the last check of what lies under the pointer, in pixels.</summary>
        public Vec2 LastPosition;
    }

    /// <summary>Longest time between the two presses of a double click, in seconds.</summary>
    internal const double DoubleClick = 0.4;

    /// <summary>Longest distance between the two presses of a double click, in pixels.</summary>
    const float SamePlace = 10;

    /// <summary>
    /// Seconds after a mouse press in which another one at the same place may be an impatient repetition. It then does not count for an element that has
    /// appeared under the mouse less than <see cref="Reaction"/> ago.
    /// </summary>
    const double Patience = 10;

    /// <summary>Seconds that a user needs to notice that another element has appeared under the mouse.</summary>
    const double Reaction = 0.4;

    /// <summary>Seconds after a press on an element, or of Enter or the back key, in which its disappearance counts as a result of the press.</summary>
    const double OwnDoing = 1;

    static readonly Dictionary<int, Pointer> pointers = new();
    static readonly List<SceneObject> hits = new();

    /// <summary>Area, in pixels, of the last element that has disappeared by itself.</summary>
    static Rect withdrawn;

    /// <summary>When the last element has disappeared by itself, in seconds of <see cref="Clock.RealSeconds"/>.</summary>
    static double withdrawnTime = double.NegativeInfinity;

    /// <summary>When Enter or the back key was pressed last, in seconds of <see cref="Clock.RealSeconds"/>.</summary>
    static double keyTime = double.NegativeInfinity;

    /// <summary>Distance in pixels that a press may move before it becomes a drag.</summary>
    public static int DragThreshold { get; set; } = 10;

    /// <summary>The selected element, such as the field that receives typed text; null for none.</summary>
    public static SceneObject? Selected { get; private set; }

    /// <summary>The element that the keyboard has pressed last; null once it has got another purpose since.</summary>
    public static SceneObject? PressedByKey { get; set; }

    /// <summary>Finds all elements at a pixel that take hits, the topmost first.</summary>
    public static void HitsAt(Vec2 position, List<SceneObject> found, bool byMouse = false) => Canvases.Hit(position, found, byMouse);

    public static SceneObject? TopmostAt(Vec2 position, bool byMouse = false)
    {
        hits.Clear();
        Canvases.Hit(position, hits, byMouse);
        return hits.Count > 0 ? hits[0] : null;
    }

    public static void Select(SceneObject? thing)
    {
        if (Selected.Live() == thing) return;
        var before = Selected.Live();
        Selected = thing;
        if (before is not null) Send<IDeselect>(before, null!, static (c, _) => c.OnDeselect());
        if (thing is not null) Send<ISelect>(thing, null!, static (c, _) => c.OnSelect());
    }

    /// <summary>
    /// Must be called when an element gets another purpose while it is shown, such as a panel that now shows another message. A press that
    /// has begun on it then has no effect, nor has the second half of a double click.
    /// </summary>
    public static void Renew(SceneObject thing)
    {
        if (Holds(thing, PressedByKey.Live())) PressedByKey = null;
        foreach (Pointer pointer in pointers.Values)
            if (Holds(thing, pointer.Meant.Live())) pointer.Meant = pointer.ClickTarget = null;
    }

    /// <summary>
    /// Must be called when an element disappears that users may be about to press. Until they can have noticed, a press at its place does not count for any
    /// other element. Does nothing if the user has made the element disappear, by a press on it or by a key.
    /// </summary>
    internal static void Withdraw(SceneObject thing)
    {
        double now = Clock.RealSeconds;
        if (now - keyTime < OwnDoing) return;
        foreach (Pointer pointer in pointers.Values)
            if (now - pointer.MeantTime < OwnDoing && Holds(thing, pointer.Meant.Live())) return;
        if (thing.Placement is not RectPlacement rect || Canvas.Of(rect)?.Top is not { StandsInWorld: false } screen) return;
        (withdrawn, withdrawnTime) = (new Rect((Vec2)rect.WorldCorner(0) + screen.Origin, (Vec2)rect.WorldCorner(2) + screen.Origin), now);
    }

    internal static void Reset()
    {
        pointers.Clear();
        withdrawnTime = keyTime = double.NegativeInfinity;
        Selected = PressedByKey = null;
        DragThreshold = 10;
    }

    internal static void Step()
    {
        if (Controls.WasPressed(Key.Enter) || Controls.WasPressed(Key.Back)) keyTime = Clock.RealSeconds;
        if (Selected.Live() is { ActiveInScene: true } selected)
            Send<IUpdateSelected>(selected, null!, static (c, _) => c.OnUpdateSelected());
        for (int i = 0; i < Controls.Touches.Count; i++) Step(Controls.Touches[i]);
        if (Controls.Mouse.X >= 0) StepMouse();
        // A mouse outside the window points at nothing.
        else if (pointers.TryGetValue(0, out var mouse) && !mouse.IsDown) Hover(mouse, null);
    }

    static void Step(Touch touch)
    {
        var pointer = Get(touch.Id);
        if (touch.Phase == TouchPhase.Began) Press(pointer, touch);
        if (!pointer.IsDown) return;
        Move(pointer, touch.Position);
        if (touch.Phase is TouchPhase.Ended or TouchPhase.Cancelled) Release(pointer, touch.Phase == TouchPhase.Ended);
    }

    /// <summary>Handles hovering and scrolling, which need no pressed button.</summary>
    static void StepMouse()
    {
        var pointer = Get(0);
        if (!pointer.IsDown)
        {
            (pointer.Event.IsMouse, pointer.Event.Position) = (true, Controls.Mouse);
            Hover(pointer, TopmostAt(Controls.Mouse, byMouse: true));
        }
        if (Controls.Wheel == 0 || Handler<IScroll>(pointer.Event.Under) is not { } scrolled) return;
        pointer.Event.Scroll = Controls.Wheel;
        Send<IScroll>(scrolled, pointer.Event, static (c, e) => c.OnScroll(e));
    }

    static void Press(Pointer pointer, Touch touch)
    {
        if (pointer.IsDown) Release(pointer, false);
        var e = pointer.Event = new PointerEvent
        {
            Id = touch.Id, IsMouse = touch.IsMouse, PressPosition = touch.Position, Position = touch.Position,
        };
        pointer.IsDown = true;
        Hover(pointer, TopmostAt(touch.Position, touch.IsMouse));
        e.Camera = Canvas.CameraOf(e.Under);
        Select(Handler<ISelect>(e.Under));
        pointer.DragTarget = Handler<IDrag>(e.Under);
        if (Handler<IPointerClick>(e.Under) is var target && IsMeant(pointer, target))
        {
            pointer.ClickTarget = target;
            e.Pressed = Handler<IPointerDown>(e.Under) ?? target;
        }
        if (e.Pressed is not null) Send<IPointerDown>(e.Pressed, e, static (c, e) => c.OnPointerDown(e));
        if (pointer.DragTarget is not null) Send<IPotentialDrag>(pointer.DragTarget, e, static (c, e) => c.OnPotentialDrag(e));
    }

    /// <summary>
    /// Whether a press counts for an element. The second half of a double click does not, if the first half made the element appear, nor does a press that was
    /// meant for an element that has just disappeared by itself.
    /// </summary>
    static bool IsMeant(Pointer pointer, SceneObject? target)
    {
        Vec2 place = pointer.Event.PressPosition;
        double now = Clock.RealSeconds, passed = now - pointer.MeantTime;
        if (target is not null && now - withdrawnTime < Reaction && withdrawn.Contains(place)) return false;
        bool isUnseen = pointer.Event.IsMouse && passed < Patience && now - pointer.OverTime < Reaction;
        bool isSecond = (passed < DoubleClick || isUnseen) && Vec2.Distance(place, pointer.MeantAt) < SamePlace;
        if (isSecond && target is not null && target != pointer.Meant) return false;
        // If the press hits no element, the one that was pressed before stays remembered: a moving button may take no presses for a moment.
        (pointer.Meant, pointer.MeantAt, pointer.MeantTime) = (target ?? pointer.Meant, place, now);
        return true;
    }

    static void Move(Pointer pointer, Vec2 position)
    {
        var e = pointer.Event;
        e.Delta = position - e.Position;
        e.Position = position;
        Hover(pointer, TopmostAt(position, e.IsMouse));
        if (e.Delta == Vec2.Zero || pointer.DragTarget.Live() is not { } dragged) return;
        if (!e.IsDragging)
        {
            if (e.UseThreshold && ((position - e.PressPosition) * e.DragDirections).Length < DragThreshold) return;
            e.IsDragging = true;
            e.Dragged = dragged;
            Send<IBeginDrag>(dragged, e, static (c, e) => c.OnBeginDrag(e));
            // A button in a list that is being dragged is released and will not be clicked.
            if (e.Pressed != dragged)
            {
                Up(e);
                pointer.ClickTarget = null;
            }
        }
        Send<IDrag>(dragged, e, static (c, e) => c.OnDrag(e));
    }

    static void Release(Pointer pointer, bool counts)
    {
        var e = pointer.Event;
        pointer.IsDown = false;
        Up(e);
        if (counts && pointer.ClickTarget.Live() is { } clicked && clicked == Handler<IPointerClick>(e.Under))
            Send<IPointerClick>(clicked, e, static (c, e) => c.OnPointerClick(e));
        if (e.IsDragging)
        {
            if (counts && Handler<IDrop>(e.Under) is { } target) Send<IDrop>(target, e, static (c, e) => c.OnDrop(e));
            if (e.Dragged.Live() is { } dragged) Send<IEndDrag>(dragged, e, static (c, e) => c.OnEndDrag(e));
            e.IsDragging = false;
        }
        pointer.ClickTarget = pointer.DragTarget = null;
        // A lifted finger is over no element; the mouse still is.
        if (Controls.Mouse.X < 0 || e.Id != 0) Hover(pointer, null);
        // The next press gets a new event object: code that still holds the old one sees it as it was at the release.
        pointer.Event = new PointerEvent { Id = e.Id, IsMouse = e.IsMouse, Position = e.Position, Under = e.Under };
    }

    static void Up(PointerEvent e)
    {
        if (e.Pressed.Live() is { } pressed) Send<IPointerUp>(pressed, e, static (c, e) => c.OnPointerUp(e));
        e.Pressed = null;
    }

    /// <summary>
    /// Sends enter and exit events. Entering an element enters all its parents too; only elements that the pointer has left get the exit, also if the element
    /// that was under the pointer is gone.
    /// </summary>
    static void Hover(Pointer pointer, SceneObject? under)
    {
        var e = pointer.Event;
        e.Under = under;
        bool hasCome = Vec2.Distance(pointer.LastPosition, pointer.MeantAt) >= SamePlace;
        pointer.LastPosition = e.Position;
        if (pointer.Over == under) return;
        (pointer.Over, pointer.OverTime) = (under, hasCome ? double.NegativeInfinity : Clock.RealSeconds);
        var entered = pointer.Entered;
        for (int i = 0; i < entered.Count; i++)
            if (entered[i].Live() is { } left && !Holds(left, under)) Send<IPointerExit>(left, e, static (c, e) => c.OnPointerExit(e));
        int known = entered.Count;
        for (var at = under; at is not null; at = Above(at))
        {
            if (entered.IndexOf(at, 0, known) < 0) Send<IPointerEnter>(at, e, static (c, e) => c.OnPointerEnter(e));
            entered.Add(at);
        }
        entered.RemoveRange(0, known);
    }

    static SceneObject? Above(SceneObject thing) => thing.Placement.Parent?.Object;

    static bool Holds(SceneObject above, SceneObject? below)
    {
        for (; below is not null; below = Above(below))
            if (below == above) return true;
        return false;
    }

    static SceneObject? Handler<T>(SceneObject? thing) where T : class
    {
        for (; thing is not null; thing = Above(thing))
        {
            var components = thing.Components;
            for (int i = 0; i < components.Count; i++)
                if (components[i] is T && components[i].IsOn) return thing;
        }
        return null;
    }

    static void Send<T>(SceneObject target, PointerEvent e, Action<T, PointerEvent> call) where T : class
    {
        var components = target.Components;
        for (int i = 0; i < components.Count; i++)
        {
            if (components[i] is not T handler || !components[i].IsOn) continue;
            try { call(handler, e); }
            catch (Exception failure) { Log.Exception(failure, target); }
        }
    }

    static Pointer Get(int id)
    {
        if (!pointers.TryGetValue(id, out var pointer)) pointers[id] = pointer = new Pointer();
        return pointer;
    }
}
