namespace DravGame;

/// <summary>Kinds of matches, such as team and survival matches. Several game modes can be of the same kind.</summary>
public enum LevelMode
{
    Team = 1,
    IO = 2,
    OverThrowBattle = 3,
    Rank = 4,
    Survival = 5,
    Teaching = 6,
}
