using System;
using Engine.Ui;
using Engine.Visuals;

namespace DravGame;

/// <summary>Lines of light from the weapon, straight or in a flat arc.</summary>
static class Beams
{
    /// <summary>Enough for a flat arc.</summary>
    public const int ArcPoints = 17;

    const float ShortestBeam = 0.1f, NearestTarget = 3;

    /// <summary>From the weapon to the target's head; from close by, and at those behind it, straight out of the weapon.</summary>
    public readonly record struct Sight(Vec3 From, Vec3 Way, float Length);

    public static void Hide(this LineView beam) => beam.Placement.Position = WeaponGizmo.DummyPos;

    /// <summary>The height of an arc of that width above its chord.</summary>
    public static float CalculateValue(float w, float h, float x) => w > 0 ? h - 4 * h / (w * w) * (x - w / 2) * (x - w / 2) : 0;

    /// <param name="arc">The height as a share of the length; 0 for a straight beam.</param>
    /// <param name="up">In the beam's own coordinates, in which it runs forward.</param>
    public static void Shape(this LineView beam, float length, float arc, Vec3 up)
    {
        int last = beam.Count - 1;
        for (int i = 1; i <= last; i++)
        {
            float at = length * i / last;
            beam.SetPoint(i, Vec3.Forward * at + up * CalculateValue(length, length * arc, at));
        }
    }

    public static Placement Muzzle(in Aiming aim) => (aim.Actor.GetHangPoint(eHangPoint.RootTrajectory, 0) ?? aim.Actor.Object).Placement;

    public static Vec3 HeadOf(CharacterActor target) => (target.GetHangPoint(eHangPoint.Headshot, 0) ?? target.Object).Placement.Position;

    public static Sight At(in Aiming aim, CharacterActor target)
    {
        Placement muzzle = Muzzle(aim);
        Vec3 way = HeadOf(target) - muzzle.Position;
        float distance = way.Length, nearest = aim.Skill.Ui?.AimAssistHitPointLimit.ToFloat ?? NearestTarget;
        bool isAhead = distance < nearest || Vec3.Dot(way, muzzle.Forward) <= 0;
        return new Sight(muzzle.Position, isAhead ? muzzle.Forward : way, MathF.Max(ShortestBeam, distance));
    }
}

/// <summary>A beam to the head of the one that the aim has locked on.</summary>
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

/// <summary>A ring around the head of the one that the aim has locked on: red when the shot will hit it.</summary>
public sealed class SelectCircleGizmo : AWeaponResult
{
    static readonly Colour blue = Colour.Hex("#00FFFF00"), red = Colour.Hex("#FF0000C5");

    /// <summary>Turns the ring to the camera.</summary>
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
