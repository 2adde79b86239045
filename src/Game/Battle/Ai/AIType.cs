namespace DravGame;

/// <summary>Why a character is played by the computer.</summary>
public enum AIType
{
    /// <summary>A hero whose player is absent, or never was.</summary>
    HangUpAI,

    /// <summary>A monster, by the name in its row.</summary>
    MonsterAI,
}
