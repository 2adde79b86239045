using System.Collections.Generic;

namespace DravGame;

/// <summary>Has no code of its own: scenes name it.</summary>
public sealed class SettleBattleLog : SceneComponent;

/// <summary>A past match as the history shows it.</summary>
public sealed class SettlementLog
{
    /// <summary>In the order in which they ended.</summary>
    public List<int> CampRank = [];

    public int MapID;
    public int Mode;
    public List<DravBattlePlayer> BattlePlayerList = [];

    /// <summary>The mode, two line breaks, day and time.</summary>
    public string BattleTime = "";

    /// <summary>The player's result: won or lost, a place or a score.</summary>
    public string? BattleResult;

    /// <summary>Where the player stands in the list.</summary>
    public int SelfIndex;

    /// <summary>The player stayed to the end.</summary>
    public bool IsOver;

    public string ResultMapScore = "";
}
