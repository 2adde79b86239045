namespace DravGame;

/// <summary>Draws where the weapon in hand is aimed.</summary>
public partial class WeaponGizmo : SceneComponent
{
    /// <summary>Where hidden marks wait.</summary>
    public static readonly Vec3 DummyPos = new(10000, 0, 0);

    /// <summary>Marks on the ground lie this high above the feet.</summary>
    public static float DefaultGizmoYOffset = 0.1f;
}
