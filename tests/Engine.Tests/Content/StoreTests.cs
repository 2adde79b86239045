/*
 * Loads texts, templates, scenes, palettes and bundles through the engine's static entry points
 * and checks which source wins, what is remembered and what is logged. A test writes its files to
 * a ContentFolder or into memory, starts a Headless run and compares results with run.Log. Where a
 * complaint is meant to come, run.Expect is called with part of its text before the code that
 * causes it. Scene requests take effect in run.Frames, so assertions about the world come after
 * that call.
 */
using System.Collections.Generic;
using System.IO;
using System.IO.Compression;
using System.Linq;
using Engine.Content;
using Engine.Physics;
using Engine.Running;
using Engine.Visuals;
using Xunit;

namespace Engine.Tests.Content;

public class StoreTests
{
    [Fact]
    public void FilesComeBeforeMakersAndNothingOutsideIsFound()
    {
        // The run starts on "inside", so secret.json lies one level above the content and must
        // stay out of reach by relative or absolute path.
        using var folder = new ContentFolder(
            ("inside/maps/1.json", "one"), ("inside/maps/12.json", "twelve"), ("inside/maps/deep/3.json", "three"),
            ("inside/templates/Fx/Hit.xml", "<object/>"), ("secret.json", "secret"));
        using var run = Headless.Start(Path.Combine(folder.Path, "inside"));

        // "Maps/1" finds maps/1.json, so case does not matter and the extension can be left out.
        Assert.Equal("one", Store.Load<TextAsset>("Maps/1")!.Text);
        // LoadAll takes the files directly in the folder: deep/3.json is not among the results.
        Assert.Equal(["1", "12"], Store.LoadAll<TextAsset>("maps").Select(text => text.Name));
        foreach (string path in new[] { "../secret", "../secret.json", "maps/../../secret.json", Path.Combine(folder.Path, "secret.json"), "" })
            Assert.Null(Store.Load<TextAsset>(path));

        // Records the names that reach the maker, which shows when a file or a remembered object
        // answered instead.
        var asked = new List<string>();
        Store.AddMaker("Fx", name =>
        {
            asked.Add(name);
            return name == "Unknown" ? null : new SceneObject("Made " + name);
        });
        // Hit has a file, so the maker is not asked, and the nameless object in it is named after
        // the file.
        Assert.Equal("Hit", Store.Load<SceneObject>("Fx/Hit.prefab")!.Name);
        var made = Store.Load<SceneObject>("Fx/Smoke.prefab")!;
        Assert.Equal("Made Smoke", made.Name);
        Assert.False(made.ActiveInScene);
        // The made object is remembered under a name without case or extension, so this load does
        // not ask the maker a second time.
        Assert.Same(made, Store.Load<SceneObject>("fx/smoke"));
        Assert.Null(Store.Load<SceneObject>("Fx/Unknown"));
        // A maker answers for the whole folder name: "FxOther" begins with "Fx" but does not
        // belong to it.
        Assert.Null(Store.Load<SceneObject>("FxOther/Smoke"));
        Assert.Equal(["Smoke", "Unknown"], asked);

        // A made object that still exists survives DropUnused. Once it is destroyed, the next load
        // has to make another.
        Store.DropUnused();
        Assert.Same(made, Store.Load<SceneObject>("Fx/Smoke"));
        made.DestroyNow();
        Assert.NotSame(made, Store.Load<SceneObject>("Fx/Smoke"));
    }

    /// <summary>An old version beside a file can take its place. One whose name only has a sign more, as editors write it, cannot.</summary>
    [Fact]
    public void AFileThatIsNotUsedIsTold()
    {
        // Without their extensions 1.bak and 1.json are the same name, and the first keeps it. The
        // sign after 2.json~ keeps that file from competing with 2.json.
        using var folder = new ContentFolder(("maps/1.bak", "old"), ("maps/1.json", "new"), ("maps/2.json", "new"), ("maps/2.json~", "old"));
        using var run = Headless.Start();
        run.Expect("is not used");
        Assert.Equal("maps/2.json", ContentFiles.Of(folder.Path).Find("maps/2")!.Path);
        Assert.Equal(["Error: maps/1.json is not used, because maps/1.bak has the same name"], run.Log);
    }

    [Fact]
    public void ASecondColourOfANameIsTold()
    {
        using var run = Headless.Start();
        run.Expect("palette.txt");
        // Both lines name stone. The first colour stays and the second line is quoted in the log.
        Palette.Reset(new ContentFile("palette.txt", static () => new MemoryStream("stone #111\nstone #222\n"u8.ToArray())));
        Assert.Equal(Colour.Hex("#111"), Palette.Get("stone"));
        Assert.Equal(["Error: palette.txt: \"stone #222\" is left out, because stone has a colour already"], run.Log);
    }

