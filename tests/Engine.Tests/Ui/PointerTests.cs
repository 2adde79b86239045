/*
 * Checks which elements hear of presses, clicks, drags and hovering, and in what order. Start
 * builds the same small screen each time, Element adds boxes to it, and the handlers write a line
 * with their object's name into a static list. The tests drive a Headless run with touches, a
 * mouse or a key and compare the list. Several of them depend on time: an element that has only
 * just come under the pointer must not be clicked by a press meant for what was there before.
 */
using System.Collections.Generic;
using Engine.Input;
using Engine.Running;
using Engine.Ui;
using Xunit;

namespace Engine.Tests.Ui;

public class PointerTests
{
    static readonly List<string> told = new();

    class Presser : SceneComponent, IPointerDown, IPointerUp, IPointerClick, IPointerEnter, IPointerExit
    {
        public void OnPointerDown(PointerEvent e) => told.Add($"{Name} down");
        public void OnPointerUp(PointerEvent e) => told.Add($"{Name} up");
        public void OnPointerClick(PointerEvent e) => told.Add($"{Name} click");
        public void OnPointerEnter(PointerEvent e) => told.Add($"{Name} enter");
        public void OnPointerExit(PointerEvent e) => told.Add($"{Name} exit");
    }

    sealed class Dragger : SceneComponent, IBeginDrag, IDrag, IEndDrag
    {
        public void OnBeginDrag(PointerEvent e) => told.Add($"{Name} begin");
        public void OnDrag(PointerEvent e) => told.Add($"{Name} drag {e.Delta.X} {e.Delta.Y}");
        public void OnEndDrag(PointerEvent e) => told.Add($"{Name} end");
    }

    sealed class Dropper : SceneComponent, IDrop
    {
        /// <summary>
        /// A drop happens only while something is being dragged, so Dragged is set here.
        /// </summary>
        public void OnDrop(PointerEvent e) => told.Add($"{e.Dragged!.Name} dropped on {Name}");
    }

    /// <summary>Starts a screen with a list that can be dragged, a button in it whose label takes the hits, and a drop target beside it.</summary>
    static Headless Start()
    {
        told.Clear();
        // Positions count from the lower left corner of the parent and add up: List covers x 100
        // to 300 and y 100 to 500, Button x 120 to 220 and y 120 to 170, and Beside x 500 to 700.
        // The points in the tests are chosen from these.
        var run = Headless.Start(width: 1334, height: 750);
        var canvas = new SceneObject("Canvas", new RectPlacement());
        canvas.Add<Canvas>();
        var list = Element("List", canvas, 100, 100, 200, 400);
        list.Add<Dragger>();
        var button = Element("Button", list, 20, 20, 100, 50);
        button.Add<Presser>();
        // Has no handlers of its own, so what hits it has to climb to the Button.
        Element("Label", button, 0, 0, 100, 50);
        Element("Beside", canvas, 500, 100, 200, 400).Add<Dropper>();
        return run;
    }

    [Fact]
    public void ATapGoesToTheNearestThatHandlesIt()
    {
        using var run = Start();
        run.Tap("Canvas/List/Button/Label");
        Assert.Equal(["Button enter", "Button down", "Button up", "Button click", "Button exit"], told);
    }

    [Fact]
    public void ADoubleClickDoesNotPressWhatHasJustComeUnderThePointer()
    {
        using var run = Start();
        SceneObject button = World.Find("Canvas/List/Button")!;
        Assert.Equal(2, Clicks(() => { }));
        // Renew makes the button count as newly come, so the second press is no click. Done during
        // both presses, as in the next line, it costs both clicks.
        Assert.Equal(1, Clicks(() => Pointers.Renew(button)));
        Assert.Equal(0, Clicks(() => { }, () => Pointers.Renew(button)));
        Assert.Equal(2, Clicks(() => run.Frames(1, 0.5f)));
        // The new element covers the button between the two presses, so the first click counts and
        // the second, which lands on it, does not.
        Assert.Equal(1, Clicks(() => Element("Over", button, 0, 0, 100, 50).Add<Presser>()));

        int Clicks(System.Action between, System.Action? during = null)
        {
            // One second passes first, so that what came in an earlier round no longer counts as
            // new.
            run.Frames(1, 1);
            told.Clear();
            run.Press(150, 150);
            during?.Invoke();
            run.Release();
            between();
            run.Press(152, 150);
            during?.Invoke();
            run.Release();
            return told.FindAll(static line => line.EndsWith(" click")).Count;
        }
    }

