using System;
using System.Collections.Generic;
using System.IO;
using System.Linq;
using System.Security.Cryptography;
using System.Text;
using DravNet;

namespace DravGame;

/// <summary>
/// Journals of matches in which clients disagreed. Each client sends its own to the game server, on a connection of its own; they are kept beside
/// the recordings.
/// </summary>
sealed class BattleJournals(string folder, int port)
{
    const int KeyLength = 4, MostAwaited = 64;

    /// <summary>Of one journal, and of all that are on their way. Clients can make up disagreements.</summary>
    const int MostLetters = 1 << 22, MostLettersOfAll = 1 << 24;

    /// <summary>Journals that are kept until the servers start anew: more say nothing new, and would fill the disk.</summary>
    const int MostKept = 100;

    readonly List<BattleJournal> awaited = [];
    int kept;

    /// <summary>The notice that makes a client send its journal. Its key admits that one journal.</summary>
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

    /// <summary>Null for a key that no notice had, or whose journal is here.</summary>
    public BattleJournal? Open(connect_crash_report_server_tos sender) => awaited.Find(journal => journal.Key.SequenceEqual(sender.key));

    public void Take(BattleJournal journal, battle_crash_tos page)
    {
        int length = page.crash_report.Length;
        if (!awaited.Contains(journal) || journal.Text.Length + length > MostLetters) return;
        if (kept >= MostKept || awaited.Sum(static other => other.Text.Length) + length > MostLettersOfAll) return;
        journal.Text.Append(page.crash_report);
        if (page.cur_page < page.total_page) return;
        awaited.Remove(journal);
        kept++;
        try
        {
            Directory.CreateDirectory(folder + GameConst.LogFolder);
            File.WriteAllText(folder + GameConst.LogFolder + "/" + journal.FileName, journal.Text.ToString());
        }
        catch (Exception failure) when (failure is IOException or UnauthorizedAccessException)
        {
            MDebug.LogWarning("The journal of a match is not kept: " + failure.Message);
        }
    }
}

/// <summary>One client's journal, as far as it has come.</summary>
sealed class BattleJournal(int battle, LocalPlayer player)
{
    const string BuildMark = " Build:";

    /// <summary>The first line of the journal tells the client's build number.</summary>
    public string FileName => ZolvUtils.NameOfLog("Log",
        string.Concat(Text.ToString().Split(BuildMark, 2)[^1].TakeWhile(char.IsAsciiDigit).Take(9)), battle, player.Name, player.Id);

    public List<int> Key { get; } = [];
    public StringBuilder Text { get; } = new();
}
