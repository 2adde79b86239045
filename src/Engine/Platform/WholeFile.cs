using System;
using System.IO;

namespace Engine.Platform;

/// <summary>Writes files so that a complete version exists at any time, also after a crash.</summary>
public static class WholeFile
{
    const UnixFileMode Owner = UnixFileMode.UserRead | UnixFileMode.UserWrite | UnixFileMode.UserExecute;

    /// <param name="isPrivate">Whether to create the file's folder, if it is missing, so that only the current user may open it. No effect on Windows.</param>
    /// <param name="former">Path to which the replaced file is moved; null to delete it.</param>
    /// <returns>Reason why the file could not be written; null when it was written.</returns>
    public static string? TryWrite(string file, string text, bool isPrivate = false, string? former = null)
    {
        string next = file + ".new", folder = Path.GetDirectoryName(file)!;
        try
        {
            if (isPrivate && !OperatingSystem.IsWindows()) Directory.CreateDirectory(folder, Owner);
            else Directory.CreateDirectory(folder);
            File.WriteAllText(next, text);
            if (former is not null && File.Exists(file)) File.Replace(next, file, former);
            else File.Move(next, file, overwrite: true);
            return null;
        }
        catch (Exception failure) when (failure is IOException or UnauthorizedAccessException)
        {
            // The incomplete new file is deleted, because it would take the last room on a full disk.
            try { File.Delete(next); }
            catch (Exception second) when (second is IOException or UnauthorizedAccessException) { }
            return failure.Message;
        }
    }
}
