/*
 * Writes a text report of the loaded assets, one section for each listed type, followed by totals
 * and memory figures. PrintSceneResLog opens the file and hands its writer to GetTypeInfo, which
 * writes a section and returns the total line for later. The report counter is shared with the
 * reset in the static constructor of this class, which sets it back to zero.
 */
using System;
using System.Globalization;
using System.IO;
using System.Linq;
using Engine.Content;
using Engine.Motion;
using Engine.Running;
using Engine.Sounds;
using Engine.Visuals;

namespace DravGame;

public static partial class MDebug
{
    static readonly Type[] kinds = [typeof(Texture), typeof(Mesh), typeof(Material), typeof(Clip), typeof(Wave)];

    /// <summary>Number in the file name of the next report of loaded assets.</summary>
    static int indexCount;

    /// <summary>Writes a report of all loaded assets and their sizes to a new file in the folder for saved data.</summary>
    public static void PrintSceneResLog()
    {
        string folder = Loop.BackEnd.Facts.SavedFolder;
        Directory.CreateDirectory(folder);
        // A slash in the scene name would otherwise be read as a folder in the path.
        string scene = SceneChange.Active.Replace('/', '_');
        using var output = new StreamWriter($"{folder}/Scene_{indexCount++} - {scene}.txt");
        // ConvertAll runs at once, so all sections are in the file before the heading of the
        // totals; a lazy query would write them below it.
        string[] sums = Array.ConvertAll(kinds, kind => GetTypeInfo(kind, output));
        output.WriteLine("-------------------- [Total] --------------------");
        foreach (string sum in sums) output.WriteLine(sum);
        // False means that no collection is awaited, so the figure can include objects that are no
        // longer in use.
        output.WriteLine("Managed heap:".PadRight(25) + Megabytes(GC.GetTotalMemory(false)));
        output.WriteLine("Total Memeory:".PadRight(25) + Megabytes(Environment.WorkingSet));
    }

    /// <summary>Writes the list of loaded assets of one type and returns the line with their total size.</summary>
    public static string GetTypeInfo(Type type, TextWriter output)
    {
        // Assets of derived types count too. The order is by hash code, not by size.
        var assets = Store.Loaded.Where(type.IsInstanceOfType).OrderByDescending(asset => asset.GetHashCode()).ToList();
        output.WriteLine($"-------------------- [{type.Name}] used list --------------------");
        output.WriteLine(assets.Count == 0 ? "无资源占用!"
            : "[HashCode]".PadRight(15) + "[资源名]".PadRight(30) + "[占用大小]".PadRight(8) + "[HideFlag]".PadLeft(20));
        foreach (Asset asset in assets)
        {
            string name = asset.Name == "" ? "空" : asset.Name.Replace(' ', '_');
            output.WriteLine(asset.GetHashCode().ToString().PadRight(15) + name.PadRight(33)
                + ModifyByteString(asset.MemorySize).PadRight(8) + "None".PadLeft(25));
        }
        output.WriteLine();
        return (type.Name + ":").PadRight(25) + ModifyByteString(assets.Sum(asset => asset.MemorySize));
    }

    public static string ModifyByteString(long bytes)
    {
        float kilobytes = bytes / 1024f;
        // A unit is used from just above half of it: 600 bytes give "0.6K", but 512 bytes are
        // exactly half and give "512.0B".
        return kilobytes / 1024 > 0.5f ? Text(kilobytes / 1024, "M") : kilobytes > 0.5f ? Text(kilobytes, "K") : Text(bytes, "B");

        static string Text(float number, string unit) => number.ToString("N1", CultureInfo.InvariantCulture) + unit;
    }

    static string Megabytes(long bytes) => (bytes / 1024f / 1024).ToString("F1", CultureInfo.InvariantCulture) + "M";
}
