/*
 * Plays a person at the widgets: taps, drags and keys go through the headless run, and the tests
 * then read the state of the widgets or what their listeners were told. Start loads the scene from
 * the content folder, and Get finds a component in it by its path, so Start has to come first. The
 * text field tests share the field "Buttons/Name", which takes keys only after a tap.
 */
using System;
using System.IO;
using Engine.Content;
using Engine.Input;
using Engine.Platform;
using Engine.Running;
using Engine.Ui;
using Xunit;

namespace Engine.Tests.Ui;

/// <summary>Operates the widgets of the scene "Widgets", in which a person can look at them, too.</summary>
public class WidgetTests
{
    static Headless Start()
    {
        // Climbs from the folder of the test binaries to the first one that holds content/scenes.
        // Without such a folder the climb ends in a null reference.
        var at = new DirectoryInfo(AppContext.BaseDirectory);
        while (!Directory.Exists(Path.Combine(at!.FullName, "content", "scenes"))) at = at.Parent;
        var run = Headless.Start(Path.Combine(at.FullName, "content"));
        SceneChange.Request("Widgets");
        // The request is only carried out by running frames. Before them, Get would find nothing.
        run.Frames(2);
        return run;
    }

    /// <summary>
    /// The path is relative to the root "Widgets". A missing object throws here, while a missing
    /// component comes back as null and fails at its first use.
    /// </summary>
    static T Get<T>(string path) where T : class => World.Find("Widgets/" + path)!.Get<T>()!;

    [Fact]
    public void ButtonsClickUnlessTheyAreLocked()
    {
        using var run = Start();
        int clicks = 0;
        Get<Button>("Buttons/Play").OnClick.Add(() => clicks++);
        // The 100 tells the buttons apart in one sum: a click that got through the lock would give
        // 101.
        Get<Button>("Buttons/Locked").OnClick.Add(() => clicks += 100);
        run.Tap("Widgets/Buttons/Play");
        run.Tap("Widgets/Buttons/Locked");
        Assert.Equal(1, clicks);
    }

    [Fact]
    public void ADoubleClickThatLocksAButtonIsNotRefused()
    {
        using var run = Start();
        int refused = 0;
        var play = Get<Button>("Buttons/Play");
        play.OnClick.Add(() => play.IsLocked = true);
        play.OnRefused.Add(() => refused++);
        run.Tap("Widgets/Buttons/Play");
        // The second tap follows at once and meets the lock that the first one set. It counts as
        // part of a double click, not as a refusal.
        run.Tap("Widgets/Buttons/Play");
        Assert.Equal(0, refused);
        // Half a second later, a tap on the locked button is a new attempt and is refused.
        run.Frames(5, 0.1f);
        run.Tap("Widgets/Buttons/Play");
        Assert.Equal(1, refused);
    }

    [Fact]
    public void TogglesAndSlidersReportChangesButNotQuietOnes()
    {
        using var run = Start();
        string told = "";
        var toggle = Get<Toggle>("Buttons/Tick");
        toggle.OnChanged.Add(on => told += on ? "on " : "off ");
        run.Tap("Widgets/Buttons/Tick");
        // The toggle starts on, so the tap told "off ". Setting it quietly tells nothing, and
        // neither does setting the value it already has. Only the last change adds the second "off
        // ".
        toggle.SetQuietly(true);
        toggle.Value = true;
        toggle.Value = false;
        Assert.Equal("off off ", told);
        Assert.False(toggle.Mark!.Draws);

        var slider = Get<Slider>("Buttons/Volume");
        var at = run.PlaceOf("Widgets/Buttons/Volume");
        run.Press(at.X, at.Y);
        Assert.Equal(0.5f, slider.Value, 0.01f);
        // A press in the middle gives 0.5. The drag goes far beyond the end, where the value stops
        // at 1.
        run.Drag(at.X + 2000, at.Y);
        Assert.Equal(1, slider.Value);
    }

