using System;
using System.Buffers;
using System.IO;
using DravGame.Framework;
using Engine.Platform;
using Engine.Running;

namespace DravGame.Record;

/// <summary>
/// Records a match to a file while it runs: the number of frames, the message that started the match, then each frame. Every frame is
/// written at once, by another thread, so that a crash loses hardly anything. The player's place is stored in the preferences, by file name.
/// </summary>
public sealed class Recorder
{
    /// <summary>Part of a recording's file name; the time and the player's name follow it.</summary>
    const string Kind = "_Record_";

    /// <summary>Number of digits of the time in a recording's file name.</summary>
    const int TimeLength = 10;

    /// <summary>Number of recordings that are kept, about 100 megabytes. Every match is recorded, and would fill the disk in time.</summary>
    const int MostKept = 1000;

    BigEndianBinaryWriter? binaryWriter;
    int headSize;

    public bool IsRecording { get; set; }

    /// <summary>Starts the recording. When the file cannot be created, the match goes on without one.</summary>
    public void Start(int battleID, string playerName, int playerID, byte[] msgBody)
    {
        if (IsRecording)
        {
            MDebug.LogError("In Recording");
            Stop();
            return;
        }
        try
        {
            string path = ZolvUtils.GetLogFileName("Record", out _, AssetsMgtConst.BuildNum, battleID, playerName, playerID);
            // A file with this name holds an earlier part of the same match, and is replaced by the whole.
            binaryWriter = new BigEndianBinaryWriter(new BackgroundFile(path));
            binaryWriter.Write(0);
            binaryWriter.Write(msgBody.Length);
            binaryWriter.Write(msgBody);
            headSize = 2 * sizeof(int) + msgBody.Length;
            Preferences.SetText("RecordName", path);
            IsRecording = true;
            Loop.Ending += Stop;
        }
        catch (Exception failure) when (failure is IOException or UnauthorizedAccessException)
        {
            Abandon(failure);
        }
    }

    public void RecordFrame(FrameOpers frame)
    {
        if (!IsRecording) return;
        byte[] buffer = ArrayPool<byte>.Shared.Rent(frame.MostBytes);
        using (var writer = RecyclableStreamWriter.Create(buffer))
        {
            frame.Serialize(writer);
            try
            {
                binaryWriter!.Write(writer.Position);
                binaryWriter.Write(buffer, 0, writer.Position);
                binaryWriter.Flush();
            }
            catch (IOException failure)
            {
                Abandon(failure);
            }
        }
        ArrayPool<byte>.Shared.Return(buffer);
    }

    public void Stop()
    {
        if (!IsRecording) return;
        IsRecording = false;
        Loop.Ending -= Stop;
        try
        {
            FileStream file = ((BackgroundFile)binaryWriter!.BaseStream).Complete();
            bool isEmpty = file.Length == headSize;
            if (BattleEngine.Current is { Ticks: > 0 } engine)
            {
                file.Position = 0;
                new BigEndianBinaryWriter(file).Write(engine.Ticks);
                if (!isEmpty) Preferences.SetInt(Path.GetFileName(file.Name), PlaceIn(engine));
            }
            binaryWriter.Close();
            // A recording without frames is of no use to the player.
            if (isEmpty) File.Delete(file.Name);
            else DeletePartsOf(file.Name);
            foreach (string old in FileUtils.DeleteOldest(Path.GetDirectoryName(file.Name)!, $"*{Kind}*", MostKept)) Preferences.Delete(old);
        }
        catch (Exception failure) when (failure is IOException or UnauthorizedAccessException)
        {
            Abandon(failure);
        }
    }

    /// <summary>Always throws <see cref="NotSupportedException"/>; kept for scripts.</summary>
    public void WriteReadable(byte[] bytes, string filepath) => throw new NotSupportedException();

    /// <summary>
    /// Deletes shorter recordings of the same match. A player who returns after a crash gets the match from its first frame on, so the
    /// new recording contains the old one.
    /// </summary>
    static void DeletePartsOf(string path)
    {
        string[] name = Path.GetFileName(path).Split(Kind, 2);
        RecordHead? whole = RecordHead.TryRead(path);
        foreach (string other in Directory.GetFiles(Path.GetDirectoryName(path)!, name[0] + Kind + "*" + name[1][TimeLength..]))
        {
            if (other == path || RecordHead.TryRead(other)?.IsPartOf(whole) == false) continue;
            File.Delete(other);
            Preferences.Delete(Path.GetFileName(other));
        }
    }

    /// <summary>Returns the player's place, from 1; 0 when the player left before the match was decided.</summary>
    static int PlaceIn(BattleEngine match)
    {
        int own = match.Info.MyPlayerIndex;
        if (!match.IsDecidedFor(own) || match.GetPlayerInfo(own) is not { } player) return 0;
        return match.MapScript.RankOf(own) is > 0 and var rank ? rank : match.MapScript.PlaceOf(player.Camp) + 1;
    }

    void Abandon(Exception failure)
    {
        MDebug.LogError("Recording of the match has stopped: " + failure.Message);
        IsRecording = false;
        Loop.Ending -= Stop;
        try
        {
            binaryWriter?.Close();
        }
        catch (IOException)
        {
            // Closing writes the buffered rest first, which fails again on a full disk. The file is closed all the same.
        }
        binaryWriter = null;
    }
}
