namespace DravGame;

/// <summary>
/// Lets a buff's icon follow a character's name for some seconds. Templates add this to the second row of icons in <see cref="SkillBuffMonitor"/>.
/// </summary>
public sealed class SkillBuffFollower : SceneComponent
{
    [NotSaved] public Placement? Target;

    /// <summary>Seconds until the icon of the buff disappears.</summary>
    public float TimeLeft;

    public override void OnLateFrame()
    {
        TimeLeft -= Clock.FrameTime;
        bool isShown = TimeLeft > 0 && Target.Live() is not null;
        Placement.LocalScale = isShown ? Vec3.One : Vec3.Zero;
        if (isShown) Placement.LocalPosition = Target!.LocalPosition;
    }
}