    [Fact]
    public void ScenesAskedForInOneFrameComeInOrderAtTheNext()
    {
        // Ground refers to Walls/North, which stands later in the file, so references can be
        // resolved only after the whole scene is read. Walls is kept, which matters when the next
        // scene replaces this one.
        using var folder = new ContentFolder(
            ("scenes/Loading.xml", """<scene><object name="Veil"/></scene>"""),
            ("scenes/Arena.xml", """
                <scene><object name="Ground"><Witness sees="/Walls/North"/></object>
                  <object name="Walls" kept="true"><object name="North"><BoxCollider/></object></object></scene>
                """),
            ("scenes/Torn.xml", "<scene>"));
        using var run = Headless.Start(folder.Path);
        var told = Witness.Told;
        // The list is static and outlives a test, so it is emptied before use.
        told.Clear();
        SceneChange.Loaded += scene => told.Add($"loaded {scene}: {string.Join(" ", World.All<Placement>().Select(p => p.Name))}");

        SceneChange.Request("Loading");
        SceneChange.Request("Arena");
        Assert.Empty(told);
        run.Frames();
        // Both scenes load in the one frame, in the order asked. Arena has replaced Veil by the
        // time its own event comes, and OnFirstFrame waits until both are done.
        Assert.Equal(["loaded Loading: Veil", "created, sees North", "loaded Arena: Ground Walls North", "first frame"], told);
        Assert.True(Rays.Below(new Vec3(0, 5, 0), 9, 1, out _));

        told.Clear();
        // The first request adds Veil to what is there. The second replaces everything but the
        // kept Walls, so the Witness on Ground is destroyed between the two events.
        SceneChange.Request("Loading", add: true);
        SceneChange.Request("Loading");
        run.Frames();
        Assert.Equal(["loaded Loading: Ground Walls North Veil", "destroyed", "loaded Loading: Walls North Veil"], told);
        Assert.Equal("Loading", SceneChange.Active);

        told.Clear();
        // A scene that is missing or cannot be parsed must leave the present world as it was: no
        // event, no destruction, and Veil still found.
        run.Expect("There is no scene Nowhere");
        run.Expect("scenes/Torn.xml");
        SceneChange.Request("Nowhere");
        SceneChange.Request("Torn");
        run.Frames();
        Assert.Empty(told);
        Assert.NotNull(World.Find("Veil"));
    }

    /// <summary>
    /// Scene files name this component by its class. Its three callbacks write to Told, which makes
    /// their order relative to the Loaded event visible.
    /// </summary>
    public sealed class Witness : SceneComponent
    {
        public static readonly List<string> Told = new();
        /// <summary>
        /// Filled from the "sees" attribute before OnCreated runs, as the expected "sees North"
        /// shows.
        /// </summary>
        public SceneObject? Sees;
        public override void OnCreated() => Told.Add($"created, sees {Sees?.Name}");
        public override void OnFirstFrame() => Told.Add("first frame");
        public override void OnDestroyed() => Told.Add("destroyed");
    }

    [Fact]
    public void ABundleGivesItsThingsWhileItIsOpen()
    {
        using var run = Headless.Start();
        var bytes = new MemoryStream();
        // The archive writes its directory when it is disposed, so the bytes may be taken only
        // after this block. The last argument leaves the stream open, and each entry is closed
        // before the next is created.
        using (var zip = new ZipArchive(bytes, ZipArchiveMode.Create, true))
            foreach (var (path, text) in new[]
            {
                ("templates/Ball.xml", """<object name="Ball"><SphereCollider/></object>"""),
                ("scenes/Yard.xml", """<scene><object name="Fence"><object from="Ball"/></object></scene>"""),
                ("manifests/AssetBundleManifest.txt", "ui: fonts common\ncommon:\n"),
            })
                using (var writer = new StreamWriter(zip.CreateEntry(path).Open())) writer.Write(text);

        var bundle = Bundle.Open("yard", bytes.ToArray())!;
        Assert.Equal(["fonts", "common"], ((BundleManifest)bundle.Load<object>("AssetBundleManifest")!).NeededBy("ui"));
        // Asking for a component type gives that component of the template's root object.
        var ball = bundle.Load<SphereCollider>("Ball.prefab")!;
        // An open bundle does not add its templates to Store, yet SceneChange finds its scene, and
        // "from" in that scene finds Ball.
        Assert.Null(Store.Load<SceneObject>("Ball"));
        SceneChange.Request("Yard");
        run.Frames();
        Assert.NotNull(World.Find("Fence/Ball"));
        Assert.Null(bundle.Load<Sprite>("Missing"));

        // After this the bundle gives nothing more, but what was loaded from it lives on.
        bundle.Unload(withLoaded: false);
        Assert.Null(bundle.Load<SceneObject>("Ball"));
        Assert.False(ball.IsDestroyed);

        run.Expect("torn is not a bundle");
        Assert.Null(Bundle.Open("torn", [1, 2, 3]));
        run.Expect("heavy is not a bundle");
        // The same bytes opened above; here the limit of 20 bytes alone makes them refused.
        Assert.Null(Bundle.Open("heavy", bytes.ToArray(), mostBytes: 20));
        Assert.Null(Store.Open("/no/such/file"));
    }
}
