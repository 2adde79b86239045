/*
 * Runs clips, state controllers and tweens in frames of a chosen length and checks poses, events
 * and the order of calls. Listener and Mark write what happens into the static list told, and Take
 * returns its text and empties it, so an assertion sees what came since the last one. The expected
 * numbers follow from the frame count times the frame length, with clips and states showing time 0
 * in their first frame.
 */
using System.Collections.Generic;
using System.Linq;
using Engine.Content;
using Engine.Motion;
using Engine.Running;
using Engine.Tests.Content;
using Xunit;

namespace Engine.Tests.Motion;

public class MotionTests
{
    /// <summary>
    /// Shared by all tests of the class and by the components. Tests clear it before they rely on
    /// it, as earlier ones may leave entries.
    /// </summary>
    static readonly List<string> told = new();

    static string Take()
    {
        string all = string.Join(", ", told);
        told.Clear();
        return all;
    }

    public sealed class Listener : SceneComponent
    {
        /// <summary>
        /// Moved by the "Listener.Steps" track of Open, whose Step ease holds 1 until the key at
        /// 0.2 and then jumps to 5.
        /// </summary>
        public int Steps;
        /// <summary>
        /// Clip events find this method by its name and pass their number, although it is private.
        /// </summary>
        void PlaySound(int number) => told.Add("sound " + number);
        public void OnArrived() => told.Add("arrived");
    }

    /// <summary>
    /// Attached to the state Cast by its class name in the controller file, with the label given
    /// there. Its entries show when the state is entered, updated and left.
    /// </summary>
    public sealed class Mark : StateBehaviour
    {
        public string Label = "";
        public override void OnEnter(StateAnimator animator, StateInfo state, int layer) => told.Add($"{Label} enter {layer}");
        public override void OnUpdate(StateAnimator animator, StateInfo state, int layer) => told.Add(Label);
        /// <summary>
        /// The time is written as a share of the state's length with at most two decimals, so 1
        /// means that it ran to its end.
        /// </summary>
        public override void OnExit(StateAnimator animator, StateInfo state, int layer) => told.Add($"{Label} exit {state.NormalisedTime:0.##}");
    }

    /// <summary>
    /// Open lasts 0.4 seconds and Sway loops every 0.2. In Unit, the exit to Dead stands on the
    /// layer and so applies whatever the state is, while Idle leaves for Cast only when Fire and
    /// Slot 301 hold together. Cast has no clip and takes its length from seconds. "after" counts
    /// in lengths of the state, so 1 is its end.
    /// </summary>
    static readonly (string, string)[] files =
    [
        ("clips/Door/Open.xml", """
            <Clip><Tracks path="Wing" member="position" keys="0: 0 0 0, 0.4: 0 4 0"/>
              <Tracks member="Listener.Steps" keys="0: 1, 0.2: 5" ease="Step"/><Tracks path="Gone" member="position" keys="0: 0"/>
              <Events time="0" method="PlaySound" number="1"/><Events time="0.2" method="PlaySound" number="2"/></Clip>
            """),
        ("clips/Door/Sway.xml",
            """<Clip isLooped="true"><Tracks member="scale" keys="0: 1, 0.2: 3"/><Events time="0.1" method="PlaySound" number="3"/></Clip>"""),
        ("templates/Door.xml", """
            <object><ClipPlayer clips="Door/Open, Door/Sway"/><Listener/><object name="Wing"/></object>
            """),
        ("controllers/Unit.xml", """
            <Controller><Layers name="Body">
              <Exits to="Dead" when="not Alive"/>
              <States name="Idle" clip="Door/Sway"><Exits to="Cast" when="Fire, Slot is 301"/></States>
              <States name="Cast" seconds="0.2"><Behaviours class="Mark" label="cast"/><Exits to="Idle" after="1"/></States>
              <States name="Dead"/></Layers></Controller>
            """),
        ("controllers/Once.xml", """
            <Controller><Layers><States name="Open" clip="Door/Open"><Exits to="Still" after="1"/></States><States name="Still"/></Layers></Controller>
            """),
        ("controllers/Other.xml", """<Controller><Layers><States name="Stand"/><States name="Idle"/></Layers></Controller>"""),
        ("templates/Unit.xml", """<object><StateAnimator controller="Unit"/><Listener/></object>"""),
    ];

