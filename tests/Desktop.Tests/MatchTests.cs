using Xunit;

namespace Desktop.Tests;

public class MatchTests
{
    const string Ranger = "Root-Actor/Ranger/Model", Stick = "Root-UI/Canvas-MainUI/Joysticks/Canvas-Joysticks/Weapon/Circle";

    [Fact]
    public void A_hero_walks_by_real_keys_and_shoots_by_a_real_mouse()
    {
        using var game = new PlayedWindow();
        game.Until(() => game.Shown.Contains(Stick));
        Vec3 start = game.Position(Ranger);

        game.Hold("d", 1);
        game.Until(() => Vec3.Distance(game.Position(Ranger), start) > 2);

        game.Press(Stick);
        game.Move(50, -40);
        game.Until(() => game.Shown.Contains("/Shot/"));
        game.Release();
    }
}
