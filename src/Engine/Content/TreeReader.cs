using System;
using System.Collections;
using System.Collections.Generic;
using System.IO;
using System.Linq;
using System.Reflection;
using System.Xml;
using System.Xml.Linq;

namespace Engine.Content;

/// <summary>
/// Builds the objects of a template or scene file. All objects and components are made before any field is filled, since
/// references may point anywhere in the file. The caller wakes the objects. Each mistake is logged with its file and line, and
/// the rest is read.
/// <code>
/// &lt;object name="Gate" layer="11"&gt;&lt;BoxCollider size="4 3 1"/&gt;&lt;Door opens="./Wing" onOpened="/:Alarm.Ring(2)"/&gt;
///   &lt;object name="Wing" from="Kit/Wing" position="0 1 0"/&gt;&lt;/object&gt;
/// </code>
/// </summary>
internal sealed class TreeReader
{
    readonly string file;
    readonly bool isBundled;

    /// <summary>True for a scene file. Scenes have many roots, so a path from the root begins with the name of a root object.</summary>
    readonly bool isScene;

    readonly List<Placement> roots = new();
    readonly List<(SceneComponent Component, XElement Element)> waiting = new();

    /// <summary>
    /// Objects and components of copied templates that an element of this file already stands for, so that a second element of the same name finds the next
    /// one.
    /// </summary>
    readonly HashSet<object> named = new(ReferenceEqualityComparer.Instance);

    readonly XElement top;

    public TreeReader(ContentFile file, bool isScene) : this(file, Parse(file)) => this.isScene = isScene;

    /// <summary>Makes a reader for a single element of the file.</summary>
    public TreeReader(ContentFile file, XElement top)
    {
        this.file = file.Path;
        isBundled = file.IsBundled;
        this.top = top;
    }

    public static XElement Parse(ContentFile file)
    {
        using var stream = file.Open();
        using var reader = XmlReader.Create(stream, new XmlReaderSettings { DtdProcessing = DtdProcessing.Prohibit });
        return XDocument.Load(reader, LoadOptions.SetLineInfo).Root!;
    }

    public SceneObject MakeTemplate()
    {
        if (!Elements.IsObject(top.Name.LocalName)) throw new FormatException($"<{top.Name}> is not an object");
        // A template without the attribute "name" gets the name of its file.
        if (top.Attribute("name") is null) top.SetAttributeValue("name", Path.GetFileNameWithoutExtension(file));
        var made = MakeObject(top, null, false);
        FillAll();
        return made;
    }

    /// <summary>Creates the objects of the scene and returns the roots. Their components have not been started yet.</summary>
    public List<Placement> MakeScene()
    {
        foreach (var element in top.Elements())
        {
            if (Elements.IsObject(element.Name.LocalName)) MakeObject(element, null, false);
            else Complain(element, $"<{element.Name}> is not an object");
        }
        FillAll();
        return roots;
    }

    /// <summary>Fills a record from a file: the attributes and child elements of the file's root element are the record's fields.</summary>
    public T FillRecord<T>(T record) where T : class
    {
        SavedFields.Of(record.GetType()).FillAbsent(record);
        Fill(record, top, null);
        return record;
    }

    /// <summary>
    /// Returns the object for an element: a copy of the template that its attribute "from" names or, within such a copy, the copy's own object of the element's
    /// name. Otherwise makes a new object.
    /// </summary>
    SceneObject MakeObject(XElement element, Placement? parent, bool isInCopy)
    {
        string name = (string?)element.Attribute("name") ?? element.Name.LocalName;
        var given = (string?)element.Attribute("from") is { } template ? CopyOf(template, element, parent)
            : isInCopy ? Given(parent!.Children, name) : null;
        var made = given ?? new SceneObject(name, Elements.Make(element.Name.LocalName)!, parent);
        if (parent is null) roots.Add(made.Placement);

        foreach (var attribute in element.Attributes()) Guard(attribute, () => SetAttribute(made, attribute));
        foreach (var part in element.Elements())
        {
            if (Elements.IsObject(part.Name.LocalName)) MakeObject(part, made.Placement, given is not null);
            else Guard(part, () => MakeComponent(part, made, given is not null));
        }
        return made;
    }

    SceneObject? CopyOf(string template, XElement asker, Placement? parent)
    {
        if (Load(typeof(SceneObject), template) is SceneObject found) return SceneObject.CopyTree(found, parent);
        Complain(asker, $"there is no template {template}");
        return null;
    }

    /// <summary>Finds the first child of that name, in a copied template, that belongs to no element of this file yet; null if there is none.</summary>
    SceneObject? Given(IReadOnlyList<Placement> children, string name)
    {
        foreach (var child in children)
            if (child.Object.Name == name && named.Add(child.Object)) return child.Object;
        return null;
    }

