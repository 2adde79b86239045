namespace DravGame;

/// <summary>Order in which an agent walks over a list of points.</summary>
public enum FollowNodeMode
{
    Once,
    Loop,

    /// <summary>The character walks to the last point, back to the first, and so on. After each return it visits the first point a second time.</summary>
    Pingpong,

    /// <summary>Mode of an agent that has no list of points to walk over.</summary>
    Num,
}
