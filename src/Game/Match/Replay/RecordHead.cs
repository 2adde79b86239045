using System;
using System.Buffers.Binary;
using System.IO;
using System.Text;
using DravNet;

namespace DravGame.Record;

/// <summary>Header of a recording: the number of frames and the message that started the match.</summary>
/// <param name="Size">Length of the header in bytes; the first frame follows it.</param>
public sealed record RecordHead(int Frames, start_battle_toc Start, int Size)
{
    /// <summary>Reads the header of a recording. Throws when the file is not a recording.</summary>
    public static RecordHead Read(Stream file)
    {
        using var reader = new BinaryReader(file, Encoding.UTF8, true);
        int frames = ReadNumber(reader), length = ReadNumber(reader);
        if (length < 0 || length > file.Length - file.Position) throw new InvalidDataException("the start message is cut off");
        var start = ProtoUtil.DeserializeProto<start_battle_toc>(reader.ReadBytes(length));
        if (start.@params is null || start.battle_info is null) throw new InvalidDataException("the start message contains no battle");
        int size = (int)file.Position;
        return new RecordHead(frames > 0 ? frames : CountFrames(reader), start, size);
    }

    /// <summary>Reads the header of a recording; null for a file that cannot be read or is incomplete.</summary>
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

    /// <summary>
    /// Returns true when both recordings are of the same match and this one is not longer. Matches are compared by random seed, since
    /// several servers may use the same battle number.
    /// </summary>
    public bool IsPartOf(RecordHead? whole) => Start.@params!.random_seed == whole?.Start.@params!.random_seed && Frames <= whole.Frames;

    /// <summary>Counts the frames of a recording whose header lacks their number, because the program ended during the match.</summary>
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
