using System;

namespace DravGame;

/// <summary>Animates a thing that has health: it springs up, shakes when it is hit, and folds when it is destroyed.</summary>
public sealed class ThingMotion : SceneComponent, IFlinches
{
    /// <summary>Parts of a destructible thing that topple over backward when it folds.</summary>
    public Placement[] Hinges = [];

    /// <summary>Parts of a destructible thing that sink to the ground when it folds, and wobble one after the other while it stands.</summary>
    public Placement[] Columns = [];

    /// <summary>Whether a destructible thing turns to the character that the camera follows.</summary>
    public bool FacesViewer;

    /// <summary>Strength of the spring that moves a destructible thing: the higher, the faster it swings.</summary>
    public float Stiffness = 130;

    /// <summary>How strongly the swinging of a destructible thing is braked: the higher, the sooner it ends.</summary>
    public float Damping = 9;

    const float LongestStep = 1 / 60f, LyingAngle = 88, TurnRate = 5;

    /// <summary>Animation component of the same object. Null in the first frames, since the character adds it later.</summary>
    CharAnimationCtrl? control;

    /// <summary>How far a destructible thing stands upright, from 0 (lying) to 1.</summary>
    float up;

    /// <summary>How far hits have tilted the parts of a destructible thing: 0 for upright, 1 for 60 degrees.</summary>
    float shake;
    float upSpeed, shakeSpeed, turn;

    public void Flinch() => shakeSpeed += 5;

    public override void OnEnabled() => up = upSpeed = shake = shakeSpeed = 0;

    public override void OnLateFrame()
    {
        // A reused model still has the animation components of earlier characters, so the present character names the one that counts.
        control = Object.Get<CharacterActor>()?.GetCharacter()?.AnimComp.AnimCtrl ?? control.Live() ?? Object.Get<CharAnimationCtrl>();
        bool isAlive = control?.GetBool((int)ANIM_PARAM.IsAlive) != false;
        // Short steps keep the spring stable: with the long frames of a slow machine it would swing ever farther.
        for (float rest = Clock.FrameTime; rest > 0; rest -= LongestStep)
        {
            float seconds = MathF.Min(rest, LongestStep);
            Spring(ref up, ref upSpeed, isAlive ? 1 : 0, seconds);
            Spring(ref shake, ref shakeSpeed, 0, seconds);
            if (up >= 0) continue;
            // The thing has hit the ground and bounces back with less speed.
            up = 0;
            upSpeed *= -0.3f;
        }
        if (FacesViewer && isAlive) Face();
        foreach (var hinge in Hinges) hinge.LocalAngles = new Vec3((up - 1) * LyingAngle - shake * 60, turn, shake * 12);
        for (int i = 0; i < Columns.Length; i++)
        {
            float wave = (float)Math.Sin(Clock.GameSeconds * 4.5 + i * 1.1) * 0.03f + shake * MathF.Cos(i * 2.1f) * 0.8f;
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
