using System;
using System.Collections.Generic;
using System.Text;
using System.Text.RegularExpressions;
using Engine.Platform;
using Engine.Running;
using Engine.Ui;

namespace DravGame;

/// <summary>A text with links, written as &lt;a href=address&gt;label&lt;/a&gt;. Links are coloured, and a tap opens them.</summary>
public partial class EmojiText : Text, IPointerClick
{
    public delegate void VoidOnHrefClick(string name);

    const string LinkStart = "<color='#9ed7ff'>", LinkEnd = "</color>";
    const int PointsPerLetter = 4;

    static readonly StringBuilder textBuilder = new();

    /// <summary>Callback for a tap on a link, with the address of the link.</summary>
    [NotSaved] public VoidOnHrefClick? onHrefClick;

    protected readonly List<HrefInfo> hrefs = [];

    public IReadOnlyList<HrefInfo> Links => hrefs;

    /// <summary>Returns the text to lay out, with coloured labels in place of links, and replaces the list of links.</summary>
    public virtual string GetOutputText(string outputText)
    {
        textBuilder.Clear();
        hrefs.Clear();
        int copied = 0;
        foreach (Match link in s_HrefRegex().Matches(outputText))
        {
            textBuilder.Append(outputText, copied, link.Index - copied).Append(LinkStart);
            int first = textBuilder.Length * PointsPerLetter, length = link.Groups[2].Length * PointsPerLetter;
            hrefs.Add(new HrefInfo { startIndex = first, endIndex = first + length - 1, name = link.Groups[1].Value });
            textBuilder.Append(link.Groups[2].ValueSpan).Append(LinkEnd);
            copied = link.Index + link.Length;
        }
        return textBuilder.Append(outputText, copied, outputText.Length - copied).ToString();
    }

    public void OnPointerClick(PointerEvent e)
    {
        if (Canvas.ToLocal((RectPlacement)Placement, e.Position, e.Camera) is not { } point) return;
        foreach (HrefInfo link in hrefs)
        {
            if (!FindBoxes(link).Exists(box => box.Contains(point))) continue;
            onHrefClick?.Invoke(link.name);
            // Addresses come from servers: only pages are opened, never files or programs.
            if (Uri.TryCreate(link.name, UriKind.Absolute, out Uri? page) && page.Scheme is "http" or "https")
                Loop.BackEnd.Ask(new HostRequest(HostWish.WebPage, link.name));
            return;
        }
    }

    protected override string Shown(string content) => GetOutputText(content);

    /// <summary>Areas that the label of a link covers, one for each line.</summary>
    List<Rect> FindBoxes(HrefInfo link)
    {
        link.boxes.Clear();
        for (int letter = link.startIndex / PointsPerLetter; letter <= link.endIndex / PointsPerLetter; letter++)
        {
            Rect box = BoxOf(letter);
            if (box.Height <= 0) continue;
            if (link.boxes is [.., var line] && box.X >= line.X && box.Y == line.Y) link.boxes[^1] = line with { Width = box.MaxX - line.X };
            else link.boxes.Add(box);
        }
        return link.boxes;
    }

    [GeneratedRegex(@"<a href=([^>\n\s]+)>(.*?)(</a>)", RegexOptions.Singleline)]
    private static partial Regex s_HrefRegex();

    public sealed class HrefInfo
    {
        /// <summary>Index of the first corner of the link's label in the list of all letters' corners, which has four for each letter.</summary>
        public int startIndex;
        /// <summary>Index of the last corner of the link's label in the list of all letters' corners, which has four for each letter.</summary>
        public int endIndex;

        /// <summary>Address to which the link leads.</summary>
        public string name = "";

        /// <summary>Areas of the link's label in the coordinates of the text, as of the last tap.</summary>
        public readonly List<Rect> boxes = [];
    }
}
