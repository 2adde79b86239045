namespace DravGame.AI.BTAction;

/// <summary>Something that a computer player does for a while, such as walking to a place. It gives the orders of a frame at a time.</summary>
public abstract class BTActionBase(BtBaseAI? ai)
{
    /// <summary>Frames by which a wait may last longer.</summary>
    const int WaitSpread = 6;

    protected readonly WaitFrames waitFrames = new(15);

    /// <summary>Null for an action that only works out where to go.</summary>
    protected BtBaseAI? Ai { get; private set; } = ai;

    public Character AIOwner { get; set; } = ai?.Owner!;
    public bool IsRunning { get; protected set; }
    public AIBehaviourMode Type { get; set; }

    /// <summary>The character stays the one it was made for.</summary>
    public void SetOwner(BtBaseAI ai) => Ai = ai;

    /// <summary>True now and then, first at once. All who ask share the count.</summary>
    public virtual bool WaitFrames(int frames)
    {
        if (!waitFrames.Update()) return false;
        waitFrames.SetWaitFrame(frames + AIOwner.Engine.RandomGenerator.Range(0, WaitSpread));
        return true;
    }

    public virtual bool WaitFrames() => waitFrames.Update();

    public virtual void Reset() => waitFrames.Reset();
    public virtual void OnStart() => IsRunning = true;
    public abstract TreeStatus OnUpdate();
    public virtual void OnStop() => IsRunning = false;
}
