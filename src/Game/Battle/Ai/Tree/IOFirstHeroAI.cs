namespace DravGame;

/// <summary>Seeks the human player of a first match, once that one is strong enough.</summary>
public sealed class IOFirstHeroAI(Character owner) : IOHerorAI(owner)
{
    const int LeastLevel = 3, StrongLevel = 10, FirstHunter = 1, SecondHunter = 2;

    public bool IsPathToActiveCharFirstAI() => GetActiveChar() is { Level: >= LeastLevel } player && player.Level >= Owner.Level
        && (player.Level >= StrongLevel || Owner.CharacterID is FirstHunter or SecondHunter);
}
