/*
 * Reads templates from XML and checks how elements and attributes become objects, components,
 * lists, references and listeners. The tests share one set of files, in which Double and Row build
 * on Gate and Rows builds on Row, so a change to Gate reaches several of them. Store.Load gives
 * the remembered template itself, while SceneObject.Copy gives an independent object. The last
 * test uses its own faulty files and compares the log line by line.
 */
using System.Collections.Generic;
using Engine.Content;
using Engine.Physics;
using Engine.Running;
using Engine.Ui;
using Xunit;

namespace Engine.Tests.Content;

public class TemplateTests
{
    /// <summary>
    /// Plain data inside a component. Each Waves element in a template becomes one entry of the
    /// Spawner's list.
    /// </summary>
    [Saved]
    public sealed class Wave
    {
        public float Time;
        public List<string> Kinds = null!;
        public SceneObject? Gate;
    }

    /// <summary>
    /// Has one field for each kind of value that the tests read: numbers, lists, nested data,
    /// references, text, a limited number and listeners.
    /// </summary>
    public sealed class Spawner : SceneComponent
    {
        public int[] Counts = null!;
        public List<Placement> Places = null!;
        public List<Wave> Waves = null!;
        public Collider? Door;
        public SceneObject? Template;
        public string Label = null!;
        public string? Note;
        /// <summary>
        /// The limit is checked when a template is read: -1 is refused with "is not between 0 and
        /// 9".
        /// </summary>
        [Within(0, 9)] public int Most;
        public Listeners OnEmpty = null!;
        /// <summary>
        /// Counts the calls of Ring, which the templates name in onEmpty with the argument 2.
        /// </summary>
        [NotSaved] public int Rung;

        public void Ring(int times) => Rung += times;
    }

    /// <summary>
    /// In a path, "./" starts at the object that holds the component and "/" at the root of the
    /// template, while "*" stands for all children. A listener is written path:Component.Method,
    /// with an argument in brackets, and several are parted by semicolons. "from" takes another
    /// template as the base, and what stands inside then changes or extends it.
    /// </summary>
    static readonly (string, string)[] files =
    [
        ("templates/Kit/Gate.xml", """
            <object name="Gate" layer="11" position="0 1.5 0">
              <BoxCollider size="4 3 1"/>
              <Spawner counts="1, 2, 3" places="./Left, ./Right" door="/Left" onEmpty="/:Spawner.Ring(2); ./Left:SceneObject.Active(false)">
                <Waves time="2.5" kinds="small, big" gate="./Right"/>
                <Waves time="5"/>
              </Spawner>
              <object name="Left" position="-2 0 0"><SphereCollider radius="0.5"/></object>
              <object name="Right" position="2 0 0" angles="90" active="false"/>
            </object>
            """),
        ("templates/Kit/Double.xml", """
            <object from="kit/gate.prefab" name="Double">
              <BoxCollider size="8 3 1"/>
              <Spawner><Waves time="9"/></Spawner>
              <object name="Left" tag="Wing"/>
              <object name="New"/>
            </object>
            """),
        ("templates/Kit/Row.xml", """
            <object><Spawner places="./*, ./Two/*"/>
              <object name="One" from="Kit/Gate"><Button isLocked="true"/></object>
              <object name="Two"><KeyButton/><object name="Three"/></object>
            </object>
            """),
        ("templates/Kit/Rows.xml", """
            <object from="Kit/Row"><object name="Two"><Button isLocked="true"/></object></object>
            """),
    ];

