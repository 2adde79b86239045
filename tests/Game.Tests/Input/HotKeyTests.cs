using DravGame;
using Engine.Basics;
using Engine.Content;
using Engine.Input;
using Engine.Running;
using Engine.Scenes;
using Engine.Ui;
using Game.Tests.Content;
using Xunit;

namespace Game.Tests.Input;

public class HotKeyTests
{
    /// <summary>A key that was already held when the button appeared does not press the button.</summary>
    [Fact]
    public void AButtonIsPressedByAPressOfItsOwnAndShowsItsLetter()
    {
        using var run = Headless.Start();
        var key = new SceneObject("Key", new RectPlacement()) { Active = false };
        Text cap = Part(Part(key, "Cap").Object, "Text");
        int presses = 0;
        key.Add<Button>().OnClick.Add(() => presses++);
        key.Add<HotKey>().Letter = Key.D4;
        run.Keep(Key.D4);
        run.Frames();
        key.Active = true;
        run.Frames(2);
        Assert.Equal((0, "4"), (presses, cap.Content));
        run.Keep();
        run.Frames();
        run.Hold(3, Key.D4);
        Assert.Equal(1, presses);

        static Text Part(SceneObject parent, string name)
        {
            var part = new SceneObject(name, new RectPlacement());
            part.Placement.SetParent(parent.Placement);
            return part.Add<Text>();
        }
    }

    /// <summary>The number of news and the letter of the keyboard stick out of their button.</summary>
    [Theory]
    [InlineData("Badge", 75, 0), InlineData("Cap", 0, -10)]
    public void APartThatSticksOutOfAButtonBelongsToIt(string name, float right, float up)
    {
        using var run = Headless.Start(ContentFolder.Path);
        var canvas = new SceneObject("Canvas", new RectPlacement());
        canvas.Add<Canvas>();
        var button = new SceneObject("Button", new RectPlacement { Size = new Vec2(140, 10) });
        button.Placement.SetParent(canvas.Placement, false);
        SceneObject.Copy(Store.Load<SceneObject>("Ui/" + name)!, button.Placement).Name = name;
        int presses = 0;
        button.Add<Image>();
        button.Add<Button>().OnClick.Add(() => presses++);
        button.Add<HotKey>().Letter = Key.Z;
        run.Frames(2);
        Vec2 at = Canvas.PixelsOf(button) + new Vec2(right, up);
        run.Press(at.X, at.Y);
        run.Release();
        Assert.Equal(1, presses);
    }

    /// <summary>In a lesson, Enter closes one line after the other. The menus, which ignore it in a match, must not hold up whoever is a fast reader.</summary>
    [Fact]
    public void FastPressesOfEnterAllCountInAMatch()
    {
        using var run = Headless.Start();
        GameStateRoot.Instance.GotoState(GameStateRoot.BattleState);
        new SceneObject("Menus").Add<MenuKeys>();
        var line = new SceneObject("Line", new RectPlacement());
        int presses = 0;
        line.Add<Button>().OnClick.Add(() => presses++);
        line.Add<HotKey>().Letter = Key.Enter;
        run.Frames();
        for (int i = 0; i < 3; i++) run.Hold(2, Key.Enter);
        Assert.Equal(3, presses);
    }
}
