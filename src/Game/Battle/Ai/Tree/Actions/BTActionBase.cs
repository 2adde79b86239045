namespace DravGame.AI.BTAction;

/// <summary>Base class of what a computer player does over several frames, such as walking to a place. Each update gives the orders for one frame.</summary>
public abstract class BTActionBase(BtBaseAI? ai)
{
    /// <summary>Upper limit, not included, of the random number of frames that is added to each wait of a computer player.</summary>
    const int WaitSpread = 6;

    protected readonly WaitFrames waitFrames = new(15);

    /// <summary>The AI that receives the action's orders; null when the caller reads them from the action.</summary>
    protected BtBaseAI? Ai { get; private set; } = ai;

    public Character AIOwner { get; set; } = ai?.Owner!;
    public bool IsRunning { get; protected set; }
    public AIBehaviourMode Type { get; set; }

    /// <summary>Sets the AI that receives the action's orders. The controlled character stays the same.</summary>
    public void SetOwner(BtBaseAI ai) => Ai = ai;

    /// <summary>
    /// Lets an AI do costly work only now and then: true on the first call, then each time after about the given number of calls. All callers share the
    /// action's counter.
    /// </summary>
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
