namespace DravGame;

/// <summary>Shows and hides models by changing their layer: a hidden model keeps running, but no camera draws it. Inactive objects keep their layer.</summary>
public static class GameObjectHelper
{
    /// <summary>Plays an effect from its beginning, by switching its object off and on.</summary>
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

    /// <summary>
    /// Shows or hides one object, without its children. When shown, it always gets the ordinary visible layer, even if its tag names the layer for shadow
    /// casters or distortion effects.
    /// </summary>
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

    /// <summary>Hides an object that is attached to a model while the model is hidden, and shows it otherwise.</summary>
    /// <param name="isShow">True to leave the object as it is, so that it can stay visible on a hidden model.</param>
    public static void SetLayerByParent(Placement child, Placement parent, bool isShow, bool isMainCharBlind)
    {
        if (!isShow) SetVisibleRecursively(child, parent.Object.Layer != LayerManager.ID.VisualLayerInvisible);
    }
}
