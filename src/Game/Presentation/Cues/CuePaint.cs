using System;
using Engine.Visuals;

namespace DravGame;

/// <summary>Gives a visible part of a cue the colour of the side that plays the cue, and lets the part fade.</summary>
public sealed class CuePaint : SceneComponent
{
    /// <summary>Share of white, from 0 to 1, that is mixed into the team colour of the character who plays the cue.</summary>
    public float Light;

    /// <summary>Whether this part of the cue takes the colour of the side instead of its own.</summary>
    public bool TakesSide = true;

    /// <summary>Seconds until this part of the cue has faded; 0 keeps it.</summary>
    public float Seconds;

    Drawable[] parts = [];
    float[] strengths = [];
    float age;

    /// <summary>Number of the rendered frame in which the part appeared. It is drawn at full strength then, however long the frame.</summary>
    int begunIn;

    public override void OnCreated()
    {
        parts = [.. Object.All<Drawable>()];
        strengths = Array.ConvertAll(parts, static part => part.Colour.A);
    }

    public override void OnEnabled()
    {
        begunIn = Clock.Frame;
        SetStrength(1);
    }

    public override void OnFrame()
    {
        if (Seconds <= 0 || begunIn == Clock.Frame) return;
        age += Clock.FrameTime;
        SetStrength(MathF.Max(0, 1 - age / Seconds));
    }

    public void Paint(Colour side)
    {
        if (!TakesSide) return;
        foreach (Drawable part in parts) part.Colour = Colour.Lerp(side, Colour.White, Light).WithAlpha(part.Colour.A);
    }

    void SetStrength(float share)
    {
        if (share == 1) age = 0;
        for (int i = 0; i < parts.Length; i++) parts[i].Colour = parts[i].Colour.WithAlpha(strengths[i] * share);
    }
}
