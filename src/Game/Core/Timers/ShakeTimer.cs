using System;

namespace DravGame;

/// <summary>Hands its callback a swinging offset that dies away.</summary>
public sealed class ShakeTimer : Timer
{
    public delegate void ShakeFunc(float _fOffset);

    readonly float fShackTime, fFrequency, fAccl;
    readonly bool bPositive;
    readonly ShakeFunc? kFunc;
    float fCurShackTime, fAmplitude;

    /// <param name="_fFrequency">Swings a second.</param>
    /// <param name="_fAccl">Change of the amplitude a second; once it reaches 0 it stays there.</param>
    public ShakeTimer(float _fTriggerTime, float _fShackTime, float _fAmplitude, float _fFrequency, float _fAccl,
        ShakeFunc? _kFunc) : base(_fTriggerTime, _fShackTime)
    {
        fShackTime = _fShackTime;
        fAmplitude = _fAmplitude;
        fFrequency = _fFrequency;
        fAccl = _fAccl;
        bPositive = _fAmplitude >= 0;
        kFunc = _kFunc;
    }

    protected override void OnUpdate(float _fDeltaTime)
    {
        float offset = 0;
        if (fCurShackTime < fShackTime)
        {
            float swing = MathF.Sin(fCurShackTime * (fFrequency * MathF.Tau));
            fAmplitude += fAccl * _fDeltaTime;
            if (bPositive ? fAmplitude <= 0 : fAmplitude >= 0) fAmplitude = 0;
            offset = swing * fAmplitude;
        }
        fCurShackTime += _fDeltaTime;
        kFunc?.Invoke(offset);
    }
}
