using System.Linq;
using DravGame;
using Engine.Basics;
using Engine.Platform;
using Xunit;

namespace Game.Tests.Ui.Widgets;

public sealed class LinkTests : WidgetRun
{
    [Theory]
    [InlineData("Hi <a href=item42>Go</a>!", "Hi <color='#9ed7ff'>Go</color>!", "item42 80 87")]
    [InlineData("<a href=two words>Go</a> [smile]", "<a href=two words>Go</a> [smile]", "")]
    public void LinksAreFoundInATextWithMarkup(string text, string shown, string links)
    {
        var label = canvas.Object.Add<EmojiText>();
        Assert.Equal(shown, label.GetOutputText(text));
        Assert.Equal(links, string.Join(", ", label.Links.Select(static link => $"{link.name} {link.startIndex} {link.endIndex}")));
    }

    [Theory]
    [InlineData("http://drav.example", 1)]
    [InlineData("/bin/sh", 0)]
    [InlineData("file:///bin/sh", 0)]
    public void ATapTellsOfALinkAndOpensOnlyPages(string address, int opened)
    {
        var label = Box(canvas, "Text", 0, 0, 300, 100).Object.Add<EmojiText>();
        string? tapped = null;
        label.onHrefClick = name => tapped = name;
        label.Align = new Vec2(0.5f, 0.5f);
        label.Content = $"<a href={address}>press here</a>";
        run.Frames();
        run.Tap("Canvas/Text");
        Assert.Equal(address, tapped);
        Assert.Equal(opened, run.Requests.Count(static request => request.Wish == HostWish.WebPage));
    }
}
