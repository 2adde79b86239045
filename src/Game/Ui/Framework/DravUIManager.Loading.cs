namespace DravGame;

public sealed partial class DravUIManager
{
    /// <summary>A loading screen hides everything.</summary>
    public bool IsLoading { get; set; }

    public SceneObject? LoadingPanel;
}
