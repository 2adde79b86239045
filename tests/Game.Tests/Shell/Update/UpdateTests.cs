using System;
using System.Collections.Generic;
using System.IO;
using System.IO.Compression;
using System.Linq;
using System.Net;
using System.Security.Cryptography;
using Assets.Scripts.AssetsExt;
using DravGame;
using DravGame.Framework;
using Engine.Basics;
using Engine.Content;
using Engine.Scenes;
using Engine.Sounds;
using Engine.Ui;
using Xunit;

namespace Game.Tests.Shell.Update;

/// <summary>A folder serves as patch server. It brings a new text, a new script, a new scene and a new sound.</summary>
public sealed class UpdateTests : IDisposable
{
    const string Unreachable = ClientRun.Entrance + "Unreachable";

    static readonly string[] bundles = ["lua_panels.bundle", "new.bundle"];

    readonly string server = Directory.CreateTempSubdirectory().FullName;
    readonly Lazy<ClientRun> begun;
    string versionUrl;

    public UpdateTests()
    {
        Offer();
        versionUrl = Address("version");
        begun = new(() => new ClientRun(content =>
            File.WriteAllText(Path.Combine(content, "tables/common/Path.csv"), $"addresses,\nname,path\nversionUrl,{versionUrl}\n")));
    }

    ClientRun client => begun.Value;

    public void Dispose()
    {
        client.Dispose();
        Directory.Delete(server, true);
    }

    [Fact]
    public void NewContentIsInUseWithoutANewStart()
    {
        AssertUpdated();
        // No bundle is downloaded twice: the patch server only needs to have the list of bundles.
        foreach (string bundle in bundles) File.Delete(Place(bundle));
        client.StartAgain();
        AssertUpdated();
    }

    public static TheoryData<string, string> Damages => new()
    {
        { "version", "gone" }, { "version", "cut" }, { "list", "gone" }, { "list", "cut" }, { "new.bundle", "gone" },
        { "new.bundle", "cut" }, { "new.bundle", "changed" },
    };

    [Theory]
    [MemberData(nameof(Damages))]
    public void ADamagedDownloadIsReportedAndTriedAgain(string file, string damage)
    {
        byte[] whole = File.ReadAllBytes(Place(file));
        if (damage == "gone") File.Delete(Place(file));
        else if (damage == "cut") File.WriteAllBytes(Place(file), whole[..(whole.Length / 2)]);
        else File.WriteAllBytes(Place(file), [.. whole[..^1], (byte)~whole[^1]]);
        client.Run.Expect(file == "list" ? "is not a bundle" : "load " + Address(file));
        client.Until(Unreachable);
        File.WriteAllBytes(Place(file), whole);
        client.Run.Tap(Unreachable + "/Panel/Main");
        AssertUpdated();
    }

    [Theory]
    [InlineData("too,short")]
    [InlineData("\"never closed,1,0,,,,,")]
    public void AListThatIsNoTableIsToldAndTriedAgain(string row)
    {
        byte[] whole = File.ReadAllBytes(Place("list"));
        Pack("list", ("AssetsList.txt", "what there is,,,,,,,\nname,version,size,path,type,loadtype,whenload,assetNameInBundle\n" + row));
        client.Until(Unreachable);
        File.WriteAllBytes(Place("list"), whole);
        client.Run.Tap(Unreachable + "/Panel/Main");
        AssertUpdated();
        // A damaged list of bundles among the client's saved files is replaced, too.
        File.WriteAllText(Path.Combine(client.Run.Facts.SavedFolder, AssetsMgtConst.LastAssetsListName), "a,b\n" + row);
        client.StartAgain();
        AssertUpdated();
    }

    [Theory]
    [InlineData(0)]
    [InlineData(100)]
    [InlineData(-1)]
    public void AnUpdateThatBrokeOffGoesOn(int bytes)
    {
        AssertUpdated();
        string file = Path.Combine(RM.DownloadDir, "new.bundle");
        byte[] whole = File.ReadAllBytes(file);
        File.WriteAllBytes(file + ".part", whole[..100]);
        if (bytes < 0) File.Delete(file);
        else File.WriteAllBytes(file, whole[..bytes]);
        File.Delete(Path.Combine(client.Run.Facts.SavedFolder, "version"));
        client.StartAgain();
        AssertUpdated();
    }

