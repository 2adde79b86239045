using System;
using System.Collections.Generic;
using System.IO;
using System.Linq;
using System.Text;

namespace DravGame;

/// <summary>
/// Lists, moves and deletes files, write-protected ones too. Exceptions reach the caller, except those of <see cref="DelDir"/> and <see cref="DeleteOldest"/>.
/// </summary>
public static class FileUtils
{
    const string Meta = ".meta", Manifest = ".manifest";

    /// <summary>
    /// Lists every file below a folder with the extension <paramref name="ext"/>, in any letter case; an empty extension lists all files.
    /// The subfolders are added to <paramref name="paths"/>.
    /// </summary>
    public static void FilesWithExt(string ext, string path, List<string> outList, List<string> paths) =>
        Collect(path, file => ext == "" || Path.GetExtension(file).Equals(ext, StringComparison.OrdinalIgnoreCase), outList, paths);

    /// <summary>Lists every file below a folder except those with the extension <paramref name="ext"/>. The letter case counts.</summary>
    public static void FilesWithoutExt(string ext, string path, List<string> outList, List<string> paths) =>
        FilesWithoutExt(ext == "" ? [] : [ext], path, outList, paths);

    public static void FilesWithoutExt(List<string> extList, string path, List<string> outList, List<string> paths) =>
        Collect(path, file => !extList.Contains(Path.GetExtension(file)), outList, paths);

    /// <summary>Writes a text and a line break to a file, replacing an older one. An empty text writes nothing.</summary>
    public static void SaveFile(string path, string name, string? content)
    {
        if (!string.IsNullOrEmpty(content)) File.WriteAllText($"{path}/{name}", content + "\n", new UTF8Encoding(false));
    }

    public static string ReadFile(string path) => File.ReadAllText(path);

    public static void DelFile(string path)
    {
        if (!File.Exists(path)) return;
        SetAttrNormal(path);
        File.Delete(path);
    }

    /// <summary>Deletes the oldest files of a folder that match a pattern, down to the given number. Returns the names of the deleted files.</summary>
    public static List<string> DeleteOldest(string path, string pattern, int kept)
    {
        var deleted = new List<string>();
        foreach (FileInfo file in new DirectoryInfo(path).GetFiles(pattern).OrderByDescending(static file => file.LastWriteTimeUtc).Skip(kept))
        {
            try
            {
                file.Delete();
                deleted.Add(file.Name);
            }
            catch (Exception failure) when (failure is IOException or UnauthorizedAccessException)
            {
                // Another program uses the file. The next call tries again.
            }
        }
        return deleted;
    }

    public static void SetAttrNormal(string path)
    {
        if (File.GetAttributes(path) != FileAttributes.Normal) File.SetAttributes(path, FileAttributes.Normal);
    }

    /// <summary>Deletes a file and its .meta file. Throws when either is missing.</summary>
    public static void DelFileWithMeta(string path)
    {
        foreach (string file in new[] { path, path + Meta })
        {
            SetAttrNormal(file);
            File.Delete(file);
        }
    }

    /// <summary>Deletes a folder with its content. An error is logged, and the rest stays.</summary>
    public static void DelDir(string path)
    {
        try
        {
            ClearReadOnly(path);
            Directory.Delete(path, recursive: true);
        }
        catch (Exception failure) when (failure is IOException or UnauthorizedAccessException)
        {
            MDebug.LogError($"DelDir is error: {path}{failure.Message}");
        }
    }

    public static void RemoveDir(string name)
    {
        if (Directory.Exists(name)) DelDir(name);
    }

    public static void ClearDir(string name)
    {
        RemoveDir(name);
        Directory.CreateDirectory(name);
    }

    public static void CopyFilesTo(string ext, string inputPath, string outputPath)
    {
        List<string> files = [];
        FilesWithExt(ext, inputPath, files, []);
        foreach (string file in files.Where(file => !file.EndsWith(Meta, StringComparison.Ordinal)))
        {
            string target = outputPath + file.Replace(inputPath, "");
            Directory.CreateDirectory(Path.GetDirectoryName(target)!);
            File.Copy(file, target, overwrite: true);
        }
    }

    public static void CopyFileTo(string inputFile, string outputFile) => File.Copy(inputFile, outputFile);

    public static void CutFileTo(string inputFile, string outputFile)
    {
        CopyFileTo(inputFile, outputFile);
        DelFile(inputFile);
    }

    public static void CutAssetBundleTo(string inputFile, string outputFile)
    {
        CopyFileTo(inputFile, outputFile);
        DelAssetBundle(inputFile);
    }

    /// <summary>Deletes an asset bundle with its .meta and .manifest files.</summary>
    public static void DelAssetBundle(string name)
    {
        foreach (string file in new[] { name + Meta, name + Manifest + Meta, name, name + Manifest }) DelFile(file);
    }

    public static void ClearReadOnly(string directoryPath)
    {
        if (!Directory.Exists(directoryPath))
        {
            MDebug.LogError("could not found dir path:" + directoryPath);
            return;
        }
        foreach (string entry in Directory.GetFileSystemEntries(directoryPath, "*", SearchOption.AllDirectories)) SetAttrNormal(entry);
        SetAttrNormal(directoryPath);
    }

    /// <summary>Returns the part of the path before its first dot.</summary>
    public static string RemoveFileExt(string ab) => ab.Split('.')[0];

    /// <summary>Returns the part of the path after its last slash.</summary>
    public static string GetFileName(string path) => path[(path.LastIndexOf('/') + 1)..];

    /// <summary>Returns the extension without its dot; for a name without a dot, the whole name.</summary>
    public static string GetFileExt(string name) => name[(name.LastIndexOf('.') + 1)..];

    static void Collect(string path, Func<string, bool> isWanted, List<string> files, List<string> folders)
    {
        files.AddRange(Directory.GetFiles(path).Where(isWanted).Select(WithSlashes));
        foreach (string folder in Directory.GetDirectories(path))
        {
            folders.Add(WithSlashes(folder));
            Collect(folder, isWanted, files, folders);
        }
    }

    static string WithSlashes(string path) => path.Replace('\\', '/');
}
