namespace DravGame;

/// <summary>
/// Waits for a number of logic frames, again and again. Update returns true at its first call, and then whenever a wait is over. The frame that ends a wait
/// also counts as the first one of the next wait.
/// </summary>
public sealed class WaitFrames
{
    public delegate void EndFunc();

    public EndFunc? WaitFramesEndFunc;
    bool isStart;
    int curFrame;
    int waitFrame;

    public WaitFrames(int waitFrame) => Init(waitFrame, null);
    public WaitFrames(VFixedPoint seconds, EndFunc? endFunc) => Init(Frames(seconds), endFunc);

    public void Init(int waitFrame, EndFunc? endFunc)
    {
        curFrame = 1;
        isStart = true;
        this.waitFrame = waitFrame;
        WaitFramesEndFunc = endFunc;
    }

    public int CurFrame => curFrame;
    public int WaitFrame => waitFrame;
    public int LeftFrame => waitFrame - curFrame;
    public VFixedPoint LeftSecond => VFixedPoint.Create(LeftFrame) / VFixedPoint.Create(GameConst.BattleEngineTicksInSecond);
    public int LeftWholeSecond => LeftFrame / GameConst.BattleEngineTicksInSecond;
    public bool IsWholeSecond => LeftFrame % GameConst.BattleEngineTicksInSecond == 0;

    public void Reset() => curFrame = 1;

    /// <summary>Sets whether the next update returns true at once, without a wait.</summary>
    public void SetRunStart(bool start) => isStart = start;

    public void SetWaitFrame(int frames) => waitFrame = frames;
    public void SetWaitSecond(VFixedPoint seconds) => waitFrame = Frames(seconds);

    public bool Update()
    {
        if (isStart)
        {
            isStart = false;
            return true;
        }
        if (++curFrame < waitFrame) return false;
        WaitFramesEndFunc?.Invoke();
        curFrame = 1;
        return true;
    }

    static int Frames(VFixedPoint seconds) => (int)(seconds * VFixedPoint.Create(GameConst.BattleEngineTicksInSecond)).ToInt;
}
