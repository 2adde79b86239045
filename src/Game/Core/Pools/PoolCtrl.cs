namespace DravGame;

/// <summary>Component of every pooled scene object; returns the object to its pool.</summary>
public class PoolCtrl : SceneComponent
{
    public delegate bool ReleaseFunc(SceneObject spawned);

    ReleaseFunc? releaseFunc;
    bool isInitialized;

    public void SetReleaseFunc(ReleaseFunc? release) => releaseFunc = release;

    /// <summary>Adds a function that is called when the pooled object is released, after the functions that are already set.</summary>
    public void AddReleaseFunc(ReleaseFunc? release) => releaseFunc += release;

    /// <summary>True while the pooled object is in use, from <see cref="Initialize"/> to <see cref="Release"/>.</summary>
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
