using System;
using System.IO;

namespace DravGame;

/// <summary>Writes files so that one of them is whole at any time, whatever happens meanwhile.</summary>
static class WholeFile
{
    /// <returns>Why it has failed; null when the file is written.</returns>
    public static string? TryWrite(string file, string text)
    {
        string next = file + ".new";
        try
        {
            Directory.CreateDirectory(Path.GetDirectoryName(file)!);
            File.WriteAllText(next, text);
            File.Move(next, file, overwrite: true);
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
