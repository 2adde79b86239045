namespace DravGame;

/// <summary>
/// Shows and hides models by moving them between layers: what is hidden goes on living, and no camera
/// draws it. What is switched off keeps its layer.
/// </summary>
public static class GameObjectHelper
{
    /// <summary>Plays an effect from its beginning, for effects begin when they are switched on.</summary>
    public static void Restart(this SceneObject? effect)
    {
        if (effect.Live() is not { } plays) return;
        plays.Active = false;
        plays.Active = true;
    }

    public static void SetLayerByVisible(Placement root, bool visible) => root.Object.Layer =
        !visible ? LayerManager.ID.VisualLayerInvisible
        : root.Object.Tag == "ShadowCaster" ? LayerManager.ID.ShadowCaster
        : root.Object.Tag == "DistortionFx" ? LayerManager.ID.Distortion
        : LayerManager.ID.VisualLayerVisible;

    public static void SetVisibleRecursively(Placement parent, bool visible)
    {
        SetLayerByVisible(parent, visible);
        for (int i = 0; i < parent.Children.Count; i++)
        {
            if (parent.Children[i] is { Object.ActiveInScene: true } child) SetVisibleRecursively(child, visible);
        }
    }

    /// <summary>For models without shadows and distortion: tags do not count.</summary>
    public static void SetLayerByVisibleOpt(Placement root, bool isVisible) =>
        root.Object.Layer = isVisible ? LayerManager.ID.VisualLayerVisible : LayerManager.ID.VisualLayerInvisible;

    public static void SetVisibleRecursivelyOpt(Placement? root, bool isVisible)
    {
        if (root.Live() is null) return;
        SetLayerByVisibleOpt(root!, isVisible);
        for (int i = 0; i < root!.Children.Count; i++)
        {
            if (root.Children[i] is { Object.ActiveInScene: true } child) SetVisibleRecursivelyOpt(child, isVisible);
        }
    }

    /// <summary>What is not shown for itself follows its parent. What bends the picture stays on its layer, or it would be drawn.</summary>
    public static void SetLayerByParent(Placement child, Placement parent, bool isShow, bool isMainCharBlind)
    {
        if (!isShow) SetVisibleRecursively(child, parent.Object.Layer != LayerManager.ID.VisualLayerInvisible);
    }
}
