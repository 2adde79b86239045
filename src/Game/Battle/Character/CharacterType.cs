namespace DravGame;

/// <summary>What a character is spawned as.</summary>
public enum CharacterType
{
    All,
    Player,
    Virtual,
    Summon,
    Monster,
    Shield,
}
