using System.Collections.Generic;

namespace DravGame;

/// <summary>An empty component that is only here because scenes name it.</summary>
public sealed class SettleBattleLog : SceneComponent;

/// <summary>A past match as the history shows it.</summary>
public sealed class SettlementLog
{
    /// <summary>Camps in the order of the result, the winner first.</summary>
    public List<int> CampRank = [];

    public int MapID;
    public int Mode;
    public List<DravBattlePlayer> BattlePlayerList = [];

    /// <summary>Name of the mode, two line breaks, then day and time of the match.</summary>
    public string BattleTime = "";

    /// <summary>The player's result: won or lost, a place or a score.</summary>
    public string? BattleResult;

    /// <summary>Index of the player in <see cref="BattlePlayerList"/>.</summary>
    public int SelfIndex;

    /// <summary>True when the player stayed to the end of the match.</summary>
    public bool IsOver;

    public string ResultMapScore = "";
}
