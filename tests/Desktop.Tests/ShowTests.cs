/*
 * Both tests go through the same steps on the Show scene: fire, move the slider, scroll the list
 * and choose a coat. The first drives the engine in-process, frame by frame, so it can assert at
 * once. The second drives a separate process and mostly polls with Until, because real input takes
 * time to arrive.
 */
using System.Globalization;
using System.Linq;
using Engine.Content;
using Engine.Running;
using Engine.Ui;
using Xunit;

namespace Desktop.Tests;

/// <summary>Plays the same button, slider and list once with a simulated finger and once with a real mouse.</summary>
public class ShowTests
{
    const string Fire = "Screen/Panel/Fire", Slider = "Screen/Panel/Slider", Coats = "Screen/Panel/Coats";
    const string Shots = Fire + "/Shots", Speed = "Screen/Panel/Speed/Value", Coat = "Screen/Panel/Coat/Value";

    [Fact]
    public void AScriptedFingerPressesSlidesAndScrolls()
    {
        using var run = Headless.Start(Program.ContentFolder, 1280, 720);
        SceneChange.Request("Show");
        run.Frames(2);
        string Text(string path) => World.Find(path)!.Get<Text>()!.Content;

        run.Tap(Fire);
        run.Tap(Fire);
        Assert.Equal("2", Text(Shots));
        Assert.Equal(2, run.Sounds.Count(s => s is { Path: "event:/Skill/Shot", Action: "start" }));

        Vec2 at = run.PlaceOf(Slider);
        run.Press(at.X, at.Y);
        // Pressing the middle already sets 3.0; 300 pixels to the right make it 6.0.
        Assert.Equal("3.0", Text(Speed));
        run.Drag(at.X + 300, at.Y, frames: 5);
        run.Release();
        Assert.Equal("6.0", Text(Speed));

        at = run.PlaceOf(Coats);
        run.Press(at.X, at.Y);
        run.Drag(at.X, at.Y + 260, frames: 10);
        run.Release();
        run.Frames(20);
        run.Tap(Coats + "/Rows/Snow");
        Assert.Equal("Snow 雪", Text(Coat));
    }

    [Fact]
    public void ARealMousePressesSlidesAndScrolls()
    {
        using var game = new PlayedWindow("--scene", "Show");

        game.Click(Fire);
        // Press and release both fall within one slow frame, and the shot must still count.
        game.UseInSlowFrame(Fire, "mousedown 1 sleep 0.06 mouseup 1");
        game.Until(() => game.Text(Shots) == "2");
        // Taps on some touchpads have no duration.
        for (int taps = 1; taps <= 3; taps++)
        {
            // The pointer still rests on the button. Waiting for each count, 3 to 5, keeps the
            // taps apart.
            game.Hands("sleep 0.2 click 1");
            game.Until(() => game.Text(Shots) == (2 + taps).ToString(CultureInfo.InvariantCulture));
        }
        // A drag that begins beside the window is not for the game, even if it ends on a button.
        var (x, y) = game.Place(Fire);
        // Moving the window up by 100 pixels bares the bottom of the 720 pixel screen, so y 700
        // lies beside it and the button is now at y - 100.
        game.Hands($"search --name Drav windowmove 0 -100 mousemove {x} 700 sleep 0.1 mousedown 1 sleep 0.2 mousemove {x} {y - 100} sleep 0.2 mouseup 1 sleep 0.2 windowmove 0 0");
        Assert.Equal("5", game.Text(Shots));

        game.Drag(Slider, 300, 0);
        game.Until(() => game.Text(Speed) == "6.0");
        // A drag may end beside the window.
        var (middle, height) = game.Place(Slider);
        // The press on the middle takes the value away from 6.0, so ending at 6.0 needs the
        // movement beside the window to count.
        game.Hands($"search --name Drav windowmove 0 -100 mousemove {middle} {height - 100} sleep 0.1 mousedown 1 sleep 0.2 mousemove {middle + 300} 700 sleep 0.2 mouseup 1 sleep 0.2 windowmove 0 0");
        Assert.Equal("6.0", game.Text(Speed));

        game.Drag(Coats, 0, -260);
        // The row must have come near the middle of the list before a click can hit it.
        game.Until(() => game.Place(Coats + "/Rows/Snow").Y < game.Place(Coats).Y + 120);
        game.Click(Coats + "/Rows/Snow");
        game.Until(() => game.Text(Coat) == "Snow 雪");
        int scrolled = game.Place(Coats + "/Rows/Snow").Y;
        // Button 4 is the wheel turned up. Its three clicks come during a slow frame and must
        // together move the row down by over 120 pixels.
        game.UseInSlowFrame(Coats, "click --repeat 3 --delay 30 4");
        game.Until(() => game.Place(Coats + "/Rows/Snow").Y > scrolled + 120);

        Assert.Equal(Colour.Hex("#3E8BFF"), game.ColourAt(x - 100, y));
        Assert.True(game.Picture().Distinct().Count() > 1000);
    }
}
