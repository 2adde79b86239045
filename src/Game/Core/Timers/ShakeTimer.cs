using System;

namespace DravGame;

/// <summary>Hands its callback a swinging offset that dies away.</summary>
public sealed class ShakeTimer : Timer
{
    public delegate void ShakeFunc(float _fOffset);

    readonly float shakeTime, frequency, acceleration;
    readonly bool isPositive;
    readonly ShakeFunc? func;
    float curShakeTime, amplitude;

    /// <param name="_fFrequency">Swings a second.</param>
    /// <param name="_fAccl">Change of the amplitude a second; once it reaches 0 it stays there.</param>
    public ShakeTimer(float _fTriggerTime, float _fShackTime, float _fAmplitude, float _fFrequency, float _fAccl,
        ShakeFunc? _kFunc) : base(_fTriggerTime, _fShackTime)
    {
        shakeTime = _fShackTime;
        amplitude = _fAmplitude;
        frequency = _fFrequency;
        acceleration = _fAccl;
        isPositive = _fAmplitude >= 0;
        func = _kFunc;
    }

    protected override void OnUpdate(float _fDeltaTime)
    {
        float offset = 0;
        if (curShakeTime < shakeTime)
        {
            float swing = MathF.Sin(curShakeTime * (frequency * MathF.Tau));
            amplitude += acceleration * _fDeltaTime;
            if (isPositive ? amplitude <= 0 : amplitude >= 0) amplitude = 0;
            offset = swing * amplitude;
        }
        curShakeTime += _fDeltaTime;
        func?.Invoke(offset);
    }
}
