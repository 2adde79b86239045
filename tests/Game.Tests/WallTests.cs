using System.Collections.Generic;
using System.IO;
using System.Linq;
using System.Text.RegularExpressions;
using Game.Tests.Content;
using Xunit;

namespace Game.Tests;

/// <summary>
/// Checks the source text of the simulation: it may use no visible types, clocks or threads, since every client must compute the same, with or
/// without a window.
/// </summary>
public sealed class WallTests
{
    /// <summary>
    /// Visible types that the tick may name: the receivers of its calls, and the records that it hands to them. Other code that shows
    /// a battle class belongs on the visible side, in a partial class of its own.
    /// </summary>
    static readonly HashSet<string> receivers =
    [
        "CharacterActor", "AnimationComponent", "EffectComponent", "FacadeComponent", "HudComponent", "MapDataPresentation",
        "SkillEffect", "BuffEffect", "CmtMgr", "CinematicInfo", "NoticeManager", "NoticeType", "ItemActor", "GameLogicAudio",
        "GameLogicDynamicSetting", "GameLogicChangeIoBgm",
        "UIEventBuffEnergy", "UIEventBuffHUD", "UIEventModSkill",
        "Sprite", // maps name the pictures of their marks
        "Corner", "HandOver", // names that the match also uses for something else
    ];

    static readonly Regex asides = new(@"//[^\n]*|""(\\.|[^""\\\n])*""");

    /// <summary>Matches names in the source, except members behind a dot and names that are being declared.</summary>
    static readonly Regex words = new(@"(?<![.\w])[A-Za-z_]\w*\b(?! ?[=,{])");

    static readonly Regex types = new(@"^[a-z][a-z ]*\b(?:class|struct|interface|enum|record|delegate \w+) (\w+)", RegexOptions.Multiline);

    static readonly Regex unsteady = new(
        @"\b(Clock|Stopwatch|DateTime(?:Offset)?|TimeUtils|Environment|Chance|Guid|Preferences|Thread(?:Pool)?|Parallel|Task|SoundPlayer)\.\w+|\basync\b");

    static readonly Regex halves = new(@"\bpartial class (\w+)"), steps = new(@"^    [a-z ]*\bvoid (\w+)\(", RegexOptions.Multiline);

    static readonly Regex calls = new(@"\b(Actor|AnimComp|EffectComp|FacadeComp|HudComp|Fx|Effect|NoticeManager\.Instance)(\.Live\(\))?\??\.(?!CallSafely\(|Live\(\))\w+\(");

    [Fact]
    public void TheTickNamesNothingThatIsSeen()
    {
        var seen = TypesOf("Presentation", "Ui", "Input").Except(TypesOf("Battle", "Core", "Tables")).Except(receivers).ToHashSet();
        Assert.Contains("MainUI", seen);
        AssertFree(words, seen.Contains, "Battle", "Core", "Tables");
        var drawn = TypesOf("../Engine/Visuals").Except(receivers).ToHashSet();
        Assert.Contains("Drawable", drawn);
        AssertFree(words, drawn.Contains, "Battle", "Tables");
    }

    /// <summary>A call that fails would take this client out of step with the others; one that goes through CallSafely cannot.</summary>
    [Fact]
    public void TheTickCallsTheVisibleSideOnlySafely()
    {
        AssertFree(calls, static _ => true, "Battle");
        var shown = from source in Sources("Presentation", "Ui")
                    from half in halves.Matches(source.Text)
                    from step in steps.Matches(source.Text)
                    select (Class: half.Groups[1].Value, Step: step.Groups[1].Value);
        var stepsOf = shown.ToLookup(static entry => entry.Class, static entry => entry.Step);
        var called = from source in Sources("Battle")
                     from half in halves.Matches(source.Text)
                     from step in stepsOf[half.Groups[1].Value].Distinct()
                     where Regex.IsMatch(source.Text, $@"(?<![.\w]|void ){step}\(")
                     select $"{source.File}: {step}";
        Assert.Empty(called);
    }

    [Fact]
    public void TheTickAsksNoClockNoThreadAndNoGeneralChance() =>
        AssertFree(unsteady, static _ => true, "Battle", "Core/FixedMath", "Tables");

    static void AssertFree(Regex pattern, System.Predicate<string> isForbidden, params string[] folders)
    {
        var found = from source in Sources(folders)
                    from word in pattern.Matches(source.Text).Select(match => match.Value).Distinct()
                    where isForbidden(word)
                    select $"{source.File}: {word}";
        Assert.True(!found.Any(), string.Join('\n', found));
    }

    static IEnumerable<string> TypesOf(params string[] folders) =>
        Sources(folders).SelectMany(source => types.Matches(source.Text)).Select(match => match.Groups[1].Value);

    static IEnumerable<(string File, string Text)> Sources(params string[] folders) =>
        from folder in folders
        from file in Directory.EnumerateFiles(Path.Combine(ContentFolder.Path, "../src/Game", folder), "*.cs", SearchOption.AllDirectories)
        select (Path.GetFileName(file), asides.Replace(File.ReadAllText(file), ""));
}
