using System.Linq;
using Xunit;

namespace Desktop.Tests;

/// <summary>The built game as a player starts it, with real keys and a real mouse.</summary>
public class ArenaTests
{
    const string Weapon = "Root-UI/Canvas-MainUI/Joysticks/Canvas-Joysticks/Weapon/Circle/Knob", Target = "Root-Actor/Target";

    [Fact]
    public void APlayerWalksAimsAndFiresUntilATargetFalls()
    {
        using var game = new PlayedWindow("--hero", "1");
        int Bars() => game.Shown.Split('\n').Count(line => line.Contains("Bar/Health at"));
        game.Until(() => game.Shown.Contains(Weapon) && Bars() == 3);

        int far = game.Place(Target).Y;
        game.Hold("w", 0.4);
        game.Until(() => game.Place(Target).Y > far + 15);

        // The rifle looks for the nearest target by itself.
        var (x, y) = game.Place(Weapon);
        game.Hands($"mousemove {x} {y} sleep 0.1 mousedown 1");
        game.Until(() => Bars() == 2);
        game.Hands("mouseup 1");
    }
}