    /// <summary>
    /// Finds the next component of exactly that class or, if there is none, of a derived class: the element "Text" may stand for a subclass of Text.
    /// </summary>
    SceneComponent? Given(IReadOnlyList<SceneComponent> components, Type type)
    {
        foreach (var component in components)
            if (component.GetType() == type && named.Add(component)) return component;
        foreach (var component in components)
            if (type.IsInstanceOfType(component) && named.Add(component)) return component;
        return null;
    }

    void MakeComponent(XElement element, SceneObject on, bool isInCopy)
    {
        string name = element.Name.LocalName;
        if (ComponentClasses.Find(name) is not { } type || type.IsAssignableTo(typeof(Placement)))
        {
            Complain(element, $"no component class is named {name}");
            return;
        }
        var component = isInCopy ? Given(on.Components, type) : null;
        if (component is null)
        {
            component = (SceneComponent)Activator.CreateInstance(type)!;
            on.Attach(component);
            named.Add(component);
            SavedFields.Of(type).FillAbsent(component);
        }
        waiting.Add((component, element));
    }

    static void SetAttribute(SceneObject made, XAttribute attribute)
    {
        string text = attribute.Value;
        switch (attribute.Name.LocalName)
        {
            case "from": break;
            case "name": made.Name = text; break;
            case "tag": made.Tag = text; break;
            case "layer":
                int layer = (int)Values.Parse(typeof(int), text)!;
                made.Layer = layer is >= 0 and < 32 ? layer : throw new FormatException("is not between 0 and 31");
                break;
            case "active": made.StartsActive = (bool)Values.Parse(typeof(bool), text)!; break;
            case "kept": made.KeptAcrossScenes = (bool)Values.Parse(typeof(bool), text)!; break;
            default:
                if (!Elements.Set(made.Placement, attribute.Name.LocalName, text)) throw new FormatException("is not known here");
                break;
        }
    }

    void FillAll()
    {
        foreach (var (component, element) in waiting)
        {
            if (element.Attribute("enabled") is { } enabled)
                Guard(enabled, () => component.IsEnabled = (bool)Values.Parse(typeof(bool), enabled.Value)!);
            Fill(component, element, component);
        }
    }

    /// <summary>Fills a record or component. Attributes are single fields; child elements are records, or entries of the list of that name.</summary>
    void Fill(object record, XElement element, SceneComponent? owner)
    {
        var fields = SavedFields.Of(record.GetType());
        foreach (var attribute in element.Attributes())
        {
            if (record == owner && attribute.Name.LocalName == "enabled") continue;
            Guard(attribute, () =>
            {
                var field = fields.Find(attribute.Name.LocalName) ?? throw new FormatException($"is not a field of {record.GetType().Name}");
                object? value = Read(field.FieldType, attribute.Value, owner);
                if (field.GetCustomAttribute<WithinAttribute>()?.FindFault(Convert.ToDouble(value)) is { } fault) throw new FormatException(fault);
                field.SetValue(record, value);
            });
        }
        // All child elements of one name make one list, which replaces the list of the template.
        foreach (var parts in element.Elements().GroupBy(part => part.Name.LocalName))
            Guard(parts.First(), () =>
            {
                var field = fields.Find(parts.Key) ?? throw new FormatException($"is not a field of {record.GetType().Name}");
                var entryType = SavedFields.ElementOf(field.FieldType);
                var entries = new List<object?>();
                foreach (var part in parts) Guard(part, () => entries.Add(ReadRecord(entryType ?? field.FieldType, part, owner)));
                if (entryType is not null) field.SetValue(record, ListOf(field.FieldType, entryType, entries));
                else if (entries.Count > 0) field.SetValue(record, entries[^1]);
            });
    }

    object? ReadRecord(Type type, XElement element, SceneComponent? owner)
    {
        if (!element.HasElements && !element.HasAttributes && element.Value.Length > 0) return Read(type, element.Value, owner);
        if (type.IsAbstract && element.Attribute("class") is { } name)
        {
            type = ComponentClasses.Find(type, name.Value) ?? throw new FormatException($"no class is named {name.Value}");
            name.Remove();
        }
        object record = Activator.CreateInstance(type, true)!;
        SavedFields.Of(type).FillAbsent(record);
        Fill(record, element, owner);
        return record;
    }

