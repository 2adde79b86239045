namespace DravGame;

/// <summary>Where the screen shows a tip about the match.</summary>
public enum TipsType
{
    common,
    LeftHint,
}
