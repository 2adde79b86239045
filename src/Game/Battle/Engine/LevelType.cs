namespace DravGame;

/// <summary>Whether a match is played normally, taught as a lesson, replayed or watched.</summary>
public enum LevelType
{
    Normal,
    Teaching,
    Replay,
    Watching,
}
