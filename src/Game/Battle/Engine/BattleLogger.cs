using System.Buffers;
using System.Collections.Generic;
using System.Text;
using DravGame.Framework;

namespace DravGame;

/// <summary>
/// Text log of the last frames of a match. When two clients disagree about a match, their logs can be compared.
/// </summary>
public sealed class BattleLogger
{
    const int Capacity = GameConst.LogJournalSize, FramesBeforeCrash = GameConst.LogReportMaxSize;

    readonly record struct Framelog(int Frame, int Length, char[] Buffer);

    /// <summary>The logged frames, oldest first. Their buffers belong to the shared pool.</summary>
    readonly Queue<Framelog> battleLogJournal = new(Capacity);

    /// <summary>Text of the current frame; null before the start and after the end of the log, when nothing is written.</summary>
    StringBuilder? builder;

    public void Start(BattleEngine engine)
    {
        BattleEvents.CharacterTakeDamage.Register(LogDamage);
        builder = new StringBuilder(2048);
        builder.Append(AssetsMgtConst.CurrentVersion).Append(" Build:").Append(AssetsMgtConst.BuildNum).ConcatLine();
    }

    public void Close()
    {
        builder = null;
        while (battleLogJournal.Count > 0) DropOldest();
    }

    public void LogDamage(Character victim, Damage damage)
    {
        if (builder is not null) damage.Dump(builder);
    }

    public void LogBuff(int targetIndex, int casterIndex, int buffId, bool isXXX)
    {
        builder?.Append("buff:\t").Log("id", buffId).Log("target", targetIndex).Log("caster", casterIndex).ConcatLine();
    }

    public void LogTalent(Character c, int buffId)
    {
        builder?.Append("talent:\t").Log("idx", c.CharacterIndex).Log("buff", buffId).ConcatLine();
    }

    public void LogItem(Character character, Item item)
    {
        builder?.Append("item:\t").Log("idx", character.CharacterIndex).Log("type", item.Info.ItemType).Log("id", item.Info.ID).ConcatLine();
    }

    /// <summary>Does nothing. Single moves are not logged, since the entry of each frame contains all positions anyway.</summary>
    public void LogMoveStart(Character cha) { }

    public void LogMoveInfo(string tag, VInt3 pos) { }
    public void LogMoveEnd() { }

    /// <summary>Ends the entry of a frame with the state of the match.</summary>
    public void LogFrame(BattleEngine engine)
    {
        if (builder is null) return;
        engine.Dump(builder);
        char[] buffer = ArrayPool<char>.Shared.Rent(builder.Length);
        builder.CopyTo(0, buffer, 0, builder.Length);
        while (battleLogJournal.Count >= Capacity) DropOldest();
        battleLogJournal.Enqueue(new Framelog(engine.Ticks, builder.Length, buffer));
        builder.Clear();
    }

    /// <summary>Returns the entries of a frame and of those shortly before it, and empties the log.</summary>
    public Queue<string> DumpLogs(int frameNO)
    {
        var logs = new Queue<string>(Capacity);
        while (battleLogJournal.Count > 0)
        {
            Framelog log = battleLogJournal.Peek();
            if (log.Frame >= frameNO - FramesBeforeCrash && log.Frame <= frameNO) logs.Enqueue(new string(log.Buffer, 0, log.Length));
            DropOldest();
        }
        return logs;
    }

    void DropOldest() => ArrayPool<char>.Shared.Return(battleLogJournal.Dequeue().Buffer);
}
