namespace DravGame;

/// <summary>On every pooled scene object: knows the way back to its pool.</summary>
public class PoolCtrl : SceneComponent
{
    public delegate bool ReleaseFunc(SceneObject _kObject);

    ReleaseFunc? releaseFunc;
    bool isInitialized;

    public void SetReleaseFunc(ReleaseFunc? _kReleaseFunc) => releaseFunc = _kReleaseFunc;

    /// <summary>Runs after those that are set already.</summary>
    public void AddReleaseFunc(ReleaseFunc? _kReleaseFunc) => releaseFunc += _kReleaseFunc;

    /// <summary>In use: between <see cref="Initialize"/> and <see cref="Release"/>.</summary>
    public bool IsInitialized() => isInitialized;

    public virtual void Initialize() => isInitialized = true;

    public virtual void Release()
    {
        if (!isInitialized) MDebug.LogError("Release error!");
        else if (releaseFunc is null) MDebug.LogError("m_kReleaseFunc == null");
        else releaseFunc(Object);
        isInitialized = false;
    }

    public override void OnFrame() => OnUpdate(Clock.FrameTime);

    protected virtual bool OnUpdate(float _fDeltaTime) => true;
}
