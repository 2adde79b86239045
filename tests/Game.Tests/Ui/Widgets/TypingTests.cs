using DravGame;
using Engine.Input;
using Engine.Ui;
using Xunit;

namespace Game.Tests.Ui.Widgets;

public sealed class TypingTests : WidgetRun
{
    readonly InputField field;

    public TypingTests() => field = Box(canvas, "Field", 0, 0, 300, 50).Object.Add<InputField>();

    [Theory]
    [InlineData("abcdefghijklm", "abcdefghijklm")]
    [InlineData("abcdefghijklmn", "abcdefghijklmn")]
    [InlineData("abcdefghijklmno", "abcdefghijklmo")]
    [InlineData("一二三四五六七", "一二三四五六七")]
    [InlineData("一二三四五六七八", "一二三四五六八")]
    public void ALongTextIsCutWhenTheNextCharacterComes(string typed, string kept)
    {
        field.Object.Add<UGUIInputFieldLimit>();
        run.Tap("Canvas/Field");
        run.Type(typed);
        Assert.Equal(kept, field.Content);
        Assert.Equal(5, UGUIInputFieldLimit.GetStringByteLength("a😀"));
    }

    [Fact]
    public void PastedTextComesInWithoutEmoji()
    {
        field.Object.Add<InputFilterChecker>();
        run.Tap("Canvas/Field");
        AccountStandIn.Register();
        Clipboard.CopyToClipboard("a😀b");
        Assert.Equal("a😀b", AndroidClipboardUtil.Paste());
        run.Hold(1, Key.Control, Key.V);
        Assert.Equal("ab", field.Content);
    }

    [Fact]
    public void PastingWithoutAPlugInGivesEmptyText()
    {
        run.Expect("Failed to initialize android clipboard plugin.");
        Clipboard.CopyToClipboard("a");
        Assert.Equal("", AndroidClipboardUtil.Paste());
    }
}
