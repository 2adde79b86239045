using DravGame.Framework;

namespace DravGame;

/// <summary>The objects under which the visible side of a map hangs.</summary>
public sealed partial class MapDataPresentation : Singleton<MapDataPresentation>
{
    public SceneObject? Root { get; private set; }
    public SceneObject? RootPhysics { get; private set; }
    public SceneObject? RootActor { get; private set; }
    public SceneObject? RootItem { get; private set; }
    public SceneObject? RootCmt { get; private set; }
    public SceneObject? RootUI { get; private set; }
    public SceneObject? RootHUD { get; private set; }

    /// <summary>Finds them in the scene or makes them.</summary>
    public void CreateRootNodes()
    {
        Root = ZolvUtils.GetRoot("Root");
        RootPhysics = ZolvUtils.GetRoot(GameConst.RootNodePhysics);
        RootActor = ZolvUtils.GetRoot(GameConst.RootNodeActor);
        RootItem = ZolvUtils.GetRoot(GameConst.RootNodeItem);
        RootCmt = ZolvUtils.GetRoot("Root-CMT");
        RootUI = ZolvUtils.GetRoot(GameConst.RootNodeUI);
    }
}