    [Fact]
    public void ATemplateIsCopiedAndChangedWhileTheOriginalStays()
    {
        using var folder = new ContentFolder(files);
        using var run = Headless.Start(folder.Path);

        var template = Store.Load<SceneObject>("Kit/Gate.prefab")!;
        // Both spellings lead to the same remembered object, and asking for Spawner gives the
        // component on it.
        Assert.Same(template, Store.Load<SceneObject>("kit/gate"));
        Assert.Same(template.Get<Spawner>(), Store.Load<Spawner>("Kit/Gate"));
        // A loaded template is not part of the world, so a search there finds none of its
        // placements.
        Assert.Empty(World.All<Placement>());

        var copy = SceneObject.Copy(template);
        var spawner = copy.Get<Spawner>()!;
        Assert.Equal([1, 2, 3], spawner.Counts);
        // References within the template must lead to the copy's own children. If they still led
        // to the template, changing the copy would damage every later one.
        Assert.Equal(copy.Placement.Children, spawner.Places);
        Assert.Same(copy.Below<SphereCollider>(), spawner.Door);
        Assert.Same(copy.Placement.Find("Right")!.Object, spawner.Waves[0].Gate);
        Assert.Equal(["small", "big"], spawner.Waves[0].Kinds);
        // Neither attribute is given: the text that may not be null becomes empty, and the one
        // that may be null stays null.
        Assert.Equal(("", null), (spawner.Label, spawner.Note));
        // A single number for angles is a turn about the y axis, so 90 degrees bring Forward onto
        // +x.
        Assert.Equal(1, copy.Placement.Find("Right")!.Forward.X, 5);

        int added = 0;
        spawner.OnEmpty.Add(() => added++);
        // One call runs the two listeners from the file and the one added in code: Ring(2) makes
        // Rung 2, Left is switched off and added becomes 1.
        spawner.OnEmpty.Call();
        Assert.Equal((2, 1, false), (spawner.Rung, added, copy.Placement.Find("Left")!.Object.Active));
        // DataMethods lists what came from the file and leaves out the lambda.
        Assert.Equal(["Ring", "Active"], spawner.OnEmpty.DataMethods);

        // Changes a nested list, an array and the name of the copy and then destroys it. The
        // template must keep two kinds, a first count of 1 and an active Left, which shows that
        // lists and arrays were copied too.
        spawner.Waves[0].Kinds.Add("boss");
        spawner.Counts[0] = 9;
        copy.Name = "Other";
        copy.DestroyNow();
        var original = template.Get<Spawner>()!;
        Assert.Equal((1, 2, 0, "Gate"), (original.Counts[0], original.Waves[0].Kinds.Count, original.Rung, template.Name));
        Assert.True(template.Placement.Find("Left")!.Object.Active);
    }

    [Fact]
    public void AttributesOfACopyOverrideItsTemplate()
    {
        using var folder = new ContentFolder(files);
        using var run = Headless.Start(folder.Path);

        var both = Store.Load<SceneObject>("Kit/Double")!;
        // Only the name is given in Double. Layer and position come from Gate.
        Assert.Equal(("Double", 11, new Vec3(0, 1.5f, 0)), (both.Name, both.Layer, both.Placement.LocalPosition));
        // A component that the base already has is changed in place, so there is still one
        // BoxCollider, with the new size.
        Assert.Equal(new Vec3(8, 3, 1), Assert.Single(both.All<BoxCollider>()).Size);
        // Children of the base keep their places, and a new one is put after them.
        Assert.Equal(["Left", "Right", "New"], System.Linq.Enumerable.Select(both.Placement.Children, c => c.Name));
        Assert.Equal("Wing", both.Placement.Find("Left")!.Object.Tag);
        var spawner = both.Get<Spawner>()!;
        // A list given again replaces the inherited one: one wave remains here, while Gate keeps
        // its two.
        Assert.Equal(9, Assert.Single(spawner.Waves).Time);
        Assert.Equal(2, spawner.Places.Count);
        // The inherited paths are resolved within Double, so they lead to its Left and not to
        // Gate's.
        Assert.Same(both.Placement.Find("Left"), spawner.Places[0]);
        Assert.Equal(2, Store.Load<Spawner>("Kit/Gate")!.Waves.Count);
    }