    [Fact]
    public void AToggleGroupHasOneToggleOn()
    {
        using var run = Start();
        var group = new SceneObject("Group").Add<ToggleGroup>();
        var one = new SceneObject("One").Add<Toggle>();
        var two = new SceneObject("Two").Add<Toggle>();
        one.Group = two.Group = group;
        one.Value = true;
        two.Value = true;
        Assert.Equal((false, two), (one.Value, group.Active));
        // A click would turn a lone toggle off, but the active one of a group stays on, so the
        // group is not left without a choice.
        two.OnPointerClick(new PointerEvent());
        Assert.True(two.Value);
    }

    [Fact]
    public void AListUnfoldsOverEverythingAndFoldsAgain()
    {
        using var run = Start();
        var choice = Get<DropDown>("Buttons/Choice");
        run.Tap("Widgets/Buttons/Choice");
        // The options can be found below the widget while the list is open. Foundry is the third,
        // hence the value 2.
        run.Tap("Widgets/Buttons/Choice/List/View/Options/Foundry");
        Assert.Equal((2, false), (choice.Value, choice.IsOpen));
        Assert.Equal("Foundry", Get<Text>("Buttons/Choice/Text").Content);

        run.Tap("Widgets/Buttons/Choice");
        // A press outside the open list folds it and leaves the value alone.
        run.Press(5, 5);
        run.Release();
        Assert.Equal((2, false), (choice.Value, choice.IsOpen));
    }

    [Fact]
    public void AFieldTakesWhatItsValidatorsLetThrough()
    {
        using var run = Start();
        var field = Get<InputField>("Buttons/Name");
        string ended = "";
        field.OnEnded.Add(text => ended = text);
        field.Validate += (text, at, typed) => typed;
        // A validator returns the character to insert, and '\0' refuses it.
        field.Validate += (text, at, typed) => char.IsDigit(typed) ? '\0' : char.ToUpperInvariant(typed);
        run.Type("lost");
        run.Tap("Widgets/Buttons/Name");
        // The 1 is refused and the x erased by the backspace, which leaves AB😀C. Left then steps
        // before the C, and one Erase removes both halves of the emoji. What is typed before the
        // tap or after Enter is lost.
        run.Type("a1bx\b😀c");
        run.Hit(Key.Left);
        run.Hit(Key.Erase);
        run.Hit(Key.Enter);
        run.Type("lost");
        Assert.Equal(("ABC", "ABC"), (field.Content, ended));
    }

    [Fact]
    public void ChosenTextIsCopiedCutAndTypedOver()
    {
        using var run = Start();
        var field = Get<InputField>("Buttons/Name");
        run.Tap("Widgets/Buttons/Name");
        run.Type("one two");
        run.Hold(1, Key.Shift, Key.Home);
        Assert.Equal("one two", field.Chosen);
        // End drops the choice and puts the caret last, so that three steps to the left choose
        // "two".
        run.Hit(Key.End);
        for (int i = 0; i < 3; i++) run.Hold(1, Key.Shift, Key.Left);
        Assert.Equal("two", field.Chosen);
        run.Hold(1, Key.Control, Key.X);
        Assert.Equal("one ", field.Content);
        run.Hit(Key.Home);
        run.Hold(1, Key.Control, Key.V);
        Assert.Equal("twoone ", field.Content);
        run.Hold(1, Key.Control, Key.A);
        run.Type("x");
        Assert.Equal("x", field.Content);
    }

