/*
 * Plays a match in the built program: a held key must move the hero, and a held mouse button must
 * produce a shot and then take a health bar away. PlayedWindow supplies the input and the text
 * that is polled.
 */
using System.Linq;
using Xunit;

namespace Desktop.Tests;

public class MatchTests
{
    const string Ranger = "Root-Actor/Ranger/Model", Target = "Root-Actor/Target";

    [Fact]
    public void AHeroWalksByRealKeysAndShootsATargetDownByARealMouse()
    {
        using var game = new PlayedWindow("--map", "15");
        int Bars() => game.Shown.Split('\n').Count(line => line.Contains("Bar/Health at"));
        game.Until(() => game.Shown.Contains(Ranger) && Bars() > 1 && !game.Shown.Contains("LoadingPanel"));
        Vec3 start = game.Position(Ranger);

        game.Hands("keydown w");
        game.Until(() => Vec3.Distance(game.Position(Ranger), start) > 1);
        game.Hands("keyup w");

        // The hero fires at what lies under the pointer.
        int before = Bars();
        // Press leaves the button down, so firing can go on through both waits until Release.
        game.Press(Target);
        game.Until(() => game.Shown.Contains("/Shot/"));
        game.Until(() => Bars() < before);
        game.Release();
    }
}
