namespace DravGame;

/// <summary>On whatever sees: lifts the fog around it.</summary>
public partial class FOWRevealer : SceneComponent
{
    /// <summary>X: within it nothing hides. Y: as far as it sees.</summary>
    public Vec2 range { get; set; }

    /// <summary>Of the eyes, above the ground.</summary>
    public float height { get; set; } = 1.5f;

    /// <summary>The fog is drawn around this one.</summary>
    public void SetMainRevealer() { }
}
