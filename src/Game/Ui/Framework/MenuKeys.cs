using System;
using System.Collections.Generic;
using System.Linq;
using Engine.Content;
using Engine.Input;
using Engine.Ui;

namespace DravGame;

/// <summary>
/// Controls menus without a mouse: arrow keys mark the next element in a direction, Enter presses the marked one. When none is marked, Enter presses the gold
/// button, which is the step that most players want.
/// </summary>
public sealed class MenuKeys : SceneComponent
{
    /// <summary>Weight of the sideways distance when the arrow keys search the next element in a direction.</summary>
    const float Askew = 3;

    /// <summary>Greatest number of seconds between two presses of a key that follow each other fast.</summary>
    internal const double FastPress = 0.4;

    /// <summary>Greatest number of seconds between two keys of a text. Its letters and its Enter count as such even if the panel with its field has closed.</summary>
    const double Writing = 2;

    SceneObject? marked, frame;
    double pressedTime = double.NegativeInfinity, typedTime = double.NegativeInfinity;
    Vec2 mouse;
    bool wasTyping;

    static Vec2 Way => new(
        (Controls.WasPressed(Key.Right) ? 1 : 0) - (Controls.WasPressed(Key.Left) ? 1 : 0),
        (Controls.WasPressed(Key.Up) ? 1 : 0) - (Controls.WasPressed(Key.Down) ? 1 : 0));

    /// <summary>Whether the keys are meant for an input field. An empty one below a question leaves them to the question.</summary>
    static bool IsTyping => Pointers.Selected.Live()?.Get<InputField>() is { } input && (input.Content != "" || IsOpen(input.Object));

    public override void OnFrame()
    {
        bool isTyping = IsTyping;
        bool isBusy = isTyping || wasTyping || GameStateRoot.Instance.CurrentState == GameStateRoot.BattleState && !BackKey.IsMenuOpen;
        wasTyping = isTyping;
        // Whoever presses Escape, or an arrow or the mouse outside a field, has stopped writing: the next Enter is meant for the menu.
        if (Controls.WasPressed(Key.Back) || !isTyping && (Way != Vec2.Zero || Controls.WasPressed(MouseButton.Left))) typedTime = double.NegativeInfinity;
        bool isWriting = Clock.RealSeconds - typedTime < Writing, isEnter = Controls.WasPressed(Key.Enter);
        if (Controls.Text != "" && (isTyping || isWriting)) typedTime = Clock.RealSeconds;
        // The page for sharing is only hidden when it closes. It opens again without a marked button, like all others.
        if (mouse != Controls.Mouse || isBusy || marked.Live() is { ActiveInScene: false }) Mark(null);
        mouse = Controls.Mouse;
        if (isBusy || isWriting && isEnter)
        {
            // The Enter that ends typing counts as the first of several fast presses, so that the next one does not press a button of the panel behind. It has
            // pressed no button, which this object stands for. Null would tell a button with a hot key that it has got another purpose.
            if (isEnter) (Pointers.PressedByKey, pressedTime, typedTime) = (Object, Clock.RealSeconds, double.NegativeInfinity);
            return;
        }
        if (Way is var way && way != Vec2.Zero)
        {
            Mark(Next(way) ?? Marked ?? MainKey());
            pressedTime = double.NegativeInfinity;
        }
        else if (isEnter) PressEnter();
    }

    /// <summary>The menu element that the arrow keys have marked; null when it has gone or something covers it.</summary>
    SceneObject? Marked => marked.Live() is { ActiveInScene: true } thing && IsOpen(thing) ? thing : null;

    /// <summary>
    /// Presses the marked menu element, else the gold button. While presses follow each other fast, they ignore a gold button that has only just appeared, and
    /// a button that has got another purpose, such as that of a row which now shows another player.
    /// </summary>
    void PressEnter()
    {
        bool isFast = Clock.RealSeconds - pressedTime < FastPress;
        pressedTime = Clock.RealSeconds;
        if ((Marked ?? MainKey()) is not { } key || isFast && key != Pointers.PressedByKey.Live()) return;
        Pointers.PressedByKey = key;
        Press(key);
    }

    static SceneObject? MainKey() => World.All<KeyButton>()
        .Where(static key => key.Colour == Palette.Get("gold") && key is { IsLocked: false, IsChosen: false } && IsOpen(key.Object))
        .MaxBy(static key => ((RectPlacement)key.Placement).Size.X)?.Object;

