/*
 * Checks line breaking, markup, preferred sizes and shrinking of text by comparing measured
 * widths, so that no expected value depends on the font's exact metrics. Make builds a text of
 * size 20 in a box of a given width, and WidthOf uses it to measure a string. Both need a headless
 * run that has been started.
 */
using Engine.Running;
using Engine.Ui;
using Xunit;

namespace Engine.Tests.Ui;

public class TextTests
{
    static Text Make(string content, float width)
    {
        var rect = new RectPlacement();
        var text = new SceneObject("Text", rect).Add<Text>();
        rect.SizeDelta = new Vec2(width, 100);
        text.FontSize = 20;
        text.Content = content;
        return text;
    }

    static float WidthOf(string content) => Make(content, 0).PreferredWidth;

    [Fact]
    public void EnglishBreaksBetweenWordsAndChineseAnywhereButBeforeAComma()
    {
        using var run = Headless.Start();
        var english = Make("one two three", WidthOf("one two") + 1);
        Assert.Equal(2, english.LineCount);
        Assert.Equal(english.BoxOf(0).X, english.BoxOf("one two ".Length).X);

        // "heals for 5" would fit, yet the 5 begins the second line, because a number stays with
        // its unit.
        var time = Make("heals for 5 s", WidthOf("heals for 5") + 1);
        Assert.Equal(time.BoxOf(0).X, time.BoxOf("heals for ".Length).X);

        var chinese = Make("团队竞技，训练", WidthOf("团队竞技") + 1);
        // The comma does not fit and must not begin a line, so it takes the character before it to the next line.
        Assert.Equal(chinese.BoxOf(0).X, chinese.BoxOf("团队竞".Length).X);
        Assert.Equal(2, chinese.LineCount);

        // A word too long for a line is broken between letters, here as unbr, eaka, ble.
        Assert.Equal(3, Make("unbreakable", WidthOf("unbr") + 1).LineCount);
    }

    [Fact]
    public void MarkupTakesNoRoomAndKeepsItsPlaceAmongTheCharacters()
    {
        using var run = Headless.Start();
        var text = Make("a<color='#9ed7ff'>b</color> <size=40>c</size> 1<2", 1000);
        // The c at size 40 is twice as wide as at 20, hence the second c. The bracket in "1<2"
        // begins no tag and is counted.
        Assert.Equal(WidthOf("ab c 1<2") + WidthOf("c"), text.PreferredWidth, 3f);
        // Indices count the raw content, so 5 lies inside the colour tag.
        Assert.Equal(0, text.BoxOf(5).Width);
        // The sign that asks for a coloured heart is invisible.
        Assert.Equal(WidthOf("❤"), WidthOf("❤\uFE0F"));
        // So is the one that keeps a player's angle bracket from beginning a tag.
        Assert.Equal(WidthOf("<") + WidthOf("b>"), WidthOf("<\u200Bb>"), 1f);
        Assert.Equal(text.BoxOf(0).MaxX, text.BoxOf("a<color='#9ed7ff'>".Length).X, 0.01f);
        // A box is as high as its line, which the larger c stretches for the small a, too.
        Assert.True(text.BoxOf(0).Height > 1.9f * Make("a", 100).BoxOf(0).Height);
    }

    [Fact]
    public void ThePreferredHeightOfATextIsRightAtOnceAndItsFitterFollows()
    {
        using var run = Headless.Start();
        var text = Make("one", 100);
        float line = text.PreferredHeight;
        text.Object.Add<SizeFitter>().FitsHeight = true;
        text.Content = "one\ntwo\nthree";
        // No frame runs after the change, so measuring has to lay the text out by itself.
        Assert.Equal(3 * line, text.PreferredHeight, 3f);
        Assert.Equal(text.PreferredHeight, text.Rect.Height);
    }

    [Fact]
    public void ALineThatIsTooLongAtHalfSizeIsCut()
    {
        using var run = Headless.Start();
        var text = Make(new string('W', 24), 100);
        (text.Wraps, text.Shrinks) = (false, true);
        // Shrinking alone does not make the 24 letters fit. The lower bound makes sure that the
        // cut still leaves the line nearly full.
        Assert.InRange(text.Extent.Width, 80, 104);
    }
}
