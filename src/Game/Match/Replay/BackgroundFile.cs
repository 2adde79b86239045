using System.IO;
using System.Threading.Tasks;

namespace DravGame.Record;

/// <summary>
/// A new file that another thread writes, so that a slow disk holds up nobody. Each flush hands over what was written since the last one. While the thread is
/// still busy, that waits in memory for a later flush.
/// </summary>
sealed class BackgroundFile(string path) : MemoryStream
{
    readonly FileStream file = new(path, FileMode.Create);
    Task writing = Task.CompletedTask;

    /// <exception cref="IOException">An earlier part could not be written.</exception>
    public override void Flush()
    {
        if (!writing.IsCompleted || Length == 0) return;
        writing.GetAwaiter().GetResult();
        byte[] part = ToArray();
        SetLength(0);
        writing = Task.Run(() =>
        {
            file.Write(part);
            file.Flush();
        });
    }

    /// <summary>Waits until everything is in the file, and returns the file.</summary>
    public FileStream Complete()
    {
        writing.GetAwaiter().GetResult();
        WriteTo(file);
        SetLength(0);
        return file;
    }

    protected override void Dispose(bool disposing)
    {
        base.Dispose(disposing);
        file.Dispose();
    }
}
