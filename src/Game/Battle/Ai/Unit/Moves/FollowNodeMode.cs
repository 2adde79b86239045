namespace DravGame;

/// <summary>Order in which an agent walks over a list of points.</summary>
public enum FollowNodeMode
{
    Once,
    Loop,

    /// <summary>The character walks to the last point and back. The first point comes twice in a row.</summary>
    Pingpong,

    /// <summary>Mode of an agent that has no list of points to walk over.</summary>
    Num,
}
