namespace DravGame;

/// <summary>Removes the mark of a headshot after three seconds.</summary>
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
