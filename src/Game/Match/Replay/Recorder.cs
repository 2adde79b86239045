using System;
using System.Buffers;
using System.IO;
using DravGame.Framework;
using Engine.Platform;

namespace DravGame.Record;

/// <summary>
/// Writes a match to a file while it runs: how many frames it had, the message that started it, then frame after frame. Each
/// reaches the file at once, so that a crash loses nothing. How it ended for the player stands in the preferences.
/// </summary>
public sealed class Recorder
{
    /// <summary>In the name of a file: behind it stand the time, of so many digits, and the player.</summary>
    const string Kind = "_Record_";
    const int TimeLength = 10;

    BigEndianBinaryWriter? binaryWriter;
    int headSize;

    public bool IsRecording { get; set; }

    /// <summary>A match whose file cannot be made is played without one.</summary>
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
            binaryWriter = new BigEndianBinaryWriter(new FileStream(path, FileMode.CreateNew));
            binaryWriter.Write(0);
            binaryWriter.Write(msgBody.Length);
            binaryWriter.Write(msgBody);
            headSize = (int)binaryWriter.BaseStream.Position;
            Preferences.SetText("RecordName", path);
            IsRecording = true;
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
        try
        {
            var file = (FileStream)binaryWriter!.BaseStream;
            bool isEmpty = file.Length == headSize;
            if (BattleEngine.Current is { Ticks: > 0 } engine)
            {
                binaryWriter.Seek(0, SeekOrigin.Begin);
                binaryWriter.Write(engine.Ticks);
                if (!isEmpty) Preferences.SetInt(Path.GetFileName(file.Name), PlaceIn(engine));
            }
            binaryWriter.Close();
            // Nobody wants to see a match that never began.
            if (isEmpty) File.Delete(file.Name);
            else DeletePartsOf(file.Name);
        }
        catch (Exception failure) when (failure is IOException or UnauthorizedAccessException)
        {
            Abandon(failure);
        }
    }

    /// <summary>For scripts. Recordings have one form only.</summary>
    public void WriteReadable(byte[] bytes, string filepath) => throw new NotSupportedException();

    /// <summary>
    /// Whoever comes back after a crash gets the match from its first frame on: its record holds all that the crash has cut short.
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

    /// <summary>The player's, from 1; 0 for whoever left before it was decided.</summary>
    static int PlaceIn(BattleEngine match)
    {
        int own = match.Info.MyPlayerIndex;
        if (!match.IsDecidedFor(own) || match.GetPlayerInfo(own) is not { } player) return 0;
        return match.MapScript.RankOf(own) is > 0 and var rank ? rank : match.MapScript.PlaceOf(player.Camp) + 1;
    }

    void Abandon(Exception failure)
    {
        MDebug.LogError("The record of this match ends here: " + failure.Message);
        IsRecording = false;
        try
        {
            binaryWriter?.Close();
        }
        catch (IOException)
        {
            // It writes what is left first, which fails again on a full disk. The file is closed all the same.
        }
        binaryWriter = null;
    }
}
