using DravGame.Framework;

namespace DravGame;

/// <summary>The objects under which the visible side of a map hangs.</summary>
public sealed partial class MapDataPresentation : Singleton<MapDataPresentation>
{
    public SceneObject? RootPhysics { get; private set; }
}
