namespace DravGame;

/// <summary>Lets an icon follow a character's name for some seconds. Templates put it on the places of the second row of <see cref="SkillBuffMonitor"/>.</summary>
public sealed class SkillBuffFollower : SceneComponent
{
    [NotSaved] public Placement? Target;

    /// <summary>Seconds.</summary>
    public float TimeLeft;

    public override void OnLateFrame()
    {
        TimeLeft -= Clock.FrameTime;
        bool isShown = TimeLeft > 0 && Target.Live() is not null;
        Placement.LocalScale = isShown ? Vec3.One : Vec3.Zero;
        if (isShown) Placement.LocalPosition = Target!.LocalPosition;
    }
}
