namespace DravGame;

/// <summary>The fog over what the viewer's side does not see.</summary>
public partial class FOWSystem : SceneComponent
{
    public static FOWSystem? instance;

    /// <summary>What shows the fog.</summary>
    public SceneObject? DisplayQuad;

    /// <summary>Of ground that was seen before.</summary>
    public Colour ExploredColor { get; set; }
}
