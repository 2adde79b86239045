using DravGame.Framework;
using Pellmar;

namespace DravGame;

/// <summary>The parent objects for everything that is visible in a match.</summary>
public sealed class MapDataPresentation : Singleton<MapDataPresentation>
{
    public static bool ShowDecorations = true;

    public SceneObject? Root { get; private set; }
    public SceneObject? RootPhysics { get; private set; }
    public SceneObject? RootActor { get; private set; }
    public SceneObject? RootItem { get; private set; }
    public SceneObject? RootCmt { get; private set; }
    public SceneObject? RootUI { get; private set; }
    public SceneObject? RootPopup { get; private set; }
    public SceneObject? RootHalo { get; private set; }
    public SceneObject? RootHUD { get; private set; }

    public SceneObject? ArtSceneRoot { get; private set; }
    public SceneObject? GroundRoot { get; private set; }
    public SceneObject? GeometryRoot { get; private set; }
    public SceneObject? BackgroundRoot { get; private set; }
    public SceneObject? LightingRoot { get; private set; }
    public SceneObject? SFXRoot { get; private set; }
    public SceneObject? Decorations { get; private set; }

    /// <summary>Parent of buildings. Null unless a script sets it, since buildings stand with the rest of the map.</summary>
    public SceneObject? Building { get; set; }

    /// <summary>Parent of grass. Null unless a script sets it, since grass stands with the rest of the map.</summary>
    public SceneObject? Grass { get; set; }

    public HUDManager? HudMgr => RootHUD.Live()?.Get<HUDManager>();

    /// <summary>Finds the parent objects for everything that is visible in a match, and creates those that are missing. Called for each battle scene.</summary>
    public void CreateRootNodes()
    {
        Root = ZolvUtils.GetRoot("Root");
        RootPhysics = ZolvUtils.GetRoot(GameConst.RootNodePhysics);
        RootActor = ZolvUtils.GetRoot(GameConst.RootNodeActor);
        RootItem = ZolvUtils.GetRoot(GameConst.RootNodeItem);
        RootCmt = ZolvUtils.GetRoot("Root-CMT");
        RootUI = ZolvUtils.GetRoot(GameConst.RootNodeUI);
        RootPopup = CreateUi(GameConst.UIRootPopup, "UI-Root-Popup");
        RootHalo = CreateUi(GameConst.UIRootHalo, "UI-Root-Halo");
        RootHUD = CreateUi(GameConst.UIRootHUD, "UI-Root-HUD");

        ArtSceneRoot = ZolvUtils.GetRoot("Art");
        GroundRoot = ZolvUtils.GetRoot("Ground", ArtSceneRoot);
        GeometryRoot = ZolvUtils.GetRoot("Geometry", ArtSceneRoot);
        BackgroundRoot = ZolvUtils.GetRoot("Background", ArtSceneRoot);
        LightingRoot = ZolvUtils.GetRoot("Lights", ArtSceneRoot);
        SFXRoot = ZolvUtils.GetRoot("Effects", ArtSceneRoot);
        Decorations = ZolvUtils.GetRoot("Decorations", ArtSceneRoot);
        Decorations.Active = ShowDecorations;
    }

    /// <summary>Shows or hides the match. It stays hidden while its scene is being loaded.</summary>
    public void SetArtResourceVisible(bool visible)
    {
        if (Root.Live() is { } root) root.Active = visible;
        if (RootActor.Live() is { } actors) actors.Active = visible;
    }

    SceneObject? CreateUi(string template, string name)
    {
        SceneObject? made = TemplateHelper.InstantiateAndReset(template, RootUI!.Placement);
        if (made is not null) made.Name = name;
        return made;
    }
}
