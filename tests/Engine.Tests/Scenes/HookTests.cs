/*
 * Pins down the order in which components get their hooks, and when routines and delayed calls
 * start, go on and end. The components and routines write short lines into one static list, and a
 * test compares what Take returns after each step. Headless runs supply the frames, so nothing
 * moves on between two calls of Frames. The later tests change or destroy objects from inside
 * hooks and routines, where the order of work matters most.
 */
using System;
using System.Collections;
using System.Collections.Generic;
using Engine.Content;
using Engine.Physics;
using Engine.Running;
using Engine.Tests.Content;
using Xunit;

namespace Engine.Tests.Scenes;

public class HookTests
{
    /// <summary>
    /// xUnit runs the tests of one class one after another, so they can share this list, as long as
    /// each empties it before the part it checks.
    /// </summary>
    static readonly List<string> told = new();

    public class Echo : SceneComponent
    {
        public string Label = "";
        public bool SwitchesNextOff;

        void Note(string hook) => told.Add(Label + " " + hook);
        public override void OnCreated()
        {
            Note("created");
            // Runs inside OnCreated, before the next sibling has had its turn. It needs a parent
            // and a following sibling.
            if (SwitchesNextOff) Placement.Parent!.Children[Placement.Index + 1].Object.Active = false;
        }
        public override void OnEnabled() => Note("enabled");
        public override void OnFirstFrame() => Note("first");
        public override void OnFrame() => Note("frame");
        public override void OnLateFrame() => Note("late");
        public override void OnDisabled() => Note("disabled");
        public override void OnDestroyed() => Note("destroyed");
    }

    /// <summary>
    /// A lower order goes first: -100 puts OnFrame and OnLateFrame of these ahead of those of a
    /// plain Echo.
    /// </summary>
    [FrameOrder(-100)]
    public sealed class EarlyEcho : Echo;

    /// <summary>
    /// Returns the lines since the last call and empties the list, so each check sees only its own
    /// step.
    /// </summary>
    static string Take()
    {
        string all = string.Join(", ", told);
        told.Clear();
        return all;
    }

    [Fact]
    public void HooksComeInOneOrderOverAWholeLife()
    {
        using var folder = new ContentFolder(
            ("scenes/Yard.xml", """
                <scene><object name="Top"><Echo label="a"/><EarlyEcho label="b" enabled="false"/>
                  <object name="Low"><EarlyEcho label="c"/></object><object name="Off" active="false"><Echo label="d"/></object></object></scene>
                """),
            ("templates/Unit.xml", """<object name="Unit"><Echo label="u"/><object name="Part"><EarlyEcho label="v"/></object></object>"""));
        using var run = Headless.Start(folder.Path);
        told.Clear();

        // Loading a scene: [FrameOrder] applies only to OnFrame and OnLateFrame.
        SceneChange.Request("Yard");
        run.Frames();
        // Creating and enabling alternate from component to component, down the tree. b is
        // disabled and is only created, and d lies on an inactive object and gets nothing yet. In
        // the frame hooks c overtakes a by its order.
        Assert.Equal("a created, a enabled, b created, c created, c enabled, a first, c first, c frame, a frame, c late, a late", Take());

        // An object that is first activated during a frame still gets all hooks of that frame except OnFrame.
        var top = World.Find("Top")!;
        // A delay of 0 runs in the coming frame after the OnFrame hooks, so d wakes too late for
        // its own OnFrame but in time for OnFirstFrame and OnLateFrame.
        top.Get<Echo>()!.Later(0, () => top.Placement.Find("Off")!.Object.Active = true);
        run.Frames();
        Assert.Equal("c frame, a frame, d created, d enabled, d first, c late, a late, d late", Take());

        // A copy has had OnCreated and OnEnabled when Copy returns.
        var unit = SceneObject.Copy(Store.Load<SceneObject>("Unit")!, top.Placement);
        Assert.Equal("u created, u enabled, v created, v enabled", Take());

        // Pooling: an object that is switched off and on keeps its place in the order of hooks and is not created again.
        run.Frames();
        told.Clear();
        top.Placement.Find("Low")!.Object.Active = false;
        unit.Active = false;
        run.Frames();
        Assert.Equal("c disabled, u disabled, v disabled, a frame, d frame, a late, d late", Take());
        unit.Active = true;
        top.Placement.Find("Low")!.Object.Active = true;
        run.Frames();
        // Enabling follows the order of the switching, u and v before c. The frame hooks follow
        // the old places instead: c still comes before v, although it was switched on after it.
        Assert.Equal("u enabled, v enabled, c enabled, c frame, v frame, a frame, d frame, u frame, c late, v late, a late, d late, u late", Take());

        // Destroy takes effect at the end of the frame, DestroyNow at once. A component that was never enabled gets no OnDisabled.
        unit.Destroy();
        // The second call must add nothing: the hooks checked below come once.
        unit.Destroy();
        Assert.Equal("", Take());
        run.Frames();
        Assert.EndsWith("u late, u disabled, v disabled, u destroyed, v destroyed", Take());
        // The C# reference still exists after the object is destroyed, and Live turns it into
        // null.
        Assert.Null(unit.Live());
        top.DestroyNow();
        // The whole tree is disabled before the first OnDestroyed, so a component can still find
        // its neighbours while it is being disabled.
        Assert.Equal("a disabled, c disabled, d disabled, a destroyed, b destroyed, c destroyed, d destroyed", Take());
    }

