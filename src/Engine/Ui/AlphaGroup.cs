namespace Engine.Ui;

/// <summary>Sets the opacity of everything on its object and below.</summary>
public sealed class AlphaGroup : SceneComponent
{
    public float Alpha = 1;

    /// <summary>False lets pointers pass through all widgets of the group. If true, even fully transparent widgets can be hit.</summary>
    public bool TakesHits = true;

    /// <summary>True for a group that ignores the settings of the groups above it.</summary>
    public bool IgnoresParents;
}
