using System;
using System.Collections.Generic;
using System.IO;
using System.IO.Compression;
using System.Linq;

namespace Engine.Content;

/// <summary>
/// A zip file with content files, in the same folders as in the content folder. Its scenes can be loaded by name while the
/// bundle is open.
/// </summary>
public sealed class Bundle : Asset
{
    /// <summary>Largest total size of a bundle's unpacked files, in bytes: a small archive could otherwise fill the memory.</summary>
    const long MostBytes = 1 << 26;

    static readonly List<Bundle> open = new();

    readonly ZipArchive archive;
    readonly ContentFiles files;
    readonly AssetCache loaded = new();

    Bundle(string name, ZipArchive archive)
    {
        Name = name;
        this.archive = archive;
        files = ContentFiles.Of(archive);
        open.Add(this);
    }

    internal IEnumerable<object> Loaded => loaded.All;

    internal static IReadOnlyList<Bundle> AllOpen => open;

    /// <summary>Opens a bundle; null if the file is missing or invalid. The whole file is read now, so that an update may replace it later.</summary>
    public static Bundle? Open(string file) => File.Exists(file) ? Open(Path.GetFileName(file), File.ReadAllBytes(file)) : null;

    /// <param name="mostBytes">Largest total size of the unpacked files, in bytes.</param>
    public static Bundle? Open(string name, byte[] bytes, long mostBytes = MostBytes)
    {
        try
        {
            var archive = new ZipArchive(new MemoryStream(bytes), ZipArchiveMode.Read);
            if (archive.Entries.Sum(static entry => (double)entry.Length) > mostBytes) throw new InvalidDataException("its files are too large");
            return new Bundle(name, archive);
        }
        catch (InvalidDataException failure)
        {
            Log.Error($"{name} is not a bundle: {failure.Message}");
            return null;
        }
    }

    public T? Load<T>(string name) where T : class => Load(typeof(T), name) as T;

    /// <summary>Closes the bundle. Assets loaded from it stay usable unless <paramref name="withLoaded"/> destroys them too.</summary>
    public void Unload(bool withLoaded)
    {
        if (withLoaded) loaded.Destroy();
        DestroyNow();
    }

    internal object? Load(Type type, string name)
    {
        if (IsDestroyed) return null;
        if (type.IsSubclassOf(typeof(SceneComponent))) return (Load(typeof(SceneObject), name) as SceneObject)?.Get(type);
        return Store.Read(files, loaded, type, name);
    }

    /// <summary>Loads an asset from the first open bundle that has it.</summary>
    internal static object? LoadFromAny(Type type, string name)
    {
        foreach (var bundle in open)
            if (bundle.Load(type, name) is { } found) return found;
        return null;
    }

    internal ContentFile? Find(string path) => files.Find(path);

    internal static void CloseAll()
    {
        while (open.Count > 0) open[^1].DestroyNow();
    }

    private protected override void End()
    {
        base.End();
        open.Remove(this);
        archive.Dispose();
    }
}