    /// <summary>Each case presses keys, then types a bar where the caret is.</summary>
    [Theory]
    [InlineData("abcd", "ab|cd", Key.Left, Key.Left)]
    [InlineData("abcd", "|abcd", Key.Control, Key.A, Key.Left)]
    [InlineData("abcd", "abcd|", Key.Shift, Key.Home, Key.Right)]
    [InlineData("abe\u0301d", "ab|e\u0301d", Key.Left, Key.Left)]
    [InlineData("abe\u0301", "ab|", Key.Erase)]
    [InlineData("abcd", "abcd|", Key.Left, Key.Erase, Key.Control, Key.Z, Key.Right)]
    public void TheCaretIsWhereOneExpectsIt(string text, string expected, params Key[] keys)
    {
        using var run = Start();
        var field = Get<InputField>("Buttons/Name");
        field.Content = text;
        run.Tap("Widgets/Buttons/Name");
        // The tap puts the caret wherever it hits, so each case is brought to the end of the text
        // first.
        run.Hit(Key.End);
        for (int i = 0; i < keys.Length; i++)
        {
            // A modifier is held together with the key after it, which the inner increment
            // consumes. Control, A, Left is therefore two steps: choose everything, then move to
            // the front of the choice. A modifier must not come last.
            if (keys[i] is Key.Shift or Key.Control) run.Hold(1, keys[i], keys[++i]);
            else run.Hit(keys[i]);
        }
        // The bar shows the caret in the content itself. In the accent cases, e and U+0301 are two
        // characters but one step for the caret and for Erase.
        run.Type("|");
        Assert.Equal(expected, field.Content);
    }

    [Fact]
    public void PastedLinesBecomeOneAndAListenerMayTakeLettersOut()
    {
        using var run = Start();
        var field = Get<InputField>("Buttons/Name");
        field.OnChanged.Add(text => field.Content = text.Replace("x", ""));
        run.Tap("Widgets/Buttons/Name");
        run.Type("ad");
        run.Hit(Key.Left);
        Loop.BackEnd.Ask(new HostRequest(HostWish.Clipboard, "\txb\r\nxc\n"));
        // Pasted between a and d, the text loses its tab and its last line break, and the break in
        // the middle becomes a blank. The listener removes each x, and the caret must still end up
        // behind the c.
        run.Hold(1, Key.Control, Key.V);
        run.Type("|");
        Assert.Equal("ab c|d", field.Content);
        field.HasLines = true;
        // With lines allowed, both breaks stay, each as a single \n, but the tab is dropped here
        // as well.
        run.Hold(1, Key.Control, Key.V);
        Assert.Equal("ab c|b\nc\nd", field.Content);
    }

    [Fact]
    public void ABlankPastedBeforeACodeTakesNoRoom()
    {
        using var run = Start();
        var field = Get<InputField>("Buttons/Name");
        field.Limit = 6;
        run.Tap("Widgets/Buttons/Name");
        Loop.BackEnd.Ask(new HostRequest(HostWish.Clipboard, " ABC"));
        run.Hold(1, Key.Control, Key.V);
        // The first paste drops the leading blank and gives ABC. The second keeps it, as it now
        // separates two codes, and " ABC" is cut after " AB" by the limit of 6.
        run.Hold(1, Key.Control, Key.V);
        Assert.Equal("ABC AB", field.Content);
    }

    [Fact]
    public void WordsAreTakenWithControlAndByADoubleClick()
    {
        using var run = Start();
        var field = Get<InputField>("Buttons/Name");
        run.Tap("Widgets/Buttons/Name");
        run.Type("one two  three");
        // Control and Erase take "three" but leave the two blanks. Control and Left then skip
        // those blanks and stop before "two".
        run.Hold(1, Key.Control, Key.Erase);
        run.Hold(1, Key.Control, Key.Left);
        run.Type("x");
        Assert.Equal("one xtwo  ", field.Content);
        run.Hit(Key.Home);
        run.Hold(1, Key.Control, Key.Delete);
        Assert.Equal("xtwo  ", field.Content);

        // Turns the right edge of the second letter into pixels: its distance from the centre of
        // the rectangle, times the scale, added to the centre on the screen. The double click
        // there takes the word without the blanks behind it.
        Vec2 at = Canvas.PixelsOf(field.Display!.Object) + new Vec2((field.Display.BoxOf(1).MaxX - field.Display.Rect.Centre.X) * field.Display.Placement.WorldScale.X, 0);
        run.Point(at.X, at.Y);
        for (int i = 0; i < 2; i++)
        {
            run.Press(MouseButton.Left);
            run.Release(MouseButton.Left);
        }
        Assert.Equal("xtwo", field.Chosen);
    }