    /// <summary>
    /// The client names the folder into which it cannot save a download. Once all bundles are saved, the player can enter even though
    /// the file with the version still cannot be written.
    /// </summary>
    [Fact]
    public void AnUnwritableFolderIsReportedButDoesNotKeepThePlayerOut()
    {
        string saved = client.Run.Facts.SavedFolder, bundle = $"{saved}/res/{bundles[1]}.part";
        Directory.CreateDirectory(bundle);
        Directory.CreateDirectory(saved + "/version.part");
        client.Run.Expect("load " + Address(bundles[1]));
        client.Until(Unreachable);
        Assert.Contains(saved, World.Find(Unreachable + "/Panel/Text")!.Get<Text>()!.Content);
        Directory.Delete(bundle);
        client.Run.Tap(Unreachable + "/Panel/Main");
        client.Until(() => File.Exists($"{saved}/res/{bundles[1]}"), "another try");
        client.Until(Unreachable);
        client.Run.Tap(Unreachable + "/Panel/Main");
        AssertUpdated();
    }

    [Fact]
    public void AVersionRecordMayHaveNullForAnAddress() =>
        Assert.Equal("", AssetVersion.Parse("""{ "AssetsListPath": null }""").AssetsListPath);

    [Fact]
    public void ANoticeThatIsLongerThanItsPlateIsScrolled()
    {
        client.Until(ClientRun.Entrance + "Enter");
        World.All<UIEntrance>().Single().ShowNotice(string.Join('\n', Enumerable.Range(1, 20)));
        client.Run.Frames(3);
        var view = World.Find(ClientRun.Entrance + "News/View")!.Get<ScrollView>()!;
        Assert.Equal(1, view.VerticalPosition, 0.01f);
        Vec2 middle = client.Run.PlaceOf(ClientRun.Entrance + "News/View");
        client.Run.Press(middle.X, middle.Y);
        client.Run.Drag(middle.X, middle.Y + 400, frames: 5);
        client.Run.Release();
        client.Run.Frames(60);
        Assert.Equal(0, view.VerticalPosition, 0.01f);
    }

    /// <summary>Reading a file such as /dev/zero would never end.</summary>
    [Fact]
    public void TheVersionServerCannotNameFilesOfThisMachine()
    {
        using var web = new HttpListener();
        versionUrl = $"http://127.0.0.1:{FreePort.Find()}/";
        web.Prefixes.Add(versionUrl);
        web.Start();
        _ = web.GetContextAsync().ContinueWith(static call => call.Result.Response.Close("""{ "AssetsListPath": "file:///dev/zero" }"""u8.ToArray(), false));
        client.Until(Unreachable);
        Assert.Contains(client.Run.Log, static line => line.Contains("names a file of this machine: file:///dev/zero"));
    }

    [Fact]
    public void NoDownloadIsWrittenOutsideOfItsFolder()
    {
        Offer("../../stranger");
        client.Run.Expect("leads out of its folder");
        client.Run.Expect("it has no place");
        client.Until(Unreachable);
        Assert.False(File.Exists(Path.Combine(RM.DownloadDir, "../../stranger")));
    }

    void AssertUpdated()
    {
        client.Until(ClientRun.Entrance + "Enter");
        Assert.StartsWith("0.1.0.1", World.Find(ClientRun.Entrance + "Version")!.Get<Text>()!.Content);
        client.Enter();
        client.Until(ClientRun.Home + "Modes");
        Assert.Equal("New modes", World.Find(ClientRun.Home + "Modes/Title")!.Get<Text>()!.Content);
        Assert.Equal("New heroes", World.Find(ClientRun.Home + "Keys/Heroes/Text")!.Get<Text>()!.Content);
        Assert.True(SoundPlayer.Make("event:/New").IsValid);
        SceneLoader.Instance!.LoadSceneTransitLoading(() => { }, "New");
        client.Until(() => SceneChange.Active == "New", "the new scene");
    }

