using System.Collections.Generic;
using System.Linq;
using DravGame;
using Engine.Basics;
using Engine.Scenes;
using Engine.Ui;
using Xunit;

namespace Game.Tests.Ui.Widgets;

public sealed class PointerListenerTests : WidgetRun
{
    readonly SceneObject thing;

    public PointerListenerTests() => thing = Box(canvas, "Thing", 0, 0).Object;

    [Theory]
    [InlineData(false, 1, 1, 3.5f, 1)]
    [InlineData(true, 1, 1, 3.5f, 3)]
    [InlineData(true, 0.5f, 0.1f, 1.02f, 6)]
    public void AHeldElementTellsOfLongPresses(bool repeats, float first, float next, float held, int expected)
    {
        var listener = UiEventListener.Get(thing);
        Assert.Same(listener, UiEventListener.Get(thing));
        (listener.IsRepeatLongPressEvent, listener.StartLongPressInterval, listener.LongPressInterval) = (repeats, first, next);
        var told = new List<string>();
        listener.OnDown = element => told.Add(element.Name + " down");
        listener.OnLongPress = _ => told.Add("long");
        listener.OnClick = _ => told.Add("click");
        Hold(held);
        Assert.InRange(told.Count(line => line == "long"), expected - 1 + (repeats ? 0 : 1), expected);
        Assert.Equal(("Thing down", "click"), (told[0], told[^1]));
    }

    [Fact]
    public void LeavingAnElementEndsTheLongPress()
    {
        var listener = UiEventListener.Get(thing);
        var told = new List<string>();
        listener.OnLongPress = _ => told.Add("long");
        listener.OnExit = _ => told.Add("exit");
        run.Press(667, 375);
        run.Drag(900, 375);
        run.Frames(40);
        Assert.Equal(["exit"], told);
    }

    [Fact]
    public void ScriptsHearWhatTemplatesName()
    {
        var listener = LuaEventTriggerListener.Get(thing);
        listener.module = "M";
        listener.eventType = [ENEVENTTRIGGER.OnPointerDown, ENEVENTTRIGGER.OnPointerDown, ENEVENTTRIGGER.OnPointerClick, ENEVENTTRIGGER.OnEndDrag];
        listener.method = ["Down", "Second", "Click", "Dragged"];
        var button = thing.Add<LuaButton>();
        (button.func, button.param, button.data) = ("B.Click", "p", 7);
        var held = thing.Add<LuaEvent_LongPress>();
        (held.luaFunc, held.durationThreshold) = ("L.Long", 0.4f);
        var repeated = thing.Add<UGUILongPressButton>();
        (repeated.LuaModuleName, repeated.LuaMethod) = ("R", "Again");
        Hold(1);
        Assert.Equal(["M.Down(Thing)", "L.Long(Thing)", "R.Again()", "R.Again()", "B.Click(Thing, p, 7)"], calls);

        calls.Clear();
        run.Press(667, 375);
        run.Drag(547.6f, 375);
        run.Release();
        Assert.Equal(["M.Down(Thing)", "M.Dragged(119)"], calls);
    }

    [Fact]
    public void AButtonRestsAfterAClick()
    {
        int clicks = 0;
        thing.Add<Button>().OnClick.Add(() => clicks++);
        thing.Add<UILimitClickInterval>();
        run.Frames();
        foreach (int expected in new[] { 1, 1, 2 })
        {
            run.Tap("Canvas/Thing");
            Assert.Equal(expected, clicks);
            run.Frames(5);
        }
    }

    [Fact]
    public void ALongPressIsToldAndItsEndToo()
    {
        var press = thing.Add<LongPressEvent>();
        var told = new List<string>();
        press.onLongPress.Add(() => told.Add("long"));
        press.onCancel.Add(() => told.Add("end"));
        Hold(0.8f);
        Assert.Empty(told);
        Hold(1.2f);
        Assert.Equal(["long", "end"], told);
    }

    [Fact]
    public void ADropIsReportedBeforeTheDragEnds()
    {
        var told = new List<string>();
        var dragged = thing.Add<DragEvent>();
        dragged.onDragBegin.Add(() => told.Add("begin"));
        dragged.onDragEnd.Add(() => told.Add("end"));
        var target = Box(canvas, "Target", 300, 0).Object.Add<DropEvent>();
        target.onDropEnter.Add(from => told.Add("over with " + from.Object.Name));
        target.onDrop.Add(from => told.Add("drop"));
        run.Press(667, 375);
        run.Drag(967, 375, 4);
        // The dragged copy lies on top, but the pointer still finds the target below it.
        SceneObject copy = canvas.Children[^1].Object;
        Assert.Equal(new Vec2(300, 0), (Vec2)copy.Placement.LocalPosition);
        Assert.Equal("Target", Pointers.TopmostAt(new Vec2(967, 375))!.Name);
        run.Release();
        Assert.Equal(["begin", "over with Thing", "drop", "end"], told);
        Assert.True(copy.IsDestroyed);
    }

    /// <summary>Panels close while something on them is held or dragged.</summary>
    [Fact]
    public void ADisabledObjectIsNoLongerHeldOrDragged()
    {
        var told = new List<string>();
        thing.Add<LongPressEvent>().onLongPress.Add(() => told.Add("long"));
        thing.Add<InputHandler>().RegistDragEvent((_, _) => told.Add("held"));
        thing.Add<DragEvent>().onDragEnd.Add(() => told.Add("end"));
        run.Press(667, 375);
        run.Drag(690, 375, 4);
        thing.Active = false;
        run.Release();
        run.Frames();
        Assert.Same(thing, Assert.Single(canvas.Children).Object);
        thing.Active = true;
        told.Clear();
        run.Frames(40);
        Assert.Empty(told);
        run.Press(667, 375);
        run.Drag(690, 375, 4);
        Assert.Equal(2, canvas.Children.Count);
    }

    [Fact]
    public void ADimmedElementCountsItsPresses()
    {
        int presses = 0;
        var handler = InteractionSpecialHanler.AddHandle(thing, () => presses++, 2)!;
        Assert.Equal(0.01f, thing.Get<AlphaGroup>()!.Alpha);
        for (int i = 0; i < 3; i++) run.Tap("Canvas/Thing");
        Assert.Equal((2, 1f, true), (presses, thing.Get<AlphaGroup>()!.Alpha, handler.IsDestroyed));
        run.Expect("Add <InteractionSpecialHanler> Error!!!");
        Assert.Null(InteractionSpecialHanler.AddHandle(null, null, 1));
    }

    [Fact]
    public void ClicksShowOneChildAfterTheOther()
    {
        for (int i = 0; i < 3; i++) Box(thing.Placement, "Line" + i, 0, 0);
        var lesson = thing.Add<OrderClickComp>();
        int ends = 0;
        lesson.OnShowEnd = () => ends++;
        lesson.Init(1);
        var shown = new List<int>();
        for (int i = 0; i < 3; i++)
        {
            shown.Add(thing.Placement.Children.Count(child => child.Object.Active));
            run.Tap("Canvas/Thing");
        }
        Assert.Equal([2, 3, 3], shown);
        Assert.Equal(2, ends);
    }
}
