namespace DravGame;

/// <summary>
/// Counts logic frames. Rings on its first update, then on every one that completes the wait;
/// that one also counts as the first of the next wait.
/// </summary>
public sealed class WaitFrames
{
    public delegate void EndFunc();

    public EndFunc? WaitFramesEndFunc;
    bool m_isStart;
    int m_curFrame;
    int m_waitFrame;

    public WaitFrames(int waitFrame) => Init(waitFrame, null);
    public WaitFrames(VFixedPoint seconds, EndFunc? endFunc) => Init(Frames(seconds), endFunc);

    public void Init(int waitFrame, EndFunc? endFunc)
    {
        m_curFrame = 1;
        m_isStart = true;
        m_waitFrame = waitFrame;
        WaitFramesEndFunc = endFunc;
    }

    public int CurFrame => m_curFrame;
    public int WaitFrame => m_waitFrame;
    public int LeftFrame => m_waitFrame - m_curFrame;
    public VFixedPoint LeftSecond => VFixedPoint.Create(LeftFrame) / VFixedPoint.Create(GameConst.BattleEngineTicksInSecond);
    public int LeftWholeSecond => LeftFrame / GameConst.BattleEngineTicksInSecond;
    public bool IsWholeSecond => LeftFrame % GameConst.BattleEngineTicksInSecond == 0;

    public void Reset() => m_curFrame = 1;

    /// <summary>Without a start the first update counts like any other.</summary>
    public void SetRunStart(bool start) => m_isStart = start;

    public void SetWaitFrame(int frames) => m_waitFrame = frames;
    public void SetWaitSecond(VFixedPoint seconds) => m_waitFrame = Frames(seconds);

    public bool Update()
    {
        if (m_isStart)
        {
            m_isStart = false;
            return true;
        }
        if (++m_curFrame < m_waitFrame) return false;
        WaitFramesEndFunc?.Invoke();
        m_curFrame = 1;
        return true;
    }

    static int Frames(VFixedPoint seconds) => (int)(seconds * VFixedPoint.Create(GameConst.BattleEngineTicksInSecond)).ToInt;
}