    /// <summary>Writes the files of the patch server.</summary>
    /// <param name="more">The name of one more file in the list; null for none.</param>
    void Offer(string? more = null)
    {
        string panel = File.ReadAllText(Path.Combine(Content.ContentFolder.Path, "lua/Panels/IntroUI.lua"));
        string texts =
            string.Join("\n", Directory.EnumerateFiles(Path.Combine(Content.ContentFolder.Path, "texts"), "StringUI.csv", SearchOption.AllDirectories)
            .SelectMany(file => File.ReadLines(file).Skip(2))).Replace("10020,Modes", "10020,New modes");
        Pack(bundles[0], ("IntroUI.lua.bytes",
            panel + "\nlocal first = panel.OnFirstCreate\nfunction panel.OnFirstCreate(o) first(o) Say(Part(view.heroes, 'Text'), 'New heroes') end\n"));
        Pack(bundles[1], ("StringUI.csv", "what panels say,\nID,Content\n" + texts), ("scenes/New.xml", "<scene/>"), ("manifests/list.txt", "new.bundle:"));
        var list = new List<string> { "what there is,,,,,,,", "name,version,size,path,type,loadtype,whenload,assetNameInBundle" };
        foreach (string bundle in bundles)
        {
            byte[] bytes = File.ReadAllBytes(Place(bundle));
            list.Add($"{bundle},1,{bytes.Length},{Address(bundle)}#sha256={Convert.ToHexString(SHA256.HashData(bytes))},"
                + $"{(int)EResType.ASSETBUNDLE},{(int)ELoadTaskType.WEB},0,");
        }
        list.Add($"Generate/ClientDataBase/TableStringUIAsset.asset,1,0,new.bundle,{(int)EResType.TEXT},{(int)ELoadTaskType.AB_FILE_NO_DEPEND},0,StringUI");
        list.Add($"{AssetsMgtConst.Manifest},1,0,new.bundle,{(int)EResType.AB_MANIFEST},"
            + $"{(int)ELoadTaskType.AB_FILE_NO_DEPEND},{(int)EResWhenLoad.MUST_FIRST_LOADED},list");
        // This bundle ships with the program: the patch server does not have it.
        list.Add($"shipped.bundle,0,0,{Address("shipped.bundle")},{(int)EResType.ASSETBUNDLE},{(int)ELoadTaskType.WEB},0,");
        list.Add($"New.scene,1,0,new.bundle,{(int)EResType.SCENE},{(int)ELoadTaskType.AB_FILE},0,");
        File.WriteAllText(Place("sounds.json"), """{ "waves": { "new": [ {} ] }, "events": { "event:/New": { "wave": "new" } } }""");
        list.Add($"sounds.json,1,0,{Address("sounds.json")},{(int)EResType.SoundBank},{(int)ELoadTaskType.WEB},0,");
        if (more is not null) list.Add($"{more},1,0,{Address(bundles[0])},{(int)EResType.ASSETBUNDLE},{(int)ELoadTaskType.WEB},0,");
        Pack("list", ("AssetsList.txt", string.Join('\n', list)));
        File.WriteAllText(Place("version"),
            $$"""{ "AppMarket": 0, "AppType": 1, "AppVersion": 0, "AssetsVersion": 1, "AssetsListPath": "{{Address("list")}}" }""");
    }

    void Pack(string name, params (string Path, string Text)[] files)
    {
        using var archive = new ZipArchive(File.Create(Place(name)), ZipArchiveMode.Create);
        foreach (var (path, text) in files)
        {
            using var writer = new StreamWriter(archive.CreateEntry(path).Open());
            writer.Write(text);
        }
    }

    string Place(string file) => Path.Combine(server, file);
    string Address(string file) => new Uri(Place(file)).AbsoluteUri;
}
