using System;
using System.Collections.Generic;
using System.Linq;

namespace Engine.Content;

/// <summary>
/// Loads assets by name: from the files in the folders of the requested type, else through registered makers. A missing asset
/// is null, without a log line.
/// </summary>
public static class Store
{
    /// <summary>Asset types that can be loaded. Texts stay last, since any file can be read as text.</summary>
    static readonly List<AssetKind> kinds =
    [
        new(typeof(SceneObject), file => new TreeReader(file, isScene: false).MakeTemplate(), ["templates", "cues"]),
        new(typeof(BundleManifest), file => new BundleManifest(new TextAsset(file.Name, file.Bytes())), ["manifests"]),
        new(typeof(TextAsset), file => new TextAsset(file.Name, file.Bytes()), [""]),
    ];
    static readonly List<(string Folder, Func<string, object?> Make)> makers = new();
    static readonly AssetCache loaded = new();

    internal static ContentFiles Files { get; private set; } = new();

    /// <summary>Path of the content folder.</summary>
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
    /// Registers an asset type with its folders and its reader. If the reader throws, the error is logged with the file's name.
    /// <paramref name="known"/> returns assets of this type that have a name but no file.
    /// </summary>
    public static void AddKind<T>(Func<ContentFile, T?> read, string[] folders, Func<string, T?>? known = null) where T : class
    {
        kinds.RemoveAll(k => k.Type == typeof(T));
        kinds.Insert(kinds.Count - 1, new AssetKind(typeof(T), read, folders, known));
    }

    /// <summary>
    /// Registers a function that makes the assets below <paramref name="folder"/> that have no file. It gets the rest of the path
    /// without an extension. Objects that it makes are templates.
    /// </summary>
    public static void AddMaker(string folder, Func<string, object?> make) => makers.Add((folder.Trim('/'), make));

    /// <summary>Loads an asset. For a component class, loads the template and returns its component of that class.</summary>
    public static T? Load<T>(string path) where T : class => Load(typeof(T), path) as T;

    public static object? Load(Type type, string path) =>
        type.IsSubclassOf(typeof(SceneComponent)) ? (Load(typeof(SceneObject), path) as SceneObject)?.Get(type)
        : Read(Files, loaded, type, path) ?? Known(type, path) ?? Make(type, path);

    /// <summary>Loads all assets of a type directly in a folder, sorted by name.</summary>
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

    /// <summary>All assets that are loaded now, including those from bundles.</summary>
    public static IEnumerable<Asset> Loaded => loaded.All.Concat(Bundle.AllOpen.SelectMany(b => b.Loaded)).OfType<Asset>();

    /// <summary>Opens a bundle; null if there is no such file or it is not a bundle.</summary>
    public static Bundle? Open(string file) => Bundle.Open(file);

    /// <summary>Lets unused assets be collected; they are read again when they are requested.</summary>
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

    /// <summary>Returns an asset that needs no file, such as a plain material; null unless its exact type is requested.</summary>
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
