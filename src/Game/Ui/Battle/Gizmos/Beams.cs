using System;
using Engine.Ui;
using Engine.Visuals;

namespace DravGame;

/// <summary>Draws lines of light from the weapon, straight or in a flat arc.</summary>
static class Beams
{
    /// <summary>Number of points from which a beam in a flat arc is drawn.</summary>
    public const int ArcPoints = 17;

    const float ShortestBeam = 0.1f, NearestTarget = 3;

    /// <summary>
    /// Line from the weapon to the target's head. If the target is very close, or behind the weapon, the line points straight out of the weapon.
    /// </summary>
    public readonly record struct Sight(Vec3 From, Vec3 Way, float Length);

    public static void Hide(this LineView beam) => beam.Placement.Position = WeaponGizmo.DummyPos;

    /// <summary>
    /// Height of an arc above its chord, at distance <paramref name="x"/> from the start of the chord. <paramref name="w"/> is the length of the chord,
    /// <paramref name="h"/> the greatest height.
    /// </summary>
    public static float CalculateValue(float w, float h, float x) => w > 0 ? h - 4 * h / (w * w) * (x - w / 2) * (x - w / 2) : 0;

    /// <param name="arc">Greatest height of the arc as a share of the beam's length; 0 for a straight beam.</param>
    /// <param name="up">Direction in which the arc rises, relative to the beam: the beam itself points along <see cref="Vec3.Forward"/>.</param>
    public static void Shape(this LineView beam, float length, float arc, Vec3 up)
    {
        int last = beam.Count - 1;
        for (int i = 1; i <= last; i++)
        {
            float at = length * i / last;
            beam.SetPoint(i, Vec3.Forward * at + up * CalculateValue(length, length * arc, at));
        }
    }

    /// <summary>Returns where a beam to a target begins.</summary>
    public static Vec3 StartOf(in Aiming aim, Vec3 target) => aim.Actor.MuzzleFor(target, eHangPoint.RootTrajectory) ?? aim.Actor.Placement.Position;

    public static Vec3 HeadOf(CharacterActor target) => (target.GetHangPoint(eHangPoint.Headshot, 0) ?? target.Object).Placement.Position;

    public static Sight At(in Aiming aim, CharacterActor target)
    {
        Vec3 head = HeadOf(target), from = StartOf(aim, head), way = head - from;
        Vec3 ahead = (aim.Actor.GetHangPoint(eHangPoint.RootTrajectory, 0) ?? aim.Actor.Object).Placement.Forward;
        // The model turns to the aim only when the match has heard of it. Until then, it may look more than 45 degrees away.
        if (Vec3.Dot(ahead, aim.Way.Normalized) < 0.7f) ahead = aim.Way;
        float distance = way.Length, nearest = aim.Skill.Ui?.AimAssistHitPointLimit.ToFloat ?? NearestTarget;
        bool isAhead = distance < nearest || Vec3.Dot(way, ahead) <= 0;
        return new Sight(from, isAhead ? ahead : way, MathF.Max(ShortestBeam, distance));
    }
}

/// <summary>Shows a beam to the head of the character on which the aim has locked.</summary>
public sealed class LockAttackGizmo : AWeaponResult
{
    const float Arc = 1 / 48f;

    [Saved] LineView CriticalBeam = null!;

    public override void OnCreated()
    {
        base.OnCreated();
        CriticalBeam.Count = Beams.ArcPoints;
    }

    protected override bool Draw(in Aiming aim)
    {
        if (!aim.Hero.Alive) return false;
        if (aim.Target is not { } target || aim.Skill.Ui is { CriticalBeam: false } || aim.IsReloading)
        {
            CriticalBeam.Hide();
            return true;
        }
        Beams.Sight sight = Beams.At(aim, target);
        CriticalBeam.Placement.Position = sight.From;
        CriticalBeam.Placement.Forward = sight.Way;
        CriticalBeam.Shape(sight.Length, Arc, Vec3.Up);
        return true;
    }
}

/// <summary>Shows a ring around the head of the character on which the aim has locked. The ring is red when the shot will hit the head.</summary>
public sealed class SelectCircleGizmo : AWeaponResult
{
    static readonly Colour blue = Colour.Hex("#00FFFF00"), red = Colour.Hex("#FF0000C5");

    /// <summary>Parent of the ring around the target's head. It turns the ring to the camera.</summary>
    [Saved] Placement ParentTrans = null!;

    [Saved] Image FocusCircle = null!;

    protected override bool Draw(in Aiming aim)
    {
        if (!aim.IsAimed || aim.Target is not { } target || aim.IsReloading) return false;
        if (CameraController.MainCamera is { } camera)
            ParentTrans.LocalAngles = new Vec3(camera.Placement.LocalAngles.X - 90, camera.Placement.LocalAngles.Y, 0);
        FocusCircle.Placement.Position = Beams.HeadOf(target);
        bool isReady = aim.Result.Error <= VFixedPoint.Zero || !aim.Skill.Define.GetHeadshot && aim.Skill.Ui is { CriticalBeam: true };
        FocusCircle.Colour = isReady ? red : blue;
        return true;
    }

    protected override void SetGizmoToDummyPosition() => FocusCircle.Placement.Position = WeaponGizmo.DummyPos;
}
