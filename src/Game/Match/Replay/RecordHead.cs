using System;
using System.Buffers.Binary;
using System.IO;
using System.Text;
using DravNet;

namespace DravGame.Record;

/// <summary>What a record begins with: how many frames it has, and the message that started the match.</summary>
/// <param name="Size">In bytes: there the first frame begins.</param>
public sealed record RecordHead(int Frames, start_battle_toc Start, int Size)
{
    /// <summary>Throws where the file is no record.</summary>
    public static RecordHead Read(Stream file)
    {
        using var reader = new BinaryReader(file, Encoding.UTF8, true);
        int frames = ReadNumber(reader), length = ReadNumber(reader);
        if (length < 0 || length > file.Length - file.Position) throw new InvalidDataException("its start message is cut off");
        var start = ProtoUtil.DeserializeProto<start_battle_toc>(reader.ReadBytes(length));
        if (start.@params is null || start.battle_info is null) throw new InvalidDataException("its start message tells of no battle");
        int size = (int)file.Position;
        return new RecordHead(frames > 0 ? frames : CountFrames(reader), start, size);
    }

    /// <summary>Null for a file that cannot be read, or that the program has not come to fill.</summary>
    public static RecordHead? TryRead(string path)
    {
        try
        {
            using FileStream file = File.OpenRead(path);
            return Read(file);
        }
        catch (Exception)
        {
            return null;
        }
    }

    /// <summary>Of the same match, and not longer. Other servers may give the same number to another battle.</summary>
    public bool IsPartOf(RecordHead? whole) => Start.@params!.random_seed == whole?.Start.@params!.random_seed && Frames <= whole.Frames;

    /// <summary>Nobody has noted them when the program ended in the middle of the match.</summary>
    static int CountFrames(BinaryReader reader)
    {
        Stream file = reader.BaseStream;
        int frames = 0;
        while (file.Length - file.Position >= sizeof(int))
        {
            int size = ReadNumber(reader);
            if (size < 0 || size > file.Length - file.Position) break;
            file.Position += size;
            frames++;
        }
        return frames;
    }

    static int ReadNumber(BinaryReader reader) => BinaryPrimitives.ReverseEndianness(reader.ReadInt32());
}
