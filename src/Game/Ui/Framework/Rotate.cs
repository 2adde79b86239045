namespace DravGame;

/// <summary>Rotates its object about the vertical axis without end.</summary>
public sealed class Rotate : SceneComponent
{
    const float DegreesASecond = 100;

    Vec3 angle;

    public override void OnFirstFrame() => angle = Placement.Angles;
    public override void OnFrame() => Placement.Angles = angle = angle with { Y = angle.Y + DegreesASecond * Clock.FrameTime };
}
