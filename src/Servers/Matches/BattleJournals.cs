using System;
using System.Collections.Generic;
using System.IO;
using System.Linq;
using System.Security.Cryptography;
using System.Text;
using DravNet;

namespace DravGame;

/// <summary>
/// Receives the journals of matches, text logs of the last frames, after the clients of a match have disagreed, and stores them beside the recordings. Each
/// client sends its journal over a separate connection.
/// </summary>
sealed class BattleJournals(string folder, int port)
{
    const int KeyLength = 4, MostAwaited = 64;

    /// <summary>Greatest length of one match journal in characters.</summary>
    const int MostLetters = 1 << 22;

    /// <summary>
    /// Greatest total length, in characters, of the match journals being received. Limited, since clients could fill the memory by reporting false desyncs.
    /// </summary>
    const int MostLettersOfAll = 1 << 24;

    /// <summary>Number of match journals that are kept. More would only fill the disk.</summary>
    const int MostKept = 100;

    readonly List<BattleJournal> awaited = [];

    /// <summary>Creates the notice that makes a client send its match journal. The key in it admits that one journal.</summary>
    public battle_crash_toc Ask(int battle, LocalPlayer player, int frame, bool isCrasher)
    {
        var journal = new BattleJournal(battle, player);
        if (awaited.Count == MostAwaited) awaited.RemoveAt(0);
        awaited.Add(journal);
        var notice = new battle_crash_toc { frame_number = frame, is_crasher = isCrasher, ip = "127.0.0.1", port = port };
        for (int i = 0; i < KeyLength; i++) notice.key.Add(RandomNumberGenerator.GetInt32(int.MaxValue));
        journal.Key.AddRange(notice.key);
        return notice;
    }

    /// <summary>Finds the match journal with the key that a client has sent; null when the key is unknown, or the journal was received already.</summary>
    public BattleJournal? Open(connect_crash_report_server_tos sender) => awaited.Find(journal => journal.Key.SequenceEqual(sender.key));

    public void Take(BattleJournal journal, battle_crash_tos page)
    {
        int length = page.crash_report.Length;
        if (!awaited.Contains(journal) || journal.Text.Length + length > MostLetters) return;
        if (awaited.Sum(static other => other.Text.Length) + length > MostLettersOfAll) return;
        journal.Text.Append(page.crash_report);
        if (page.cur_page < page.total_page) return;
        awaited.Remove(journal);
        try
        {
            string records = folder + GameConst.LogFolder;
            Directory.CreateDirectory(records);
            File.WriteAllText(records + "/" + journal.FileName, journal.Text.ToString());
            FileUtils.DeleteOldest(records, "*_Log_*", MostKept);
        }
        catch (Exception failure) when (failure is IOException or UnauthorizedAccessException)
        {
            MDebug.LogWarning("The journal of a match could not be written: " + failure.Message);
        }
    }
}

/// <summary>A client's journal of a match, as far as it has been received.</summary>
sealed class BattleJournal(int battle, LocalPlayer player)
{
    const string BuildMark = " Build:";

    /// <summary>Name of the journal's file. It contains the client's build number, which the first line of the journal tells.</summary>
    public string FileName => ZolvUtils.NameOfLog("Log",
        string.Concat(Text.ToString().Split(BuildMark, 2)[^1].TakeWhile(char.IsAsciiDigit).Take(9)), battle, player.Name, player.Id);

    public List<int> Key { get; } = [];
    public StringBuilder Text { get; } = new();
}
