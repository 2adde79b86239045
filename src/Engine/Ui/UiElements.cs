using System;
using Engine.Content;

namespace Engine.Ui;

/// <summary>Registers the XML element and the attributes that describe a rectangle in templates.</summary>
internal static class UiElements
{
    public static void Register()
    {
        Elements.Add("rect", () => new RectPlacement());
        Elements.AddAttribute<RectPlacement>("anchors", SetAnchors);
        Elements.AddAttribute<RectPlacement>("pivot", (rect, text) => rect.Pivot = Pair(text));
        Elements.AddAttribute<RectPlacement>("at", (rect, text) => rect.AnchoredPosition = Pair(text));
        Elements.AddAttribute<RectPlacement>("size", (rect, text) => rect.SizeDelta = Pair(text));
        Elements.AddAttribute<RectPlacement>("margins", SetMargins);
    }

    /// <summary>Reads anchors: four numbers, or two where both anchors are one point; "fill" covers the whole parent.</summary>
    static void SetAnchors(RectPlacement rect, string text)
    {
        if (text.Trim() == "fill")
        {
            rect.Fill();
            return;
        }
        bool isPoint = text.Split(' ', StringSplitOptions.RemoveEmptyEntries).Length == 2;
        float[] n = Values.Numbers(text, isPoint ? 2 : 4);
        rect.AnchorMin = new Vec2(n[0], n[1]);
        rect.AnchorMax = isPoint ? rect.AnchorMin : new Vec2(n[2], n[3]);
    }

    /// <summary>Makes a rectangle fill its parent except for these margins: left, lower, right and upper, or one number for all.</summary>
    static void SetMargins(RectPlacement rect, string text)
    {
        bool isOne = !text.Trim().Contains(' ');
        float[] n = Values.Numbers(text, isOne ? 1 : 4);
        rect.Fill(n[0], n[isOne ? 0 : 1], n[isOne ? 0 : 2], n[isOne ? 0 : 3]);
    }

    static Vec2 Pair(string text) => (Vec2)Values.Parse(typeof(Vec2), text)!;
}