    [Fact]
    public void ALongFrameDoesNotCutTheEndOffAClip()
    {
        using var folder = new ContentFolder(files);
        using var run = Headless.Start(folder.Path);
        var door = SceneObject.Copy(Store.Load<SceneObject>("Door")!);
        // The template's own player would also move the wing, so it is removed and the animator
        // alone sets the pose.
        door.Get<ClipPlayer>()!.Destroy();
        var animator = door.Add<StateAnimator>();
        animator.Controller = Store.Load<Controller>("Once");
        run.Frames(1, 0.1f);
        // Drops "sound 1" from the first frame, so that the long frame is judged alone.
        told.Clear();
        // One second goes far past the end at 0.4. The event at 0.2 must still be called and the
        // wing still reach 4 before the state changes to Still.
        run.Frames(1, 1);
        Assert.Equal((true, 4f, "sound 2"), (animator.Current().IsNamed("Still"), door.Placement.Find("Wing")!.LocalPosition.Y, Take()));
    }

    [Fact]
    public void ClipsPoseWhatIsBelowAndCallTheirEvents()
    {
        using var folder = new ContentFolder(files);
        using var run = Headless.Start(folder.Path);
        told.Clear();
        var door = SceneObject.Copy(Store.Load<SceneObject>("Door")!);
        var player = door.Get<ClipPlayer>()!;
        var wing = door.Placement.Find("Wing")!;
        run.Frames(1, 0.1f);
        // The first frame shows time 0 whatever its length, so the wing is at 0 and the event at 0
        // is called.
        Assert.Equal(("sound 1", 0f, 1), (Take(), wing.LocalPosition.Y, door.Get<Listener>()!.Steps));
        run.Frames(2, 0.1f);
        // Two more frames reach 0.2 seconds, half way between the keys 0 and 4, so the wing is at
        // 2.
        Assert.Equal(("sound 2", 2f, 5), (Take(), wing.LocalPosition.Y, door.Get<Listener>()!.Steps));
        Assert.True(player.IsPlaying("Open"));
        run.Frames(3, 0.1f);
        // Now 0.5 seconds have passed. A clip that does not loop holds its last pose and counts as
        // ended.
        Assert.Equal((4f, true, false), (wing.LocalPosition.Y, player.HasEnded, player.IsPlaying("Open")));
        // A track whose object is missing gives a warning, and the other tracks still play.
        Assert.Contains("Warning: Clip Open cannot find position of Gone (Door)", run.Log);

        // Every activation of the door plays the first clip of its animation again.
        door.Active = false;
        door.Active = true;
        run.Frames(1, 0.1f);
        Assert.Equal(("sound 1", 0f), (Take(), wing.LocalPosition.Y));

        // An unknown clip is refused by the return value.
        Assert.False(player.Play("Close"));
        Assert.True(player.Play("Sway"));
        // The four frames show 0, 0.1, 0.2 and 0.3 seconds. The event at 0.1 is met once in each
        // round, and 0.3 is the middle of the second round, so the scale is half way from 1 to 3.
        run.Frames(4, 0.1f);
        Assert.Equal("sound 3, sound 3", Take());
        Assert.Equal(2, door.Placement.LocalScale.X, 3);
        // Stopping leaves the pose as it is and ends the events.
        player.Stop();
        run.Frames(4, 0.1f);
        Assert.Equal(("", 2f), (Take(), System.MathF.Round(door.Placement.LocalScale.X)));
    }

