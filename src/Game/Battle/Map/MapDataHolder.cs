using System.Collections.Generic;

namespace DravGame;

/// <summary>What the scene of a map places for the match.</summary>
public partial class MapDataHolder : SceneComponent
{
    /// <summary>That of the loaded map.</summary>
    public static MapDataHolder? Instance { get; set; }

    /// <summary>Of the players' map marks; each is given once.</summary>
    public List<Colour> MapMarkColors = [];

    public T? GetMapEvent<T>(EventType eventType) where T : BaseMapEvent => null;
}