    static IList ListOf(Type type, Type entryType, List<object?> entries)
    {
        IList list = type.IsArray ? Array.CreateInstance(entryType, entries.Count) : (IList)Activator.CreateInstance(type)!;
        for (int i = 0; i < entries.Count; i++)
            if (type.IsArray) list[i] = entries[i];
            else list.Add(entries[i]);
        return list;
    }

    object? Read(Type type, string text, SceneComponent? owner)
    {
        if (typeof(Destroyable).IsAssignableFrom(type)) return text.Length == 0 ? null : Refer(type, text, owner);
        if (typeof(ListenerList).IsAssignableFrom(type)) return ReadListeners(type, text, owner);
        if (Values.CanParse(type) || SavedFields.ElementOf(type) is not { } entryType) return Values.Parse(type, text);
        var entries = new List<object?>();
        foreach (string entry in text.Split(',', StringSplitOptions.RemoveEmptyEntries | StringSplitOptions.TrimEntries))
        {
            if (entry.EndsWith("/*") && typeof(Destroyable).IsAssignableFrom(entryType)) ReferToAll(entryType, entry[..^1], owner, entries);
            else entries.Add(Read(entryType, entry, owner));
        }
        return ListOf(type, entryType, entries);
    }

    /// <summary>Resolves a reference. "./" and "../" start at the component's object, "/" at the root; anything else is the name of an asset.</summary>
    object Refer(Type type, string text, SceneComponent? owner)
    {
        if (text[0] is not ('.' or '/'))
            return Load(type, text) ?? throw new FormatException($"names no {type.Name}: {text}");
        var found = Walk(text, owner?.Placement) ?? throw new FormatException($"leads nowhere: {text}");
        if (type.IsInstanceOfType(found.Object)) return found.Object;
        return found.Object.Get(type) ?? throw new FormatException($"leads to an object without {type.Name}: {text}");
    }

    /// <summary>Resolves a path such as "./Rows/*": adds the children that are of that type or have a component of it.</summary>
    void ReferToAll(Type type, string path, SceneComponent? owner, List<object?> found)
    {
        var above = Walk(path, owner?.Placement) ?? throw new FormatException($"leads nowhere: {path}");
        foreach (var child in above.Children)
        {
            Destroyable? thing = type == typeof(SceneObject) ? child.Object : child.Object.Get(type);
            if (thing is not null) found.Add(thing);
        }
    }

    object? Load(Type type, string path) => (isBundled ? Bundle.LoadFromAny(type, path) : null) ?? Store.Load(type, path);

    Placement? Walk(string path, Placement? from)
    {
        Placement? at = path[0] == '.' ? from : isScene || roots.Count == 0 ? null : roots[0];
        foreach (string step in path.Split('/', StringSplitOptions.RemoveEmptyEntries))
        {
            if (step == ".") continue;
            at = step == ".." ? at?.Parent : at?.Find(step) ?? (at is null ? roots.Find(r => r.Name == step) : null);
            if (at is null) return null;
        }
        return at;
    }

    /// <summary>Parses listeners of the form "path:Component.Method(constant)", separated by semicolons.</summary>
    ListenerList ReadListeners(Type type, string text, SceneComponent? owner)
    {
        var listeners = (ListenerList)Activator.CreateInstance(type)!;
        foreach (string call in text.Split(';', StringSplitOptions.RemoveEmptyEntries | StringSplitOptions.TrimEntries))
        {
            int colon = call.IndexOf(':'), point = call.IndexOf('.', colon + 1), open = call.IndexOf('(');
            if (colon < 1 || point < 0) throw new FormatException($"is not path:Component.Method: {call}");
            string className = call[(colon + 1)..point];
            var target = className == nameof(SceneObject) ? typeof(SceneObject)
                : ComponentClasses.Find(className) ?? throw new FormatException($"names no component class: {className}");
            string? constant = open < 0 ? null : call[(open + 1)..].TrimEnd(')').Trim();
            var listener = new DataListener
            {
                Target = (Destroyable)Refer(target, call[..colon], owner),
                Method = open < 0 ? call[(point + 1)..] : call[(point + 1)..open],
                Constant = string.IsNullOrEmpty(constant) ? null : constant,
            };
            if (!listener.IsKnown) throw new FormatException($"{className} has no method {listener.Method}");
            listeners.FromData.Add(listener);
        }
        return listeners;
    }

    void Guard(XObject place, Action read)
    {
        try { read(); }
        catch (Exception failure)
        {
            string name = place is XAttribute attribute ? attribute.Name.LocalName : ((XElement)place).Name.LocalName;
            Complain(place, $"{name}: {failure.GetBaseException().Message}");
        }
    }

    void Complain(XObject place, string what) => Log.Error($"{file}:{((IXmlLineInfo)place).LineNumber}: {what}");
}
