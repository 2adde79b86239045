namespace DravGame;

/// <summary>Removes its object when it has been seen for long enough.</summary>
public sealed class HeadShootMark : SceneComponent
{
    const float Life = 3;

    float lifeSpan;

    public override void OnCreated() => lifeSpan = Life;

    public override void OnFrame()
    {
        lifeSpan -= Clock.FrameTime;
        if (lifeSpan < 0) Object.DestroyNow();
    }
}
