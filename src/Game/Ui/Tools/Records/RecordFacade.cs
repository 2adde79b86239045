using System;
using System.Buffers.Binary;
using System.IO;

namespace DravGame;

/// <summary>A recorded match, by what the name of its file tells: battle, build, kind, time, player's name and id.</summary>
public sealed class RecordFacade
{
    public const string DatePattern = "{0}/{1}/{2}:{3}";

    const int FramesASecond = 15, NewParts = 7, OldParts = 6;

    public string RecordFilepath = "", RecordFilename = "", BattleId = "", Date = "", Build = "", PlayerName = "";
    public string? LogFilepath;
    public long PlayerId;

    /// <summary>Seconds.</summary>
    public int BattleTime;

    public bool IsChosen;

    /// <summary>Nothing for a file that is no record.</summary>
    public static RecordFacade? Read(string path)
    {
        try
        {
            Span<byte> frames = stackalloc byte[sizeof(int)];
            using (FileStream file = File.OpenRead(path)) file.ReadExactly(frames);
            string[] parts = Path.GetFileName(path).Split('_');
            var record = new RecordFacade
            {
                RecordFilepath = path,
                RecordFilename = Path.GetFileName(path),
                BattleId = parts[0],
                BattleTime = BinaryPrimitives.ReadInt32BigEndian(frames) / FramesASecond,
            };
            if (parts.Length is not (NewParts or OldParts)) return record;
            // Old names lack the build.
            int kind = parts.Length - 5;
            (record.Build, record.Date, record.PlayerName) = (parts.Length == NewParts ? parts[1] : "0", parts[kind + 1], parts[kind + 2]);
            _ = long.TryParse(parts[kind + 3], out record.PlayerId);
            return record;
        }
        catch (Exception failure) when (failure is IOException or UnauthorizedAccessException)
        {
            MDebug.LogWarning($"{path} is no record of a match: {failure.Message}");
            return null;
        }
    }

    public string DateText => Date.Length < 8 ? "" : string.Format(null, DatePattern, Date[..2], Date[2..4], Date[4..6], Date[6..8]);
    public string TimeText => $"{BattleTime / 60:00}:{BattleTime % 60:00}";
}
