namespace Engine.Ui;

/// <summary>Dims everything on its object and below.</summary>
public sealed class AlphaGroup : SceneComponent
{
    public float Alpha = 1;

    /// <summary>False lets pointers through to what lies behind. Even what is fully see-through can be hit.</summary>
    public bool TakesHits = true;

    /// <summary>Ignores the opacity of groups above it.</summary>
    public bool IgnoresParents;
}
