using System;

namespace DravGame;

/// <summary>Timer that passes its callback an oscillating offset that fades out.</summary>
public sealed class ShakeTimer : Timer
{
    public delegate void ShakeFunc(float offset);

    readonly float shakeTime, frequency, acceleration;
    readonly bool isPositive;
    readonly ShakeFunc? func;
    float curShakeTime, amplitude;

    /// <param name="frequency">Oscillations per second.</param>
    /// <param name="acceleration">Change of the amplitude per second; an amplitude that has reached 0 stays there.</param>
    public ShakeTimer(float triggerTime, float shakeTime, float amplitude, float frequency, float acceleration,
        ShakeFunc? shake) : base(triggerTime, shakeTime)
    {
        this.shakeTime = shakeTime;
        this.amplitude = amplitude;
        this.frequency = frequency;
        this.acceleration = acceleration;
        isPositive = amplitude >= 0;
        func = shake;
    }

    protected override void OnUpdate(float deltaTime)
    {
        float offset = 0;
        if (curShakeTime < shakeTime)
        {
            float swing = MathF.Sin(curShakeTime * (frequency * MathF.Tau));
            amplitude += acceleration * deltaTime;
            if (isPositive ? amplitude <= 0 : amplitude >= 0) amplitude = 0;
            offset = swing * amplitude;
        }
        curShakeTime += deltaTime;
        func?.Invoke(offset);
    }
}
