namespace DravGame;

/// <summary>On every pooled scene object: knows the way back to its pool.</summary>
public class PoolCtrl : SceneComponent
{
    public delegate bool ReleaseFunc(SceneObject spawned);

    ReleaseFunc? releaseFunc;
    bool isInitialized;

    public void SetReleaseFunc(ReleaseFunc? release) => releaseFunc = release;

    /// <summary>Called after the functions that are set already.</summary>
    public void AddReleaseFunc(ReleaseFunc? release) => releaseFunc += release;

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

    protected virtual bool OnUpdate(float deltaTime) => true;
}
