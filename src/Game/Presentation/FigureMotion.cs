using System;

namespace DravGame;

/// <summary>
/// Moves the rigid parts of a figure by what happens to it: the legs stride as far as it goes, the body bobs and
/// leans into the run and into curves, hands and weapon jump back with a shot.
/// </summary>
public sealed class FigureMotion : SceneComponent
{
    public Placement Body = null!, Head = null!, LegL = null!, LegR = null!, Hands = null!;
    public Placement? Cape;

    /// <summary>Units covered by a left and a right step.</summary>
    public float Stride = 1.9f;

    /// <summary>At this speed it runs with all its might.</summary>
    public float FullSpeed = 5;

    const float StillSpeed = 0.05f;

    Vec3 bodyRest, handsRest, last;
    float lastTurn, speed, turning, phase, kick;

    public void Kick(float strength = 1) => kick = strength;

    public override void OnCreated()
    {
        bodyRest = Body.LocalPosition;
        handsRest = Hands.LocalPosition;
    }

    public override void OnEnabled()
    {
        last = Placement.Position;
        lastTurn = Placement.Angles.Y;
        speed = turning = kick = 0;
    }

    public override void OnLateFrame()
    {
        if (Clock.FrameTime <= 0) return;
        Watch(Clock.FrameTime);
        float run = MathF.Min(speed / FullSpeed, 1.2f), swing = MathF.Sin(phase), breath = MathF.Sin(Clock.GameTime * 2.2f) * (1 - MathF.Min(run, 1));

        LegL.LocalAngles = new Vec3(swing * 48 * run, 0, 0);
        LegR.LocalAngles = new Vec3(-swing * 48 * run, 0, 0);
        Body.LocalPosition = bodyRest + Vec3.Up * (MathF.Abs(MathF.Cos(phase)) * 0.09f * run + breath * 0.012f);
        Body.LocalAngles = new Vec3(run * 11 - kick * 7, swing * 8 * run, -turning * 0.05f * run);
        Head.LocalAngles = new Vec3(-run * 7 + breath * 1.5f, -swing * 8 * run + turning * 0.06f, 0);
        Hands.LocalPosition = handsRest + new Vec3(0, breath * 0.01f + swing * swing * 0.03f * run, -kick * 0.16f);
        Hands.LocalAngles = new Vec3(run * -6 - kick * 12, -swing * 6 * run, 0);
        if (Cape.Live() is { } cape)
            cape.LocalAngles = new Vec3(6 + run * 38 + MathF.Sin(Clock.GameTime * 11) * 7 * run + breath * 2, 0, swing * 6 * run);
    }

    /// <summary>Speed and turn come from where the figure stands, whoever moves it.</summary>
    void Watch(float seconds)
    {
        Vec3 way = Placement.Position - last;
        float went = new Vec3(way.X, 0, way.Z).Length, turned = (Placement.Angles.Y - lastTurn) % 360;
        if (turned > 180) turned -= 360;
        if (turned < -180) turned += 360;
        last = Placement.Position;
        lastTurn = Placement.Angles.Y;

        // What leaps was put there, it did not run.
        bool leapt = went > 2;
        float follow = 1 - MathF.Exp(-12 * seconds);
        speed += ((leapt ? 0 : went / seconds) - speed) * follow;
        turning += (Math.Clamp(turned / seconds, -300, 300) - turning) * follow;
        kick *= MathF.Exp(-9 * seconds);
        if (!leapt) phase += went / Stride * MathF.Tau;
        // Standing, the feet come together.
        if (speed < StillSpeed) phase = 0;
    }
}
