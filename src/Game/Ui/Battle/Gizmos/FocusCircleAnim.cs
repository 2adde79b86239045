namespace DravGame;

/// <summary>Rotates the ring around the target's head, and lets it grow and shrink.</summary>
public sealed class FocusCircleAnim : SceneComponent
{
    /// <summary>Degrees that the ring around the target's head turns in a second.</summary>
    public float RotateSpeed;
    /// <summary>Number of times in a second that the ring around the target's head runs through <see cref="ScaleCurve"/>.</summary>
    public float ScaleSpeed;

    /// <summary>Scale of the ring around the target's head over one cycle of the animation, whose time goes from 0 to 1.</summary>
    public Curve? ScaleCurve;

    float curRotZ, curScaleTime;

    public override void OnFrame()
    {
        curRotZ = (curRotZ + RotateSpeed * Clock.FrameTime) % 360;
        Placement.LocalAngles = new Vec3(0, 0, curRotZ);
        curScaleTime += ScaleSpeed * Clock.FrameTime;
        while (curScaleTime > 1) curScaleTime--;
        if (ScaleCurve is null) return;
        float scale = ScaleCurve.At(curScaleTime);
        Placement.LocalScale = new Vec3(scale, scale, 1);
    }
}