    SceneObject? Next(Vec2 way)
    {
        if ((Marked ?? MainKey()) is not { } from) return Things().FirstOrDefault(IsOpen);
        ScrollView? list = ListOf(from);
        return Things()
            .Where(thing => thing != from && Along(thing) > 1 && IsAhead(thing) && (IsInList(thing) || IsOpen(thing)))
            .MinBy(thing => (!IsInList(thing), Beside(thing) > 0, Distance(thing)));

        // Elements of the same list come before all others, even where the list has to scroll to them. Then come those that lie straight ahead.
        bool IsInList(SceneObject thing) => list is not null && ListOf(thing) == list;

        Vec2 StepTo(SceneObject thing) => Canvas.PixelsOf(thing) - Canvas.PixelsOf(from);
        float Along(SceneObject thing) => Vec2.Dot(StepTo(thing), way);
        float Across(Vec2 size) => MathF.Abs(way.X == 0 ? size.X : size.Y);

        // Menu elements differ in size: only the gap between two of them counts, not the distance between their middles.
        float Gap(SceneObject a, SceneObject b) => MathF.Max(0, Across(Canvas.PixelsOf(b) - Canvas.PixelsOf(a)) - Across(SizeOf(a) + SizeOf(b)) / 2);

        // On the way into or out of a list, the whole list counts instead of one of its elements.
        float Beside(SceneObject thing) =>
            IsInList(thing) ? Gap(from, thing) : Gap(list?.Object ?? from, ListOf(thing)?.Object ?? thing);

        // Distance between the edges of the two in the direction; negative if they overlap in it.
        float Ahead(SceneObject thing) => Along(thing) - MathF.Abs(Vec2.Dot(SizeOf(from) + SizeOf(thing), way)) / 2;

        // What lies above a list is not to the left of its elements, even if its middle is a little farther left.
        bool IsAhead(SceneObject thing) => Beside(thing) <= 0 || Gap(from, thing) < Askew * Along(thing) && (list is null || Ahead(thing) >= 0);

        float Distance(SceneObject thing) => MathF.Max(0, Ahead(thing)) + Askew * Beside(thing) + Across(StepTo(thing)) / 100;
    }

    static Vec2 SizeOf(SceneObject thing) => ((RectPlacement)thing.Placement).Size * (Canvas.Of(thing.Placement)?.Top.Scale ?? 1);

    /// <summary>Returns all elements that the arrow keys can mark. Those of an unfolded list come first, since it covers the others.</summary>
    static IEnumerable<SceneObject> Things() => World.All<Button>().Where(static row => ListOf(row.Object)?.Object.Above<DropDown>() is not null)
        .Concat<SceneComponent>(World.All<KeyButton>().Where(static key => !key.IsLocked)).Concat(World.All<DropDown>())
        .Concat(World.All<OptionSwitch>()).Concat(World.All<Toggle>()).Concat(World.All<InputField>()).Concat(World.All<SkinShowItem>())
        .Select(static part => part.Object).Where(static thing => thing.ActiveInScene && thing.Get<DropDown>() is not { IsOpen: true });

    static ScrollView? ListOf(SceneObject thing) => thing.Above<ScrollView>();

    /// <summary>Whether a mouse could press the menu element: nothing covers it.</summary>
    static bool IsOpen(SceneObject thing)
    {
        for (SceneObject? at = Pointers.TopmostAt(Canvas.PixelsOf(thing)); at is not null; at = at.Placement.Parent?.Object)
            if (at == thing) return true;
        return false;
    }

    void Mark(SceneObject? thing)
    {
        if (thing == marked) return;
        marked.Live()?.Get<KeyButton>()?.OnPointerExit(new PointerEvent());
        frame.Live()?.Destroy();
        marked = thing;
        if (thing is null || Store.Load<SceneObject>("Ui/Focus") is not { } template) return;
        ListOf(thing)?.Reveal((RectPlacement)thing.Placement);
        frame = SceneObject.Copy(template, thing.Placement);
        thing.Get<KeyButton>()?.OnPointerEnter(new PointerEvent());
    }

    /// <summary>Presses a menu element. A switch or list changes to its next option.</summary>
    static void Press(SceneObject thing)
    {
        if (thing.Get<OptionSwitch>() is { } options) options.Value = (options.Value + 1) % options.Options.Count;
        else if (thing.Get<DropDown>() is { } list) list.Value = list.IsLocked ? list.Value : (list.Value + 1) % Math.Max(1, list.Options.Count);
        else if (thing.Get<InputField>() is not null) Pointers.Select(thing);
        else if (thing.Get<Toggle>() is { } toggle) toggle.OnPointerClick(new PointerEvent());
        else thing.Get<Button>()!.OnPointerClick(new PointerEvent());
    }
}
