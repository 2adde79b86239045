namespace DravGame;

/// <summary>
/// AI of computer heroes in a player's first matches of the growth mode. Heroes walk to the player only while their level is not above the player's, and hunt
/// no enemies far above their own level.
/// </summary>
public sealed class IOFirstHeroAI(Character owner) : IOHerorAI(owner)
{
    const int LeastLevel = 3, StrongLevel = 10, FirstHunter = 1, SecondHunter = 2;

    /// <summary>Number of levels by which a hunted enemy may be above the hero.</summary>
    const int LevelsAhead = 2;

    /// <summary>Number of levels by which a hunted enemy may be below the hero.</summary>
    const int LevelsBehind = 99;

    readonly EnemyWithIOLevel enemyWithIOLevel = new(null, -LevelsAhead, LevelsBehind);

    public bool IsPathToActiveCharFirstAI() => GetActiveChar() is { Level: >= LeastLevel } player && player.Level >= Owner.Level
        && (player.Level >= StrongLevel || Owner.CharacterID is FirstHunter or SecondHunter);

    public void FindEnemyWithIOLevel() => SearchPathTarget.AddDecorator(enemyWithIOLevel);
}
