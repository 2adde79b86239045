using System.Collections.Generic;

namespace DravGame;

/// <summary>Records the players whom the server has found idle.</summary>
public sealed class BehaviourStats
{
    public readonly List<int> negativePlayers = [];

    public void AddNegativePlayer(int playerIndex) => negativePlayers.Add(playerIndex);
    public bool IsPlayerNegativeAFK(int playerIndex) => negativePlayers.Contains(playerIndex);
}
