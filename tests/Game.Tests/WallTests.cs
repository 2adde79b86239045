using System.Collections.Generic;
using System.IO;
using System.Linq;
using System.Text.RegularExpressions;
using Game.Tests.Content;
using Xunit;

namespace Game.Tests;

/// <summary>Reads the sources of what runs in the tick: every client must compute the same, with or without a window.</summary>
public sealed class WallTests
{
    /// <summary>
    /// What the tick may call of the visible side, and the records that it hands over there. Whatever else shows something of
    /// a battle class stands on the other side, in a file with that part of the class.
    /// </summary>
    static readonly HashSet<string> receivers =
    [
        "CharacterActor", "AnimationComponent", "EffectComponent", "FacadeComponent", "HudComponent", "MapDataPresentation",
        "SkillEffect", "BuffEffect", "CmtMgr", "CinematicInfo", "NoticeManager", "NoticeType", "ItemActor", "GameLogicAudio", "GameLogicDynamicSetting", "GameLogicChangeIoBgm",
        "UIEventBuffEnergy", "UIEventBuffHUD", "UIEventModSkill",
    ];

    static readonly Regex asides = new(@"//[^\n]*|""(\\.|[^""\\\n])*""");

    /// <summary>Neither members behind a point nor those that are being declared.</summary>
    static readonly Regex words = new(@"(?<![.\w])[A-Za-z_]\w*\b(?! ?[=,{])");

    static readonly Regex types = new(@"^[a-z][a-z ]*\b(?:class|struct|interface|enum|record|delegate \w+) (\w+)", RegexOptions.Multiline);

    static readonly Regex unsteady = new(
        @"\b(Clock|Stopwatch|DateTime|DateTimeOffset|TimeUtils|Environment|Chance|Guid|Preferences|Thread|ThreadPool|Parallel|Task|SoundPlayer)\.\w+|\basync\b");

    [Fact]
    public void TheTickNamesNothingThatIsSeen()
    {
        var seen = TypesOf("Presentation", "Ui", "Input").Except(TypesOf("Battle", "Core", "Tables")).Except(receivers).ToHashSet();
        Assert.Contains("MainUI", seen);
        AssertFree(words, seen.Contains, "Battle", "Core", "Tables");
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

    static IEnumerable<(string File, string Text)> Sources(string[] folders) =>
        from folder in folders
        from file in Directory.EnumerateFiles(Path.Combine(ContentFolder.Path, "../src/Game", folder), "*.cs", SearchOption.AllDirectories)
        select (Path.GetFileName(file), asides.Replace(File.ReadAllText(file), ""));
}