    [Fact]
    public void AComponentThatAnEarlierHookSwitchedOffWakesWhenItIsSwitchedOn()
    {
        using var run = Headless.Start();
        SceneObject template;
        // Objects built while this is held do not wake, so the template can be put together and
        // given its labels before any hook runs.
        using (Dormancy.Hold())
        {
            template = new SceneObject("Top");
            foreach (string label in new[] { "a", "b" })
            {
                var child = new SceneObject(label);
                child.Placement.SetParent(template.Placement);
                child.Add<Echo>().Label = label;
            }
            // Below finds the first Echo under the template, which is a. The flag is copied along,
            // so it is the a of the copy that switches its neighbour b off.
            template.Below<Echo>()!.SwitchesNextOff = true;
        }
        told.Clear();
        var copy = SceneObject.Copy(template);
        // b was switched off before its turn came, so it has not even been created. Switching it
        // on below has to make up for both hooks.
        Assert.Equal("a created, a enabled", Take());
        copy.Placement.Children[1].Object.Active = true;
        Assert.Equal("b created, b enabled", Take());
    }

    [Fact]
    public void RoutinesEndWithSwitchingOffAndDelayedCallsDoNot()
    {
        using var run = Headless.Start();
        told.Clear();
        var thing = new SceneObject("Thing");
        var owner = thing.Add<Echo>();
        // Keeps the hooks of this component out of the list. It also shows that a disabled
        // component can run routines as long as its object is active.
        owner.IsEnabled = false;
        IEnumerator Steps(string name)
        {
            told.Add(name + " begins");
            yield return null;
            told.Add(name + " next frame");
            yield return 0.1f;
            told.Add(name + " after 0.1 s");
            yield return Routine.FrameEnd;
            told.Add(name + " frame end");
        }
        IEnumerator Waits()
        {
            // Yielding a routine waits for that routine to end.
            yield return owner.Run(Steps("r"));
            told.Add("waited");
        }
        told.Clear();
        owner.Run(Waits());
        // Run goes as far as the first yield at once, without waiting for a frame.
        Assert.Equal("r begins", Take());
        run.Frames();
        Assert.Equal("r next frame", Take());
        run.Frames();
        Assert.Equal("", Take());
        run.Frames();
        Assert.Equal("r after 0.1 s, r frame end", Take());
        run.Frames();
        // The inner routine ended at the end of the previous frame, so the one waiting for it goes
        // on only in this frame.
        Assert.Equal("waited", Take());

        var cut = owner.Run(Steps("cut"));
        owner.Later(0.1f, () => told.Add("later"), every: 0.2f);
        var cancelled = owner.Later(0.1f, () => told.Add("never"));
        // Switching the object off once is enough to end the routine, and switching it on does not
        // revive it. The object is left off, to show that the delayed calls go on even so.
        thing.Active = false;
        thing.Active = true;
        thing.Active = false;
        cancelled.Cancel();
        Assert.True(cut.Done);
        told.Clear();
        run.Frames(7);
        // The calls are due after 0.1, 0.3 and 0.5 seconds. Seven frames reach the first two and
        // not the third.
        Assert.Equal("later, later", Take());
        // Unlike switching off, destroying also ends the repeating call.
        thing.DestroyNow();
        told.Clear();
        run.Frames(7);
        Assert.Equal("", Take());

        // A delayed call that fails does not stop the next one, and a destroyed object starts no calls.
        run.Expect("broken");
        run.Expect("destroyed object");
        var other = new SceneObject("Other").Add<Echo>();
        other.IsEnabled = false;
        other.Later(0, () => throw new InvalidOperationException("broken"));
        other.Later(0, () => told.Add("next"));
        told.Clear();
        run.Frames();
        Assert.Equal("next", Take());
        // The owner is destroyed, so the call is refused at once: what comes back is not pending,
        // and "gone" is not told.
        Assert.False(owner.Later(0, () => told.Add("gone")).IsPending);
    }

