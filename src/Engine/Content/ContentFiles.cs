using System;
using System.Collections.Generic;
using System.IO;
using System.IO.Compression;

namespace Engine.Content;

/// <summary>One file of the content folder or of a bundle.</summary>
public sealed class ContentFile(string path, Func<Stream> open, bool isBundled = false)
{
    /// <summary>True for a file of a bundle. Assets that it names are looked for in the open bundles first.</summary>
    public bool IsBundled => isBundled;

    /// <summary>Path of the file within the content folder or the bundle, with the extension.</summary>
    public string Path { get; } = path;

    /// <summary>Name of the file without folders and extension.</summary>
    public string Name => System.IO.Path.GetFileNameWithoutExtension(Path);

    public Stream Open() => open();

    public byte[] Bytes()
    {
        using var stream = open();
        var all = new MemoryStream();
        stream.CopyTo(all);
        return all.ToArray();
    }
}

/// <summary>
/// Files by path, regardless of letter case and extension. Only files that existed when this list was made can be requested,
/// so no path leads out of the folder.
/// </summary>
internal sealed class ContentFiles
{
    readonly Dictionary<string, ContentFile> byPath = new(StringComparer.OrdinalIgnoreCase);

    public static ContentFiles Of(string folder)
    {
        var files = new ContentFiles();
        if (!Directory.Exists(folder)) return files;
        string[] all = Directory.GetFiles(folder, "*", SearchOption.AllDirectories);
        Array.Sort(all, StringComparer.Ordinal);
        foreach (string path in all)
        {
            var file = new ContentFile(System.IO.Path.GetRelativePath(folder, path).Replace('\\', '/'), () => File.OpenRead(path));
            // Old versions that editors keep, such as "Gate.xml~", come after their file and do no harm.
            if (files.Add(file) is var used && used != file && !file.Path.StartsWith(used.Path, StringComparison.Ordinal))
                Log.Error($"{file.Path} is not used, because {used.Path} has the same name");
        }
        return files;
    }

    public static ContentFiles Of(ZipArchive archive)
    {
        var files = new ContentFiles();
        foreach (var entry in archive.Entries)
            if (entry.Name.Length > 0) files.Add(new ContentFile(entry.FullName, entry.Open, isBundled: true));
        return files;
    }

    public IEnumerable<ContentFile> All => byPath.Values;

    public ContentFile? Find(string path) => byPath.GetValueOrDefault(path) ?? byPath.GetValueOrDefault(WithoutExtension(path));

    /// <summary>Returns the files directly in a folder, without those of its subfolders.</summary>
    public IEnumerable<ContentFile> In(string folder)
    {
        foreach (var (path, file) in byPath)
            if (path.LastIndexOf('/') == folder.Length && path.StartsWith(folder, StringComparison.OrdinalIgnoreCase)) yield return file;
    }

    /// <summary>Removes the last extension of the file name.</summary>
    public static string WithoutExtension(string path)
    {
        int point = path.LastIndexOf('.');
        return point > path.LastIndexOf('/') ? path[..point] : path;
    }

    /// <summary>
    /// Adds a file to the list, unless another one with the same path but a different extension came before. Returns the one that is in the list.
    /// </summary>
    ContentFile Add(ContentFile file)
    {
        string path = WithoutExtension(file.Path);
        byPath.TryAdd(path, file);
        return byPath[path];
    }
}
