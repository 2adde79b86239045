namespace DravGame;

/// <summary>Why a character is played by the computer.</summary>
public enum AIType
{
    /// <summary>A hero whose player is absent, or who never had a player.</summary>
    HangUpAI,

    /// <summary>A monster whose table row names an AI.</summary>
    MonsterAI,
}
