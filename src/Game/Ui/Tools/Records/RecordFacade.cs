using System;
using System.Globalization;
using System.IO;
using System.Linq;
using DravGame.Record;
using DravNet;
using Engine.Platform;

namespace DravGame;

/// <summary>A recorded match, described by its file name (battle, build, kind, time, player's name and id) and by the beginning of the file.</summary>
public sealed class RecordFacade
{
    public const string DatePattern = "{0}/{1}/{2}:{3}";

    const string Kind = "Record";
    const int FramesASecond = 15;
    const int Won = 11, Lost = 12, PlaceText = 10120;

    public string RecordFilepath = "", RecordFilename = "", BattleId = "", Build = "", Date = "", PlayerName = "";
    public string? LogFilepath;
    public long PlayerId;

    /// <summary>Length of the recorded match in seconds.</summary>
    public int BattleTime;

    public bool IsChosen;

    /// <summary>The beginning of the recording; null if the file is damaged.</summary>
    RecordHead? head;

    /// <summary>Reads a recording; null if the file cannot be opened.</summary>
    public static RecordFacade? Read(string path)
    {
        string[] parts = Path.GetFileName(path).Split('_');
        var record = new RecordFacade { RecordFilepath = path, RecordFilename = Path.GetFileName(path), BattleId = parts[0] };
        try
        {
            using FileStream file = File.OpenRead(path);
            record.head = RecordHead.Read(file);
            record.BattleTime = record.head.Frames / FramesASecond;
        }
        catch (Exception failure) when (failure is FileNotFoundException or UnauthorizedAccessException)
        {
            MDebug.LogWarning($"{path} cannot be read: {failure.Message}");
            return null;
        }
        catch (Exception)
        {
            // A damaged recording stays in the list of recordings. An attempt to play it reports the damage.
        }
        // Old recordings lack the build in their file names, and the player's name may contain the separator.
        int kind = Array.IndexOf(parts, Kind, 1), name = kind + 2, id = parts.Length - 2;
        if (kind is not (1 or 2) || name >= id) return record;
        record.Build = kind > 1 ? parts[1] : "0";
        (record.Date, record.PlayerName) = (parts[kind + 1], string.Join('_', parts[name..id]));
        _ = long.TryParse(parts[id], out record.PlayerId);
        return record;
    }

    public string DateText => Date.Length < 8 ? "" : string.Format(null, DatePattern, Date[..2], Date[2..4], Date[4..6], Date[6..8]);
    public string TimeText => $"{BattleTime / 60:00}:{BattleTime % 60:00}";
    public TableMap? Map => head is null ? null : TableMapScriptable.Get()?.GetData(head.Start.@params!.map_id);

    /// <summary>The player who recorded the match.</summary>
    public pb_battle_player? Player => head?.Start.@params!.player_list.FirstOrDefault(player => player.id == PlayerId);

    /// <summary>
    /// Final place of the player who recorded the match: 1 for victory, 0 if the match was broken off. Null if unknown: only the recording machine stores it.
    /// </summary>
    int? Place => head is not null && Preferences.Has(RecordFilename) ? Preferences.GetInt(RecordFilename) : null;

    /// <summary>Result of the recorded match for the player who recorded it; empty if unknown.</summary>
    public string ResultText => (Place, (LevelMode?)head?.Start.@params!.mode) switch
    {
        (null, _) => "",
        (0, _) => StringMgr.GetWord(HistoryBattleLogModule.LeftEarly),
        (var place, LevelMode.Team or LevelMode.Rank or LevelMode.OverThrowBattle) => StringMgr.GetStrByID(eStringTypeEnum.UI, place == 1 ? Won : Lost),
        var (place, _) => string.Format(CultureInfo.InvariantCulture, StringMgr.GetStrByID(eStringTypeEnum.UI, PlaceText), place),
    };
}
