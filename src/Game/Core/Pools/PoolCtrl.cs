namespace DravGame;

/// <summary>On every pooled scene object: knows the way back to its pool.</summary>
public class PoolCtrl : SceneComponent
{
    public delegate bool ReleaseFunc(SceneObject _kObject);

    ReleaseFunc? kReleaseFunc;
    bool bInitialized;

    public void SetReleaseFunc(ReleaseFunc? _kReleaseFunc) => kReleaseFunc = _kReleaseFunc;

    /// <summary>Runs after those that are set already.</summary>
    public void AddReleaseFunc(ReleaseFunc? _kReleaseFunc) => kReleaseFunc += _kReleaseFunc;

    /// <summary>In use: between <see cref="Initialize"/> and <see cref="Release"/>.</summary>
    public bool IsInitialized() => bInitialized;

    public virtual void Initialize() => bInitialized = true;

    public virtual void Release()
    {
        if (!bInitialized) MDebug.LogError("Release error!");
        else if (kReleaseFunc is null) MDebug.LogError("m_kReleaseFunc == null");
        else kReleaseFunc(Object);
        bInitialized = false;
    }

    public override void OnFrame() => OnUpdate(Clock.FrameTime);

    protected virtual bool OnUpdate(float _fDeltaTime) => true;
}
