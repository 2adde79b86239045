namespace DravGame;

/// <summary>
/// Moves the icon of a buff along with a character's name, and hides the icon after some seconds. A component for icons in templates of
/// <see cref="SkillBuffMonitor"/>.
/// </summary>
public sealed class SkillBuffFollower : SceneComponent
{
    [NotSaved] public Placement? Target;

    /// <summary>Seconds until the icon of the buff disappears.</summary>
    public float TimeLeft;

    public override void OnLateFrame()
    {
        TimeLeft -= LockstepManager.CountdownStep;
        bool isShown = TimeLeft > 0 && Target.Live() is not null;
        Placement.LocalScale = isShown ? Vec3.One : Vec3.Zero;
        if (isShown) Placement.LocalPosition = Target!.LocalPosition;
    }
}
