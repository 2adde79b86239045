namespace DravGame;

/// <summary>Plays a hero in somebody's first matches: the strong come to the human player, and nobody hunts those far above him.</summary>
public sealed class IOFirstHeroAI(Character owner) : IOHerorAI(owner)
{
    const int LeastLevel = 3, StrongLevel = 10, FirstHunter = 1, SecondHunter = 2;

    /// <summary>How many levels prey may be ahead, and behind.</summary>
    const int LevelsAhead = 2, LevelsBehind = 99;

    readonly EnemyWithIOLevel enemyWithIOLevel = new(null, -LevelsAhead, LevelsBehind);

    public bool IsPathToActiveCharFirstAI() => GetActiveChar() is { Level: >= LeastLevel } player && player.Level >= Owner.Level
        && (player.Level >= StrongLevel || Owner.CharacterID is FirstHunter or SecondHunter);

    public void FindEnemyWithIOLevel() => SearchPathTarget.AddDecorator(enemyWithIOLevel);
}
