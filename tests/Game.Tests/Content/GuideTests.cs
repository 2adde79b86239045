using System;
using System.Diagnostics;
using System.IO;
using System.Linq;
using System.Text.RegularExpressions;
using ClientDataBase;
using DravGame;
using DravGame.Framework;
using Engine.Content;
using Engine.Running;
using Xunit;

namespace Game.Tests.Content;

/// <summary>
/// Follows guides of docs word for word, on a copy of the content. They copy rows and walls of the game, so a change of these can make a guide wrong.
/// </summary>
public sealed class GuideTests : IDisposable
{
    readonly string folder = Directory.CreateTempSubdirectory("guide").FullName;
    Headless? run;

    public void Dispose()
    {
        StaticState.Reset();
        run?.Dispose();
        Directory.Delete(folder, true);
    }

    [Fact]
    public void TheNewHeroLacksNothing()
    {
        Follow("hero.md", "tables/heroes/27-cooper");
        Assert.Equal("Cooper is incomplete: tools/heroes has not been run for him", HeroRows.FindFault(27));
        Assert.Equal([27011, 27013], TableSkillScriptable.Get()!.GetData(2701)!.BuffID);
    }

    [Fact]
    public void TheNewMapLacksNothing()
    {
        Follow("map.md", "scenes/Yard.xml");
        SceneChange.Request(TableMapScriptable.Get()!.GetData(18)!.LogicScene);
        run!.Frames();
        Assert.Empty(MapScenes.FindFaults(18));
    }

    /// <summary>Writes the files and runs the commands of a guide, except those that build, test or play the game.</summary>
    /// <param name="made">The first thing that the guide creates. Whoever is following the guide has it already, and it cannot be created twice.</param>
    void Follow(string guide, string made)
    {
        Assert.SkipWhen(Path.Exists(Path.Combine(ContentFolder.Path, made)), $"docs/{guide} has been followed here already.");
        string text = File.ReadAllText(Path.Combine(ContentFolder.Path, "..", "docs", guide));
        var steps = Regex.Matches(text, @"(?:`(content/\S+)`:\n\n)?```(\w+)\n(.*?)```", RegexOptions.Singleline).Select(static block =>
            block.Groups[1] is { Success: true } file ? $"mkdir -p $(dirname {file})\ncat >> {file} << 'END'\n{block.Groups[3]}END\n"
            : block.Groups[2].Value == "sh" ? Regex.Replace(block.Groups[3].Value, @"^(\./|tools/).*\n", "", RegexOptions.Multiline) : "");
        using var shell = Process.Start("bash", ["-ec", "cd \"$0\"\ncp -r \"$1\" .\n" + string.Concat(steps), folder, ContentFolder.Path]);
        shell.WaitForExit();
        Assert.Equal(0, shell.ExitCode);

        string content = Path.Combine(folder, "content");
        run = Headless.Start(content);
        TableContent.Current = new TableContent(content);
    }
}
