using System;
using System.IO;

namespace DravGame;

/// <summary>Writes files so that one of them is whole at any time, whatever happens meanwhile.</summary>
static class WholeFile
{
    const UnixFileMode Owner = UnixFileMode.UserRead | UnixFileMode.UserWrite | UnixFileMode.UserExecute;

    /// <param name="isPrivate">Other users of the machine may not read it. The folder, which is made for it, keeps them out.</param>
    /// <param name="former">Where the file that it replaces is kept; null if nowhere.</param>
    /// <returns>Why it has failed; null when the file is written.</returns>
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
            // On a full disk half a file would take the last room.
            try { File.Delete(next); }
            catch (Exception second) when (second is IOException or UnauthorizedAccessException) { }
            return failure.Message;
        }
    }
}
