namespace DravGame;

/// <summary>The family of modes a match belongs to.</summary>
public enum LevelMode
{
    Team = 1,
    IO = 2,
    OverThrowBattle = 3,
    Rank = 4,
    Survival = 5,
    Teaching = 6,
}