    [Fact]
    public void ADestroyedComponentRunsNoSteps()
    {
        using var run = Headless.Start();
        run.Expect("destroyed object");
        var thing = new SceneObject("Thing");
        var gone = thing.Add<Echo>();
        gone.DestroyNow();
        told.Clear();
        IEnumerator Steps()
        {
            told.Add("steps");
            yield return null;
        }
        // The routine comes back already done, and its steps are not even run to their first
        // yield.
        Assert.True(gone.Run(Steps()).Done);
        Assert.False(gone.Later(0, () => told.Add("later")).IsPending);
        run.Frames();
        Assert.Equal("", Take());
    }

    [Fact]
    public void StepsThatSwitchTheirObjectOffRunOnToTheirNextYieldAndCleanUpOnce()
    {
        using var run = Headless.Start();
        var owner = new SceneObject("Panel").Placement;
        told.Clear();
        IEnumerator Steps()
        {
            try
            {
                // Ends the routine from within its own step. An iterator cannot be disposed while
                // it is executing, so the step runs on to the yield, and only then does the
                // finally block run.
                owner.Object.Active = false;
                told.Add("off");
                yield return null;
                told.Add("never");
            }
            finally
            {
                told.Add("cleaned up");
            }
        }
        Assert.True(owner.Run(Steps()).Done);
        // Further frames must neither resume the steps nor clean up a second time.
        run.Frames(2);
        Assert.Equal("off, cleaned up", Take());
    }

    public sealed class Stubborn : SceneComponent
    {
        /// <summary>
        /// Reverses the switching off while it is still under way.
        /// </summary>
        public override void OnDisabled() => Object.Active = true;
    }

    [Fact]
    public void AnObjectThatItsHookSwitchesOnAgainStaysOn()
    {
        using var run = Headless.Start();
        var thing = new SceneObject("Thing");
        thing.Add<Stubborn>();
        var last = thing.Add<Echo>();
        told.Clear();
        thing.Active = false;
        // The Echo comes after the Stubborn on the same object, so it would be left off if the
        // outer switching off carried on after the hook had reversed it.
        Assert.True(thing.ActiveInScene && last.IsOn);
    }

    public sealed class Parting : SceneComponent
    {
        /// <summary>
        /// Hangs a new active object with a collider below one that is just being destroyed.
        /// </summary>
        public override void OnDisabled()
        {
            var last = new SceneObject("Last");
            last.Placement.SetParent(Placement);
            last.Add<BoxCollider>();
        }
    }

    [Fact]
    public void ObjectsBelowADestroyedOneDoNotAwake()
    {
        using var run = Headless.Start();
        var thing = new SceneObject("Thing");
        thing.Add<Parting>();
        thing.DestroyNow();
        // The collider of the late child must not be found, which shows that it did not wake
        // during the destruction of its parent.
        Assert.False(Rays.Below(new Vec3(0, 5, 0), 9, -1, out _));
    }
}