    [Fact]
    public void StatesChangeByConditionsAndTriggersAreUsedUp()
    {
        using var folder = new ContentFolder(files);
        using var run = Headless.Start(folder.Path);
        int fire = StateAnimator.Hash("Fire"), slot = StateAnimator.Hash("Slot"), alive = StateAnimator.Hash("Alive");
        var animator = SceneObject.Copy(Store.Load<SceneObject>("Unit")!).Get<StateAnimator>()!;
        // Alive must be true from the start, or the exit of the layer leads to Dead in the first
        // frames.
        animator.SetBool(alive, true);
        // Slot is not 301 yet, so the trigger alone does not lead to Cast. It stays set and waits
        // for the other condition.
        animator.SetTrigger(fire);
        run.Frames(2, 0.1f);
        Assert.True(animator.Current().IsNamed("Idle"));
        told.Clear();

        animator.SetInt(slot, 301);
        run.Frames(4, 0.1f);
        // Cast runs its full 0.2 seconds and is left at 1. The sound belongs to Sway, which plays
        // again after the return to Idle.
        Assert.Equal("cast enter 0, cast, cast, cast exit 1, sound 3", Take());
        Assert.True(animator.Current().IsNamed("Idle"));
        // The change to Cast used the trigger up. Without that, Idle would leave for Cast again,
        // because Slot is still 301.
        Assert.False(animator.GetBool(fire));

        // An animator that gets another controller keeps its parameters, and a saved state can be played again.
        var saved = animator.Current();
        animator.Controller = Store.Load<Controller>("Other");
        // A new controller begins in its first state.
        Assert.True(animator.Current().IsNamed("Stand"));
        // The hash comes from the name alone, so the one saved from Unit also finds Idle in Other.
        // Cast does not exist there and is refused.
        Assert.True(animator.Play(saved.NameHash));
        Assert.False(animator.Play("Cast"));
        Assert.Equal((true, 301), (animator.Current().IsNamed("Idle"), animator.GetInt(slot)));

        animator.Controller = Store.Load<Controller>("Unit");
        // Lists the clips that the states use. Cast and Dead have none.
        Assert.Equal(["Sway"], animator.Controller!.Clips.Select(clip => clip.Name));
        animator.SetBool(alive, false);
        run.Frames(3, 0.1f);
        Assert.True(animator.Current().IsNamed("Dead"));
    }

    [Fact]
    public void AStoppedTweenMakesNoEndCall()
    {
        using var run = Headless.Start();
        told.Clear();
        var thing = new SceneObject("Thing");
        float value = -1;
        var tween = Tween.Start(thing, 10, 20, 0.2f, Ease.Linear, v => value = v, () => told.Add("end"), delay: 0.1f);
        run.Frames(1, 0.05f);
        // During the delay the setter is not called, so the value is not even set to the start.
        Assert.Equal(-1, value);
        run.Frames(3, 0.05f);
        // Of the 0.2 seconds passed, 0.1 are delay, so half of the way from 10 to 20 is done.
        Assert.Equal(15, value, 3);
        tween.Stop();
        run.Frames(5);
        Assert.Equal(("", 15), (Take(), (int)(value + 0.5f)));
        // A stopped tween can run again from its start. This time it reaches exactly 20 and makes
        // the end call.
        tween.Restart();
        run.Frames(7);
        Assert.Equal(("end", 20f), (Take(), value));

        tween.Restart();
        // The tween belongs to thing and ends with it, without an end call and without another
        // change of the value.
        thing.DestroyNow();
        run.Frames(7);
        Assert.Equal(("", 20f), (Take(), value));
    }

    [Fact]
    public void ATweenInATemplateMovesItsMemberAtEveryActivation()
    {
        using var folder = new ContentFolder(("templates/Star.xml",
            """<object scale="2"><Listener/><TweenPlayer member="scale" to="0.7" seconds="0.1" onEnd="/:Listener.OnArrived"/></object>"""));
        using var run = Headless.Start(folder.Path);
        told.Clear();
        var star = SceneObject.Copy(Store.Load<SceneObject>("Star")!);
        run.Frames(1, 0.05f);
        // No start is given, so the tween begins at the present scale: half way from 2 to 0.7 is
        // 1.35. Its first frame already counts, unlike that of a clip.
        Assert.Equal(1.35f, star.Placement.LocalScale.Y, 3);
        run.Frames(1, 0.05f);
        Assert.Equal(("arrived", 0.7f), (Take(), star.Placement.LocalScale.Y));
        star.Active = false;
        // The scale is changed while the object is off. The next activation starts from this
        // value, so half way is 0.85.
        star.Placement.LocalScale = Vec3.One;
        star.Active = true;
        run.Frames(1, 0.05f);
        Assert.Equal(0.85f, star.Placement.LocalScale.X, 3);
    }
}
