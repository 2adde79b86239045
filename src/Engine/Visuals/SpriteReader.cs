using System;
using System.Linq;
using System.Xml;
using System.Xml.Linq;
using Engine.Content;

namespace Engine.Visuals;

/// <summary>
/// Reads sprites that are lists of shapes. Points count from the lower left; two fill colours go from top to
/// bottom; a colour may be a name from the palette; a border is what keeps its size when the sprite is stretched.
/// <code>
/// &lt;sprite size="64 64" border="12"&gt;&lt;box at="32 32" size="60 60" round="8" fill="#3E8BFF #2A5FB0" line="#FFF" width="2"/&gt;
///   &lt;circle at="32 32" radius="9"/&gt;&lt;polygon points="8 8, 56 8, 32 50" round="2"/&gt;&lt;stroke points="8 8, 56 56" width="3" line="#000"/&gt;
///   &lt;arc at="32 32" radius="20" width="3" from="0" to="270"/&gt;&lt;text at="32 32" size="24" fill="#FFF"&gt;Ab&lt;/text&gt;&lt;/sprite&gt;
/// </code>
/// </summary>
internal static class SpriteReader
{
    static readonly string[] ofSprite = ["size", "border"];
    static readonly string[] ofShapes = ["at", "size", "radius", "points", "from", "to", "turn", "round", "fill", "line", "width"];

    public static Sprite Read(ContentFile file)
    {
        using var stream = file.Open();
        using var reader = XmlReader.Create(stream, new XmlReaderSettings { DtdProcessing = DtdProcessing.Prohibit });
        var top = XDocument.Load(reader, LoadOptions.SetLineInfo).Root!;
        Check(top, ofSprite);
        var drawing = new Drawing(Vector(top, "size", new Vec2(64, 64)));
        foreach (var element in top.Elements())
        {
            try { Add(drawing, element); }
            catch (FormatException mistake)
            {
                throw new FormatException($"line {((IXmlLineInfo)element).LineNumber}: {mistake.Message}");
            }
        }
        float[] border = Numbers((string?)top.Attribute("border") ?? "0");
        return new Sprite(file.Name, drawing.Size, drawing.Draw, border.Length == 4
            ? new Vec4(border[0], border[1], border[2], border[3]) : new Vec4(border[0], border[0], border[0], border[0]));
    }

    /// <summary>Refuses unknown attributes: a misspelt one would leave its shape white, or in the middle.</summary>
    static void Check(XElement element, string[] known)
    {
        foreach (var attribute in element.Attributes())
            if (!known.Contains(attribute.Name.LocalName))
                throw new FormatException($"<{element.Name}> cannot have \"{attribute.Name}\", only {string.Join(", ", known)}");
    }

    static void Add(Drawing drawing, XElement element)
    {
        Check(element, ofShapes);
        string[] fill = ((string?)element.Attribute("fill") ?? "#FFF").Split(' ');
        drawing.Upper = ReadColour(fill[0]);
        drawing.Lower = ReadColour(fill[^1]);
        drawing.Line = ReadColour((string?)element.Attribute("line") ?? fill[0]);
        float width = Number(element, "width", 0), round = Number(element, "round", 0);
        drawing.Width = width;
        Vec2 at = Vector(element, "at", drawing.Size * 0.5f);
        switch (element.Name.LocalName)
        {
            case "box": drawing.Box(at, Vector(element, "size", drawing.Size), round, Number(element, "turn", 0)); break;
            case "circle": drawing.Circle(at, Number(element, "radius", drawing.Size.X / 2)); break;
            case "polygon": drawing.Polygon(Points(element), round); break;
            case "stroke": drawing.Stroke(Points(element), width); break;
            case "arc": drawing.Arc(at, Number(element, "radius", 10), width, Number(element, "from", 0), Number(element, "to", 360)); break;
            case "text": drawing.Text(element.Value, at, Number(element, "size", 24)); break;
            default: throw new FormatException($"<{element.Name}> is not a shape");
        }
    }

    static Vec2[] Points(XElement element)
    {
        var points = ((string?)element.Attribute("points") ?? "").Split(',', StringSplitOptions.RemoveEmptyEntries).Select(Vector).ToArray();
        return points.Length > 1 ? points : throw new FormatException($"<{element.Name}> needs points");
    }

    static Vec2 Vector(XElement element, string name, Vec2 absent) => (string?)element.Attribute(name) is { } text ? Vector(text) : absent;

    static Vec2 Vector(string text) => Numbers(text) is [var x, var y] ? new Vec2(x, y) : throw new FormatException($"is not a point: {text}");

    static float Number(XElement element, string name, float absent) => (string?)element.Attribute(name) is { } text ? Numbers(text)[0] : absent;

    static float[] Numbers(string text) => Values.Numbers(text) is { Length: > 0 } numbers ? numbers : throw new FormatException("has no number");

    static Colour ReadColour(string text) => Palette.TryParse(text, out var colour) ? colour : throw new FormatException($"is not a colour: {text}");
}
