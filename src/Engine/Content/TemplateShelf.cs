using System;
using System.Linq;
using System.Xml.Linq;

namespace Engine.Content;

/// <summary>
/// A file with several templates that belong together, in place of a folder. The template "Shot" in "Effects/Ranger.xml" is
/// loaded as "Effects/Ranger/Shot".
/// <code>&lt;Templates&gt;&lt;object name="Shot"&gt;…&lt;/object&gt;&lt;object name="Hit"&gt;…&lt;/object&gt;&lt;/Templates&gt;</code>
/// </summary>
internal sealed class TemplateShelf
{
    const string Root = "Templates";

    readonly ContentFile file;
    readonly XElement top;

    public TemplateShelf(ContentFile file)
    {
        this.file = file;
        top = TreeReader.Parse(file);
    }

    /// <summary>Returns a template out of a file that holds several; null if there is no such file or template.</summary>
    public static object? Find(ContentFiles files, AssetCache cache, string path)
    {
        int cut = path.LastIndexOf('/');
        if (cut < 0 || files.Find(path[..cut]) is not { } file) return null;
        if (cache.Read(file, kind) is not TemplateShelf shelf) return null;
        string name = ContentFiles.WithoutExtension(path[(cut + 1)..]);
        return shelf.Element(name) is { } element ? cache.Make($"{file.Path}/{name}", () => new TreeReader(shelf.file, element).MakeTemplate()) : null;
    }

    static readonly AssetKind kind = new(typeof(TemplateShelf), static file => new TemplateShelf(file), []);

    XElement? Element(string name) => top.Name == Root
        ? top.Elements().FirstOrDefault(element => string.Equals((string?)element.Attribute("name"), name, StringComparison.OrdinalIgnoreCase)) : null;
}
