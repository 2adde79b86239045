using System.Linq;
using DravNet;

namespace DravGame;

/// <summary>All values from which a match is created. They do not change afterwards.</summary>
public sealed class BattleSetupInfo
{
    /// <summary>Largest number of players that a match accepts; no map holds so many.</summary>
    public const int MostPlayers = 200;

    const int ShortestFrame = 10, LongestFrame = 1000;

    public int MapID;

    /// <summary>The players of the match by index. Null for a seat that the server left out.</summary>
    public PlayerInfo?[] PlayerList = [];

    /// <summary>Index of the player whom this client plays or watches.</summary>
    public int MyPlayerIndex;

    public int RandomSeed;

    /// <summary>Length of a logic frame in milliseconds.</summary>
    public int FrameInterval;

    public LevelMode Mode;
    public LevelType Type;
    public long MainPlayerID;
    public int BattleID;
    public int MaxCamp;
    public int MaxPlayers;

    /// <summary>True when only the server ends the match.</summary>
    public bool SettleByServer;

    /// <summary>True for a training level, whose end always counts as leaving early.</summary>
    public bool IsTrainLevel;

    public bool OnlyOnePlayerPerCamp = true;

    public void Init(pb_battle_params battleParams, pb_battle battleInfo, LevelType type, long mainPlayerId)
    {
        MainPlayerID = mainPlayerId;
        Type = type;
        Mode = (LevelMode)battleParams.mode;
        BattleID = battleInfo.battle_id;
        MapID = battleParams.map_id;
        RandomSeed = battleParams.random_seed;
        FrameInterval = battleParams.frame_interval;
        MaxPlayers = battleParams.player_list.Count;
        MaxCamp = TableMapScriptable.Get()?.GetData(MapID)?.CampCount ?? 0;
        SeatPlayers(battleParams);
        OnlyOnePlayerPerCamp = PlayerList.Where(player => player is not null).GroupBy(player => player!.Camp).All(camp => camp.Count() == 1);
    }

    /// <summary>Returns the message with which a server would announce this match, for the replay file.</summary>
    public start_battle_toc Announce()
    {
        var start = new start_battle_toc
        {
            battle_info = new pb_battle { battle_id = BattleID },
            @params = new pb_battle_params { map_id = MapID, mode = (int)Mode, random_seed = RandomSeed, frame_interval = FrameInterval },
        };
        start.@params.player_list.AddRange(PlayerList.OfType<PlayerInfo>().Select(static player => player.Serialize()));
        return start;
    }

    /// <summary>Returns why the match cannot be played; null when it can. Servers and replay files may ask for anything.</summary>
    public string? FindFault()
    {
        if (TableMapScriptable.Get()?.GetData(MapID) is not { } map) return $"there is no map {MapID}";
        if (!BaseMapScript.IsKnown(map.MapScript)) return $"map {MapID} has no rules: there is no mode \"{map.MapScript}\"";
        if (TableMapUIScriptable.Get()?.GetData(map.MapMode) is null) return $"map {MapID} has no row of MapUI for its mode {map.MapMode}";
        if (FrameInterval is < ShortestFrame or > LongestFrame) return $"a frame of {FrameInterval} ms";
        if (PlayerList.Length > MostPlayers) return $"{PlayerList.Length} players";
        // A hero may have been taken out of the game since the match was recorded.
        if (Type == LevelType.Replay && PlayerList.FirstOrDefault(static player => player is not null
            && TableCharacterScriptable.Get()?.Containes(player.CharacterID) == false) is { } gone) return $"there is no hero {gone.CharacterID}";
        return PlayerList.FirstOrDefault(player => player is not null && (player.Camp < 0 || player.Camp > MaxCamp)) is { } lost
            ? $"player {lost.PlayerIndex} belongs to camp {lost.Camp} of {MaxCamp}"
            : null;
    }

    void SeatPlayers(pb_battle_params battleParams)
    {
        PlayerList = new PlayerInfo?[MaxPlayers];
        MyPlayerIndex = 0;
        foreach (pb_battle_player player in battleParams.player_list)
        {
            if ((uint)player.index >= (uint)MaxPlayers)
            {
                MDebug.LogError($"player {player.id} has the invalid index {player.index} in a match of {MaxPlayers} players");
                continue;
            }
            var info = new PlayerInfo();
            info.Deserialize(player);
            PlayerList[player.index] = info;
            if (info.PlayerID == MainPlayerID) MyPlayerIndex = player.index;
        }
    }
}
