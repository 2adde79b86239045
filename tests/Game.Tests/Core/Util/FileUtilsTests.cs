using System;
using System.Collections.Generic;
using System.IO;
using System.Linq;
using System.Net.Sockets;
using DravGame;
using Engine.Scenes;
using Xunit;

namespace Game.Tests.Core.Util;

public sealed class FileUtilsTests : IDisposable
{
    readonly string root = Directory.CreateTempSubdirectory().FullName;

    public void Dispose() => FileUtils.RemoveDir(root);

    [Fact]
    public void FilesAreFoundMovedAndDeleted()
    {
        FileUtils.ClearDir(root + "/in/deep");
        FileUtils.SaveFile(root + "/in", "a.txt", "one");
        FileUtils.SaveFile(root + "/in", "a.txt", "two");
        FileUtils.SaveFile(root + "/in/deep", "b.lua", "x");
        FileUtils.SaveFile(root + "/in/deep", "b.lua.meta", "x");
        FileUtils.SaveFile(root + "/in", "none", "");
        Assert.Equal("two\n", FileUtils.ReadFile(root + "/in/a.txt"));

        string Found(Action<List<string>, List<string>> find)
        {
            List<string> files = [], folders = [];
            find(files, folders);
            Assert.Equal([root + "/in/deep"], folders);
            return string.Join(" ", files.Select(FileUtils.GetFileName).Order(StringComparer.Ordinal));
        }
        Assert.Equal("a.txt", Found((files, folders) => FileUtils.FilesWithExt(".TXT", root + "/in", files, folders)));
        Assert.Equal("a.txt b.lua b.lua.meta", Found((files, folders) => FileUtils.FilesWithoutExt(".TXT", root + "/in", files, folders)));
        Assert.Equal("a.txt", Found((files, folders) => FileUtils.FilesWithoutExt([".lua", ".meta"], root + "/in", files, folders)));

        FileUtils.CopyFilesTo("", root + "/in", root + "/out");
        Assert.True(File.Exists(root + "/out/deep/b.lua") && !File.Exists(root + "/out/deep/b.lua.meta"));
        File.SetAttributes(root + "/out/a.txt", FileAttributes.ReadOnly);
        FileUtils.CutFileTo(root + "/out/a.txt", root + "/cut.txt");
        Assert.False(File.Exists(root + "/out/a.txt"));
        FileUtils.DelFileWithMeta(root + "/in/deep/b.lua");
        Assert.Empty(Directory.GetFiles(root + "/in/deep"));
    }

    [Fact]
    public void PathsAreCutAtPointsAndSlashes() => Assert.Equal(("ui/panel", "c", "readme", "file.txt"),
        (FileUtils.RemoveFileExt("ui/panel.bundle.manifest"), FileUtils.GetFileExt("a.b.c"), FileUtils.GetFileExt("readme"),
            FileUtils.GetFileName("dir/sub/file.txt")));

    [Theory]
    [InlineData("10.0.0.7", true)]
    [InlineData("at 10.0.0.7 there", true)]
    [InlineData("10.0.0.7a", false)]
    [InlineData("10.0.0.1234", false)]
    [InlineData("localhost", false)]
    public void AnAddressOfNumbersStaysAsItIs(string host, bool isAddress)
    {
        Assert.Equal(isAddress, IpV6CompatibleUtils.IsIPAdress(host));
        if (!isAddress) return;
        IpV6CompatibleUtils.GetCompatibleIpAndFamily(host, out string address, out AddressFamily family);
        Assert.Equal((host, AddressFamily.InterNetwork), (address, family));
    }

    [Fact]
    public void AMovedObjectHasAnotherHashCode()
    {
        int one = 1, high = 32768;
        HashUtility.RotateHashCode(ref one);
        HashUtility.RotateHashCode(ref high);
        Assert.Equal((131072, 1), (one, high));
        var thing = new SceneObject("Thing").Placement;
        int before = HashUtility.GetValueHashCode(thing);
        Assert.Equal(before, HashUtility.GetValueHashCode(thing));
        thing.Position = new Engine.Basics.Vec3(0, 0, 1);
        Assert.NotEqual(before, HashUtility.GetValueHashCode(thing));
    }
}
