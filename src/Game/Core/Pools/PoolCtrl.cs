namespace DravGame;

/// <summary>On every pooled scene object: knows the way back to its pool.</summary>
public class PoolCtrl : SceneComponent
{
    public delegate bool ReleaseFunc(SceneObject _kObject);

    ReleaseFunc? m_kReleaseFunc;
    bool m_bInitialized;

    public void SetReleaseFunc(ReleaseFunc? _kReleaseFunc) => m_kReleaseFunc = _kReleaseFunc;

    /// <summary>Runs after those that are set already.</summary>
    public void AddReleaseFunc(ReleaseFunc? _kReleaseFunc) => m_kReleaseFunc += _kReleaseFunc;

    /// <summary>In use: between <see cref="Initialize"/> and <see cref="Release"/>.</summary>
    public bool IsInitialized() => m_bInitialized;

    public virtual void Initialize() => m_bInitialized = true;

    public virtual void Release()
    {
        if (!m_bInitialized) MDebug.LogError("Release error!");
        else if (m_kReleaseFunc is null) MDebug.LogError("m_kReleaseFunc == null");
        else m_kReleaseFunc(Object);
        m_bInitialized = false;
    }

    public override void OnFrame() => OnUpdate(Clock.FrameTime);

    protected virtual bool OnUpdate(float _fDeltaTime) => true;
}