    /// <summary>
    /// Without a pause the new element ignores the click after 0.1 seconds and takes it after 0.5.
    /// Moving the mouse away and back shows that the user aims at it, so then 0.1 seconds are
    /// enough.
    /// </summary>
    [Theory]
    [InlineData(0.1f, false, 0)]
    [InlineData(0.5f, false, 1)]
    [InlineData(0.1f, true, 1)]
    public void AMouseThatPressesAgainOutOfImpatienceDoesNotPressWhatHasJustCome(float seen, bool comesBack, int clicks)
    {
        using var run = Start();
        run.Point(150, 150);
        Click();
        run.Frames(1, 1);
        Element("Over", World.Find("Canvas")!, 100, 100, 200, 400).Add<Presser>();
        run.Frames();
        if (comesBack)
        {
            // x 400 lies outside the new element, which ends at 300, so the second call enters it
            // afresh.
            run.Point(400, 150);
            run.Point(150, 150);
        }
        run.Frames(1, seen);
        Click();
        Assert.Equal(clicks, told.FindAll(static line => line == "Over click").Count);

        void Click()
        {
            run.Press(MouseButton.Left);
            run.Frames();
            run.Release(MouseButton.Left);
            run.Frames();
        }
    }

    /// <summary>An offer lies over the button. It runs out, or the user closes it with a press or a key.</summary>
    [Theory]
    [InlineData("nothing", 0.1f, 0)]
    [InlineData("nothing", 0.5f, 1)]
    [InlineData("press", 0.1f, 1)]
    [InlineData("key", 0.1f, 1)]
    public void APressThatComesTooLateForAnOfferDoesNotPressWhatLiesBelow(string closedBy, float seconds, int clicks)
    {
        using var run = Start();
        SceneObject offer = Element("Offer", World.Find("Canvas")!, 100, 100, 200, 400);
        offer.Add<Fleeting>();
        offer.Add<Presser>();
        // This point lies on the offer but not over the button, which ends at x 220 and y 170, so
        // the closing press cannot itself count as a click on the button.
        if (closedBy == "press") Click(250, 300);
        if (closedBy == "key") run.Hit(Key.Back);
        // The offer goes away in the same manner in all cases. Only a press or a key shortly
        // before tells that the user closed it, and then the button may be clicked at once.
        // Otherwise a press 0.1 seconds later is taken as meant for the offer.
        offer.Active = false;
        run.Frames(1, seconds);
        Click(150, 150);
        Assert.Equal(clicks, told.FindAll(static line => line == "Button click").Count);

        void Click(float x, float y)
        {
            run.Press(x, y);
            run.Release();
        }
    }

    [Fact]
    public void AMouseOutsideTheWindowPointsAtNothing()
    {
        using var run = Start();
        run.Point(150, 150);
        run.Point(-1, -1);
        Assert.Equal(["Button enter", "Button exit"], told);
    }

    /// <summary>As when the opened list of a drop-down, which reaches beyond it, is closed.</summary>
    [Fact]
    public void TheMouseLeavesAnElementWhosePartUnderItIsDestroyed()
    {
        using var run = Start();
        // The part covers x 380 to 480, outside both Button and List, so the pointer at 400 is
        // over the Button only through this child.
        SceneObject part = Element("Part", World.Find("Canvas/List/Button")!, 260, 0, 100, 50);
        run.Point(400, 150);
        part.Destroy();
        // Destroy takes effect at the end of a frame, so the pointer can find the part gone only
        // in the second one.
        run.Frames(2);
        Assert.Equal(["Button enter", "Button exit"], told);
    }

