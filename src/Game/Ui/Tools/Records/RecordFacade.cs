using System;
using System.Globalization;
using System.IO;
using System.Linq;
using DravGame.Record;
using DravNet;
using Engine.Platform;

namespace DravGame;

/// <summary>A recorded match, by the name of its file (battle, build, kind, time, player's name and id) and by what it begins with.</summary>
public sealed class RecordFacade
{
    public const string DatePattern = "{0}/{1}/{2}:{3}";

    const string Kind = "Record";
    const int FramesASecond = 15;
    const int Won = 11, Lost = 12, PlaceText = 10120;

    public string RecordFilepath = "", RecordFilename = "", BattleId = "", Build = "", Date = "", PlayerName = "";
    public string? LogFilepath;
    public long PlayerId;

    /// <summary>Seconds.</summary>
    public int BattleTime;

    public bool IsChosen;

    /// <summary>Null where the file is damaged.</summary>
    RecordHead? head;

    /// <summary>Null for a file that cannot be read.</summary>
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
            // Whoever plays it is told.
        }
        // Old names lack the build. That of the player may hold more of the signs that part them.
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

    /// <summary>Who recorded it.</summary>
    public pb_battle_player? Player => head?.Start.@params!.player_list.FirstOrDefault(player => player.id == PlayerId);

    /// <summary>How the match ended for who recorded it, 1 being victory; 0 when it was broken off. Only this machine knows.</summary>
    int? Place => head is not null && Preferences.Has(RecordFilename) ? Preferences.GetInt(RecordFilename) : null;

    /// <summary>For who recorded it; empty where the record does not tell.</summary>
    public string ResultText => (Place, (LevelMode?)head?.Start.@params!.mode) switch
    {
        (null, _) => "",
        (0, _) => StringMgr.GetWord(HistoryBattleLogModule.LeftEarly),
        (var place, LevelMode.Team or LevelMode.Rank) => StringMgr.GetStrByID(eStringTypeEnum.UI, place == 1 ? Won : Lost),
        var (place, _) => string.Format(CultureInfo.InvariantCulture, StringMgr.GetStrByID(eStringTypeEnum.UI, PlaceText), place),
    };
}
