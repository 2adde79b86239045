namespace DravGame;

/// <summary>The role in which a character is spawned.</summary>
public enum CharacterType
{
    All,
    Player,
    Virtual,
    Summon,
    Monster,
    Shield,
}
