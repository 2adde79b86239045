using DravGame.Framework;

namespace DravGame;

/// <summary>Lives for the whole run and ticks what does.</summary>
[FrameOrder(-100)]
public partial class MainLoop : SingletonBehaviour<MainLoop>
{
    const float m_fFPSUpdateInterval = 0.5f;

    float m_fFastInterval;
    int m_iFrames;

    /// <summary>Figures for those who work on the game.</summary>
    public bool ShowDebugInfo = true;

    /// <summary>Rendered frames a second, measured twice a second.</summary>
    public float FPS { get; private set; }

    public void ChangeProcState(E_ProcType type) => ctrl.changeProc(type);

    public override void OnFrame()
    {
        GameProcessManager.Instance.Update(Clock.FrameTime);
        SampleFrameRate(Clock.RealTime);
    }

    void SampleFrameRate(float now)
    {
        m_iFrames++;
        if (now <= m_fFastInterval + m_fFPSUpdateInterval) return;
        FPS = m_iFrames / (now - m_fFastInterval);
        m_iFrames = 0;
        m_fFastInterval = now;
    }
}
