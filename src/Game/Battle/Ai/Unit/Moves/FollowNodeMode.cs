namespace DravGame;

/// <summary>Order in which an agent walks over a list of points.</summary>
public enum FollowNodeMode
{
    Once,
    Loop,

    /// <summary>Walks to the last point and back. The first point comes twice in a row.</summary>
    Pingpong,

    /// <summary>No mode.</summary>
    Num,
}
