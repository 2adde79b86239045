namespace DravGame;

/// <summary>How a match is run.</summary>
public enum LevelType
{
    Normal,
    Teaching,
    Replay,
    Watching,
}
