using System;

namespace DravGame;

/// <summary>Hands its callback a swinging offset that dies away.</summary>
public sealed class ShakeTimer : Timer
{
    public delegate void ShakeFunc(float _fOffset);

    readonly float m_fShackTime, m_fFrequency, m_fAccl;
    readonly bool m_bPositive;
    readonly ShakeFunc? m_kFunc;
    float m_fCurShackTime, m_fAmplitude;

    /// <param name="_fFrequency">Swings a second.</param>
    /// <param name="_fAccl">Change of the amplitude a second; once it reaches 0 it stays there.</param>
    public ShakeTimer(float _fTriggerTime, float _fShackTime, float _fAmplitude, float _fFrequency, float _fAccl,
        ShakeFunc? _kFunc) : base(_fTriggerTime, _fShackTime)
    {
        m_fShackTime = _fShackTime;
        m_fAmplitude = _fAmplitude;
        m_fFrequency = _fFrequency;
        m_fAccl = _fAccl;
        m_bPositive = _fAmplitude >= 0;
        m_kFunc = _kFunc;
    }

    protected override void OnUpdate(float _fDeltaTime)
    {
        float offset = 0;
        if (m_fCurShackTime < m_fShackTime)
        {
            float swing = MathF.Sin(m_fCurShackTime * (m_fFrequency * MathF.Tau));
            m_fAmplitude += m_fAccl * _fDeltaTime;
            if (m_bPositive ? m_fAmplitude <= 0 : m_fAmplitude >= 0) m_fAmplitude = 0;
            offset = swing * m_fAmplitude;
        }
        m_fCurShackTime += _fDeltaTime;
        m_kFunc?.Invoke(offset);
    }
}
