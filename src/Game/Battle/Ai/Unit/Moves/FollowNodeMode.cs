namespace DravGame;

/// <summary>In which order an agent walks over its points.</summary>
public enum FollowNodeMode
{
    Once,
    Loop,

    /// <summary>There and back; the first point comes twice in a row.</summary>
    Pingpong,

    /// <summary>None.</summary>
    Num,
}
