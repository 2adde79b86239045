using System;
using System.Collections.Generic;
using System.IO;
using System.IO.Compression;
using System.Linq;
using DravGame;
using DravGame.Framework;
using Engine.Content;
using Engine.Running;
using Xunit;

namespace Game.Tests.Shell;

/// <summary>Loads assets by their records: from bundles that need other bundles, from files and from the store.</summary>
public sealed class ResourceTests : IDisposable
{
    readonly Headless run;
    readonly string folder;

    public ResourceTests()
    {
        StaticState.Reset();
        run = Headless.Start();
        folder = Directory.CreateDirectory(RM.DownloadDir).FullName;
        Bundle("main.bundle", ("texts/a.txt", "first"), ("texts/b.txt", "second"), ("scenes/Far.xml", "<scene/>"));
        Bundle("base.bundle", ("texts/c.txt", "third"));
        Bundle("list.bundle", ("manifests/list.txt", "main.bundle: base.bundle lost.bundle"));
        foreach (string bundle in new[] { "main.bundle", "base.bundle", "list.bundle" }) Add(bundle, "", ELoadTaskType.WEB, EResType.ASSETBUNDLE);
        Add("A", "main.bundle", ELoadTaskType.AB_FILE, EResType.TEXT, "texts/a");
        Add("B", "main.bundle", ELoadTaskType.AB_FILE, EResType.TEXT, "texts/b");
        Add("Far.scene", "main.bundle", ELoadTaskType.AB_FILE, EResType.SCENE);
        Add(AssetsMgtConst.Manifest, "list.bundle", ELoadTaskType.AB_FILE_NO_DEPEND, EResType.AB_MANIFEST, "list");
    }

    static IEnumerable<string> Open => ResourceNames.Where(ResManager.Instance.isContains);
    static readonly string[] ResourceNames = ["main.bundle", "base.bundle", "list.bundle", "A", "B", AssetsMgtConst.Manifest];

    public void Dispose()
    {
        StaticState.Reset();
        run.Dispose();
    }

    static void Add(string name, string path, ELoadTaskType how, EResType type, string inBundle = "") =>
        AssetDataManager.Instance.AddAssetData(new AssetData
        { name = name, path = path, version = 1, loadType = how, type = type, assetNameInBundle = inBundle });

    void Bundle(string name, params (string Path, string Text)[] files)
    {
        using var archive = new ZipArchive(File.Create(Path.Combine(folder, name)), ZipArchiveMode.Create);
        foreach (var (path, text) in files)
        {
            using var writer = new StreamWriter(archive.CreateEntry(path).Open());
            writer.Write(text);
        }
    }

    [Fact]
    public void AnAssetComesWithAllThatItsBundleNeeds()
    {
        run.Expect("Please initialize AssetBundleManifest");
        Assert.Equal("first", RM.Instance.GetResource<TextAsset>("a")!.Text);
        Assert.Equal(["main.bundle", "A"], Open);
        RM.Instance.Clear();
        ABCacheTimer.Instance.Clear();
        Assert.Empty(Open);

        RM.Instance.GetResource(AssetsMgtConst.Manifest);
        run.Expect("depends on the bundle lost.bundle");
        Assert.Equal("second", RM.Instance.GetResource<TextAsset>("B")!.Text);
        Assert.Equal(["main.bundle", "base.bundle", "list.bundle", "B", AssetsMgtConst.Manifest], Open);
    }

    [Fact]
    public void ABundleIsClosedWhenNobodyAsksForIt()
    {
        run.Expect("Please initialize");
        RM.Instance.GetResource("A");
        void Wait(int frames)
        {
            for (int i = 0; i < frames; i++)
            {
                run.Frames(1, 10);
                ABCacheTimer.Instance.Process();
            }
        }
        Wait(5);
        // Loading another asset of an open bundle does not keep that bundle open, only a request for the bundle itself does.
        RM.Instance.GetResource("B");
        Wait(1);
        Assert.Equal(["A", "B"], Open);
        Assert.Equal("first", RM.Instance.GetResource<TextAsset>("A")!.Text);
    }

    [Fact]
    public void ASceneInABundleCanBeEntered()
    {
        run.Expect("Please initialize");
        Assert.Null(RM.Instance.GetResource("Far.scene"));
        SceneChange.Request("Far");
        run.Frames();
        Assert.Equal("Far", SceneChange.Active);
    }

    /// <summary>The names of assets come from a server, which must not reach other files of the player.</summary>
    [Fact]
    public void NoAssetNameLeadsOutOfTheFolderOfDownloads()
    {
        File.WriteAllText(Path.Combine(folder, "..", "secret"), "mine");
        File.WriteAllText(Path.Combine(folder, "text"), "given");
        run.Expect("leads out of its folder");
        run.Expect("Unknow Load Type");
        foreach (string name in new[] { "../secret", "/etc/passwd", "a/../../secret", "text" }) Add(name, "", ELoadTaskType.WEB, EResType.TEXT);
        Assert.Null(RM.Instance.GetResource("../secret"));
        Assert.Null(RM.Instance.GetResource("/etc/passwd"));
        Assert.Null(RM.Instance.GetResource("a/../../secret"));
        Assert.Equal("given", RM.Instance.GetResource<LoadText>("TEXT")!.text);
        Add("bank", "", ELoadTaskType.WEB, EResType.SoundBank);
        Assert.Null(RM.Instance.GetResource("bank"));
    }

    [Fact]
    public void ABrokenBundleIsToldAndNotKept()
    {
        File.WriteAllText(Path.Combine(folder, "main.bundle"), "not a bundle");
        run.Expect("is not a bundle");
        run.Expect("cannot be opened");
        run.Expect("Please initialize");
        run.Expect("which is in no asset list");
        Assert.Null(RM.Instance.GetResource("A"));
        AssetDataManager.Instance.Remove("MAIN.bundle");
        Assert.Null(RM.Instance.GetResource("B"));
        Assert.Empty(Open);
    }
}