    [Fact]
    public void AStarNamesAllChildrenAndABaseClassFindsWhatIsDerivedFromIt()
    {
        using var folder = new ContentFolder(files);
        using var run = Headless.Start(folder.Path);

        var rows = Store.Load<SceneObject>("Kit/Rows")!;
        Assert.Equal(["One", "Two", "Three"], System.Linq.Enumerable.Select(rows.Get<Spawner>()!.Places, p => p.Object.Name));
        // Rows writes Button where Row has a KeyButton. As KeyButton derives from Button, the
        // existing component is changed instead of a second one being added.
        var key = Assert.Single(rows.Placement.Find("Two")!.Object.All<Button>());
        Assert.True(key is KeyButton { IsLocked: true });
    }

    [Fact]
    public void FaultsInATemplateGiveOneLineEachWithTheirPlaceAndTheRestIsRead()
    {
        using var folder = new ContentFolder(
            ("templates/Bad.xml", """
                <object name="Bad" layer="40">
                  <BoxColider/>
                  <BoxCollider size="1 2"
                    centre="1 2 3" colour="red"/>
                  <Spawner counts="1, x" most="-1" door="./Nowhere" template="Kit/None" onEmpty="/:Spawner.Rang" label="read">
                    <Waves time="soon" kinds="a"/>
                  </Spawner>
                  <object name="Inner" from="Bad"/>
                  <Placement/>
                  <SphereCollider radius="2,5"/>
                  <Spawner onEmpty=":Spawner.Ring"/>
                </object>
                """),
            ("templates/Broken.xml", "<object>\n<object></object>"),
            ("scenes/Broken.xml", "<scene>"));
        using var run = Headless.Start(folder.Path);
        string[] lines =
        [
            "templates/Bad.xml:1: layer: is not between 0 and 31",
            "templates/Bad.xml:2: no component class is named BoxColider",
            "templates/Bad.xml refers to itself and cannot be loaded",
            "templates/Bad.xml:8: there is no template Bad",
            "templates/Bad.xml:9: no component class is named Placement",
            "templates/Bad.xml:3: size: has 2 numbers instead of 3",
            "templates/Bad.xml:4: colour: is not a field of BoxCollider",
            "templates/Bad.xml:5: counts: The input string 'x' was not in a correct format.",
            "templates/Bad.xml:5: most: is not between 0 and 9",
            "templates/Bad.xml:5: door: leads nowhere: ./Nowhere",
            "templates/Bad.xml:5: template: names no SceneObject: Kit/None",
            "templates/Bad.xml:5: onEmpty: Spawner has no method Rang",
            "templates/Bad.xml:6: time: The input string 'soon' was not in a correct format.",
            "templates/Bad.xml:10: radius: The input string '2,5' was not in a correct format.",
            "templates/Bad.xml:11: onEmpty: is not path:Component.Method: :Spawner.Ring",
        ];
        foreach (string line in lines) run.Expect(line);
        run.Expect("Broken");

        var bad = Store.Load<SceneObject>("Bad")!;
        Assert.Equal(System.Array.ConvertAll(lines, line => "Error: " + line), run.Log);
        // A fault costs only its own value: centre is read although size and colour beside it
        // fail, and kinds is read although time fails.
        Assert.Equal(new Vec3(1, 2, 3), bad.Get<BoxCollider>()!.Centre);
        Assert.Equal(("read", "a"), (bad.Get<Spawner>()!.Label, bad.Get<Spawner>()!.Waves[0].Kinds[0]));

        // Empties the log so that the next check counts the lines about Broken alone.
        run.Log.Clear();
        Assert.Null(Store.Load<SceneObject>("Broken"));
        // The second load fails without a second line, so the failure is remembered. The broken
        // scene adds nothing, as it is not asked for.
        Assert.Null(Store.Load<SceneObject>("Broken"));
        Assert.StartsWith("Error: templates/Broken.xml: ", Assert.Single(run.Log));
    }
}
