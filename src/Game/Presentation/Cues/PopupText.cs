namespace DravGame;

/// <summary>A number that springs out of a character.</summary>
public partial class PopupText : PoolCtrl
{
    /// <summary>Weak devices do without.</summary>
    public static bool EnablePopupText { get; set; } = true;

    public static void PreLoad() { }

    /// <param name="exp">Experience, which rises from the head instead of flying off.</param>
    public static void Create(string path, Vec3 position, Vec3 impactDirection, float numValue, bool exp) { }
}