    [Fact]
    public void AMouseChoosesLettersAndALongLineMovesAlong()
    {
        using var run = Start();
        var field = Get<InputField>("Buttons/Name");
        run.Tap("Widgets/Buttons/Name");
        run.Type("abc def");
        var letters = field.Display!;
        // Gives the pixel at the right edge of a letter, halfway up its box. It leaves Shift out,
        // so it holds only while the line has not moved along.
        Vec2 Right(int letter) => Canvas.PixelsOf(letters.Object) - letters.Rect.Centre * letters.Placement.WorldScale.X
            + new Vec2(letters.BoxOf(letter).MaxX, letters.BoxOf(letter).Centre.Y) * letters.Placement.WorldScale.X;
        // Letter 3 is the blank, so its right edge lies just before the d. The release 30 pixels
        // past the f still chooses up to the end.
        run.Point(Right(3).X, Right(3).Y);
        run.Press(MouseButton.Left);
        run.Point(Right(6).X + 30, Right(6).Y);
        run.Release(MouseButton.Left);
        Assert.Equal("def", field.Chosen);

        field.Content = new string('m', 100);
        run.Hit(Key.End);
        // BoxOf does not include the movement of the line, so Shift is added to find where the
        // letter is seen.
        Assert.True(letters.BoxOf(99).MaxX + letters.Shift.X <= letters.Rect.MaxX);
        run.Hit(Key.Home);
        Assert.Equal(0, letters.Shift.X);

        // One sees what one erases, and the caret behind blanks.
        run.Hit(Key.End);
        // Of 100 letters 80 remain. The last one, 79, has to stand at the right edge again instead
        // of leaving a gap.
        run.Type(new string('\b', 20));
        Assert.Equal(letters.Rect.MaxX, letters.BoxOf(79).MaxX + letters.Shift.X, 3f);
        field.Content = "ab" + new string(' ', 100);
        run.Hit(Key.End);
        Assert.Equal(letters.Rect.MaxX, letters.BoxOf(101).MaxX + letters.Shift.X, 3f);
    }

    [Fact]
    public void AListScrollsGivesWayAtItsEndAndSpringsBack()
    {
        using var run = Start();
        var list = Get<ScrollView>("List");
        var at = run.PlaceOf("Widgets/List");
        Assert.Equal(1, list.VerticalPosition, 0.001f);

        run.Press(at.X, at.Y);
        run.Drag(at.X, at.Y + 60, frames: 4);
        // The position is 1 at the top and 0 at the bottom, and dragging upwards lowers it.
        Assert.True(list.VerticalPosition is > 0 and < 1);
        // Both drags belong to one press. Past the end the position falls below 0, and only the
        // release lets it spring back.
        run.Drag(at.X, at.Y + 400, frames: 4);
        Assert.True(list.VerticalPosition < 0);
        run.Release();
        run.Frames(60);
        Assert.Equal(0, list.VerticalPosition, 0.01f);

        list.VerticalPosition = 0.5f;
        Assert.Equal(0.5f, list.VerticalPosition, 0.001f);
    }

    /// <summary>A list takes a press from its buttons only for a movement that it can follow. A short list cannot move at all.</summary>
    [Theory]
    [InlineData(5, 30, 0, 1), InlineData(5, 0, 30, 0), InlineData(2, 0, 15, 1)]
    public void AButtonInAListIsClickedUnlessTheListMoves(int rows, float right, float up, int expected)
    {
        using var run = Start();
        // Rows go from the last one down, so Row1 is kept in each case. The frames below let the
        // list settle to its new length before the press.
        for (int i = 5; i > rows; i--) World.Find($"Widgets/List/Rows/Row{i}")!.Destroy();
        int clicks = 0;
        Get<Button>("List/Rows/Row1").OnClick.Add(() => clicks++);
        run.Frames(2);
        var at = run.PlaceOf("Widgets/List/Rows/Row1");
        run.Press(at.X, at.Y);
        run.Drag(at.X + right, at.Y + up, frames: 3);
        run.Release();
        Assert.Equal(expected, clicks);
    }
}
