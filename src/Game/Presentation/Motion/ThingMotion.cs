using System;

namespace DravGame;

/// <summary>Moves what stands around and has a life: it springs up, shakes when it is hit, and folds when it ends.</summary>
public sealed class ThingMotion : SceneComponent, IFlinches
{
    /// <summary>They topple over backward; else they sink to the ground and wobble, one after the other.</summary>
    public Placement[] Hinges = [], Columns = [];

    /// <summary>Turns to whom the camera follows.</summary>
    public bool FacesViewer;

    /// <summary>How fast it springs, and how soon that ends.</summary>
    public float Stiffness = 130, Damping = 9;

    const float LongestStep = 1 / 60f, LyingAngle = 88, TurnRate = 5;

    /// <summary>Added by the character, after this component was created.</summary>
    CharAnimationCtrl? control;

    /// <summary>0 lies, 1 stands; and what hits do to it.</summary>
    float up, upSpeed, shake, shakeSpeed, turn;

    public void Flinch() => shakeSpeed += 5;

    public override void OnEnabled() => up = upSpeed = shake = shakeSpeed = 0;

    public override void OnLateFrame()
    {
        control = control.Live() ?? Object.Get<CharAnimationCtrl>();
        bool isAlive = control?.GetBool((int)ANIM_PARAM.IsAlive) != false;
        // In small steps, or the spring would gain strength on a slow machine.
        for (float rest = Clock.FrameTime; rest > 0; rest -= LongestStep)
        {
            float seconds = MathF.Min(rest, LongestStep);
            Spring(ref up, ref upSpeed, isAlive ? 1 : 0, seconds);
            Spring(ref shake, ref shakeSpeed, 0, seconds);
            if (up >= 0) continue;
            // The ground throws it back.
            up = 0;
            upSpeed *= -0.3f;
        }
        if (FacesViewer && isAlive) Face();
        foreach (var hinge in Hinges) hinge.LocalAngles = new Vec3((up - 1) * LyingAngle - shake * 60, turn, shake * 12);
        for (int i = 0; i < Columns.Length; i++)
        {
            float wave = MathF.Sin(Clock.GameTime * 4.5f + i * 1.1f) * 0.03f + shake * MathF.Cos(i * 2.1f) * 0.8f;
            float height = MathF.Max(up + wave * up, 0.02f), width = 1 + (1 - height) * 0.25f;
            Columns[i].LocalScale = new Vec3(width, height, width);
        }
    }

    void Face()
    {
        if (BattleEngine.Current?.GetFocusedCharacter()?.Actor.Live() is not { } viewer) return;
        Vec3 way = viewer.Placement.Position - Placement.Position;
        float wanted = MathF.Atan2(way.X, way.Z) * 180 / MathF.PI - Placement.Angles.Y;
        turn += FigureMotion.Turn(turn, wanted) * (1 - MathF.Exp(-TurnRate * Clock.FrameTime));
    }

    void Spring(ref float at, ref float speed, float wanted, float seconds)
    {
        speed += ((wanted - at) * Stiffness - speed * Damping) * seconds;
        at += speed * seconds;
    }
}