    [Fact]
    public void AButtonThatIsHeldWhenTheWindowLosesTheFocusIsNotClicked()
    {
        using var run = Start();
        run.Point(150, 150);
        run.Press(MouseButton.Left);
        // Losing the focus lets go of the button without a click, and the release that follows
        // adds nothing.
        run.HasFocus = false;
        run.Release(MouseButton.Left);
        Assert.Equal(["Button enter", "Button down", "Button up"], told);
    }

    [Fact]
    public void AButtonInAListLetsGoWhenTheListIsDragged()
    {
        using var run = Start();
        run.Press(150, 150);
        // Three units are not enough to start a drag. The lines of the enter and the press are
        // then cleared away.
        run.Drag(153, 150);
        told.Clear();
        // Fifteen units more start the drag. It belongs to the List, so the Button gets its up
        // without a click. The frames that follow bring no movement and so no drag line.
        run.Drag(153, 165);
        run.Frames(2);
        // 600 - 153 gives the delta of 447. The pointer leaves the Button and ends over Beside,
        // which gets the drop before the List hears of the end.
        run.Drag(600, 165);
        run.Release();
        Assert.Equal(["List begin", "Button up", "List drag 0 15", "Button exit", "List drag 447 0", "List dropped on Beside", "List end"], told);
    }

    [Fact]
    public void AThresholdOfZeroDragsAtOnceAndKeepsClicks()
    {
        using var run = Start();
        // The List now handles both presses and drags. The object that is pressed is also the one
        // that is dragged, so it keeps its click, unlike a button inside a dragged list.
        World.Find("Canvas/List")!.Add<Presser>();
        Pointers.DragThreshold = 0;
        // This point is on the List but beside the Button. With a threshold of 0, a single unit of
        // movement starts the drag.
        run.Press(280, 300);
        run.Drag(281, 300);
        run.Release();
        Assert.Equal(["List enter", "List down", "List begin", "List drag 1 0", "List up", "List click", "List end", "List exit"], told);
    }

    [Fact]
    public void MasksAlphaGroupsAndUpperCanvasesDecideWhatIsHit()
    {
        using var run = Start();
        // Scaled to nothing, this box has no area and must not show up among the hits, although
        // its size would cover the point.
        Element("Not grown yet", World.Find("Canvas")!, 100, 100, 300, 300).Placement.LocalScale = new Vec3(0, 0, 1);
        var button = World.Find("Canvas/List/Button")!;
        var upper = new SceneObject("Upper", new RectPlacement());
        upper.Add<Canvas>().Order = 5;
        var cover = Element("Cover", upper, 100, 100, 300, 300);
        // The hits come from front to back: the canvas with the higher order first, then children
        // before their parents.
        Assert.Equal(["Cover", "Label", "Button", "List"], Hits(150, 150));

        cover.Add<AlphaGroup>().TakesHits = false;
        // The mask limits what lies in the List to its own area, which ends at x 300. The button
        // is then moved to x 250 to 350, so 290 still hits it and 310 does not.
        World.Find("Canvas/List")!.Add<Mask>();
        ((RectPlacement)button.Placement).AnchoredPosition = new Vec2(150, 20);
        Assert.Equal(["Label", "Button", "List"], Hits(290, 150));
        Assert.Empty(Hits(310, 150));
    }

    static List<string> Hits(float x, float y)
    {
        var found = new List<SceneObject>();
        Pointers.HitsAt(new Vec2(x, y), found);
        return found.ConvertAll(f => f.Name);
    }

    /// <summary>
    /// Anchors and pivot at zero make x and y the distance from the parent's lower left corner to
    /// the element's own. The Image is what makes the element something that can be hit.
    /// </summary>
    static SceneObject Element(string name, SceneObject parent, float x, float y, float width, float height)
    {
        var rect = new RectPlacement { AnchorMin = Vec2.Zero, AnchorMax = Vec2.Zero, Pivot = Vec2.Zero };
        var element = new SceneObject(name, rect);
        rect.SetParent(parent.Placement, false);
        rect.AnchoredPosition = new Vec2(x, y);
        rect.SizeDelta = new Vec2(width, height);
        element.Add<Image>();
        return element;
    }
}
