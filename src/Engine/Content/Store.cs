using System;
using System.Collections.Generic;
using System.Linq;

namespace Engine.Content;

/// <summary>
/// Everything that is loaded by name. First come the files in the folders of the kind asked for, then what
/// makers can make. What is missing is null, without a log line.
/// </summary>
public static class Store
{
    /// <summary>Texts stay last: any file can be read as one.</summary>
    static readonly List<AssetKind> kinds =
    [
        new(typeof(SceneObject), file => new TreeReader(file, isScene: false).MakeTemplate(), ["templates", "cues"]),
        new(typeof(BundleManifest), file => new BundleManifest(new TextAsset(file.Name, file.Bytes())), ["manifests"]),
        new(typeof(TextAsset), file => new TextAsset(file.Name, file.Bytes()), [""]),
    ];
    static readonly List<(string Folder, Func<string, object?> Make)> makers = new();
    static readonly AssetCache loaded = new();

    internal static ContentFiles Files { get; private set; } = new();

    /// <summary>Where the files are.</summary>
    public static string Folder { get; private set; } = "";

    internal static void Reset(string contentFolder)
    {
        Folder = contentFolder;
        Files = ContentFiles.Of(contentFolder);
        Palette.Reset(Files.Find("palette"));
        makers.Clear();
        loaded.Clear();
        Bundle.CloseAll();
    }

    /// <summary>
    /// Where things of one class are kept, and how one of them is read. A reader that throws is reported
    /// with the file's name. What has no file may be <paramref name="known"/> by name.
    /// </summary>
    public static void AddKind<T>(Func<ContentFile, T?> read, string[] folders, Func<string, T?>? known = null) where T : class
    {
        kinds.RemoveAll(k => k.Type == typeof(T));
        kinds.Insert(kinds.Count - 1, new AssetKind(typeof(T), read, folders, known));
    }

    /// <summary>
    /// Is asked for what lies below <paramref name="folder"/> and has no file; it gets the rest of the path
    /// without an extension. Objects that it makes are templates.
    /// </summary>
    public static void AddMaker(string folder, Func<string, object?> make) => makers.Add((folder.Trim('/'), make));

    /// <summary>A component class gives that component of a template.</summary>
    public static T? Load<T>(string path) where T : class => Load(typeof(T), path) as T;

    public static object? Load(Type type, string path) =>
        type.IsSubclassOf(typeof(SceneComponent)) ? (Load(typeof(SceneObject), path) as SceneObject)?.Get(type)
        : Read(Files, loaded, type, path) ?? Known(type, path) ?? Make(type, path);

    /// <summary>All things of that class directly in a folder, by name.</summary>
    public static List<T> LoadAll<T>(string path) where T : class
    {
        var all = new List<T>();
        foreach (var kind in kinds)
        {
            if (!typeof(T).IsAssignableFrom(kind.Type)) continue;
            foreach (string folder in kind.Folders)
                foreach (var file in Files.In(Join(folder, path.Trim('/'))))
                    if (loaded.Read(file, kind) is T found) all.Add(found);
        }
        return all;
    }

    /// <summary>All that is loaded now, from bundles too.</summary>
    public static IEnumerable<Asset> Loaded => loaded.All.Concat(Bundle.AllOpen.SelectMany(b => b.Loaded)).OfType<Asset>();

    /// <summary>Null if there is no such file or it is not a bundle.</summary>
    public static Bundle? Open(string file) => Bundle.Open(file);

    /// <summary>What nobody holds any more is forgotten, and read anew when it is asked for.</summary>
    public static void DropUnused() => loaded.Loosen();

    internal static object? Read(ContentFiles files, AssetCache cache, Type type, string path)
    {
        foreach (var kind in kinds)
        {
            if (!type.IsAssignableFrom(kind.Type)) continue;
            foreach (string folder in kind.Folders)
                if (files.Find(Join(folder, path)) is { } file && cache.Read(file, kind) is { } read
                    || kind.Type == typeof(SceneObject) && (read = TemplateShelf.Find(files, cache, Join(folder, path))) is not null) return read;
        }
        return null;
    }

    /// <summary>Assets that need no file, such as the plain materials. Only for their own type: whoever accepts any asset gets files alone.</summary>
    static object? Known(Type type, string path) => kinds.Find(kind => kind.Type == type)?.Known?.Invoke(path);

    static object? Make(Type type, string path)
    {
        string name = ContentFiles.WithoutExtension(path);
        foreach (var (folder, make) in makers)
        {
            bool isBelow = folder.Length == 0 || name.Length > folder.Length && name[folder.Length] == '/'
                && name.StartsWith(folder, StringComparison.OrdinalIgnoreCase);
            if (!isBelow) continue;
            string rest = folder.Length == 0 ? name : name[(folder.Length + 1)..];
            if (loaded.Make(name, () => make(rest)) is { } made && type.IsInstanceOfType(made)) return made;
        }
        return null;
    }

    static string Join(string folder, string path) => folder.Length == 0 ? path : folder + "/" + path;
}

internal sealed record AssetKind(Type Type, Func<ContentFile, object?> Read, string[] Folders, Func<string, object?>? Known = null);
