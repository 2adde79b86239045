namespace DravGame;

/// <summary>Removes its object when it has been seen for long enough.</summary>
public sealed class HeadShootMark : SceneComponent
{
    const float Life = 3;

    float _lifeSpan;

    public override void OnCreated() => _lifeSpan = Life;

    public override void OnFrame()
    {
        _lifeSpan -= Clock.FrameTime;
        if (_lifeSpan < 0) Object.DestroyNow();
    }
}
