using System;
using Engine.Ui;
using Engine.Visuals;

namespace DravGame;

/// <summary>
/// Shows how steady the aim is. With a target: a fan as wide as the possible error of the shot, with a beam along each side; the fan closes into a beam to the
/// target's head. Without a target: a beam to the point where the shot will end.
/// </summary>
public sealed class AimAssistFanGizmo : AWeaponResult
{
    const int Straight = 1;
    const float fanCorrect = 1, RedArc = 1 / 24f, CriticalArc = 1 / 48f;
    const float beamChargeDefaultWidth = 0.2f, beamChargeStartWidth = 0.1f, beamChargeEndWidth = 0.8f;

    static readonly Colour beamAttachStartColor = Colour.Hex("#FF000030"), beamAttachEndColor = Colour.Hex("#FF000018"),
        beamEmptyStartColor = Colour.Hex("#0075FFC5"), beamEmptyEndColor = Colour.Hex("#0075FF3A");

    /// <summary>The fan that shows the possible error of the shot. Its first side points from the weapon to the target.</summary>
    [Saved] Image TimeFan = null!;
    /// <summary>Arrow on the open side of the aiming fan.</summary>
    [Saved] Image Arrow = null!;

    /// <summary>Beam along the side at which the aiming fan begins. Child of the fan, and turns with it.</summary>
    [Saved] LineView RedBeam = null!;
    /// <summary>Beam along the open side of the aiming fan. Child of the fan, and turns with it.</summary>
    [Saved] LineView SideBeam = null!;
    /// <summary>Thin beam from the weapon to the head of the target.</summary>
    [Saved] LineView CriticalBeam = null!;
    /// <summary>Wide, faint glow around the beam to the target's head.</summary>
    [Saved] LineView CriticalBeamBg = null!;

    public override void OnCreated()
    {
        base.OnCreated();
        RedBeam.Count = CriticalBeam.Count = CriticalBeamBg.Count = Beams.ArcPoints;
        SideBeam.Count = 2;
    }

    protected override bool Draw(in Aiming aim)
    {
        if (!aim.IsAimed) return false;
        if (aim.Target is { } target) DrawToTarget(aim, Beams.At(aim, target));
        else DrawEmptyBeam(aim);
        return true;
    }

    /// <summary>Moves the aiming fan out of view. Also hides the beams that are its children, which can be in view while the fan is far away.</summary>
    protected override void SetGizmoToDummyPosition()
    {
        base.SetGizmoToDummyPosition();
        RedBeam.Hide();
        SideBeam.Hide();
    }

    void DrawEmptyBeam(in Aiming aim)
    {
        TimeFan.Draws = Arrow.Draws = false;
        SideBeam.Hide();
        HideCriticalBeams();
        if (aim.Skill.Ui is { EmptyBeam: false } || aim.IsReloading)
        {
            RedBeam.Hide();
            return;
        }
        Vec3 end = GroundArrowGizmo.OnGround(aim.Hero.EyePos.vec3 + aim.Way), from = Beams.StartOf(aim, end), way = end - from;
        float reach = aim.Skill.Info.MaxRange.ToFloat, length = MathF.Min(way.Length, reach);
        RedBeam.Placement.Position = from;
        RedBeam.Placement.Forward = way;
        RedBeam.Shape(length, ArcOf(aim, RedArc), Vec3.Up);
        Colour endColour = Colour.Lerp(beamEmptyStartColor, beamEmptyEndColor, reach > 0 ? length / reach : 1);
        bool isCharged = aim.Skill.Info.MaxChargeTime != VFixedPoint.Zero;
        float charge = isCharged ? ChargeOf(aim) : 0, light = isCharged ? charge * charge : 1;
        if (isCharged) RedBeam.Width = WidthOf(aim);
        RedBeam.Colour = beamEmptyStartColor with { A = beamEmptyStartColor.A * light };
        RedBeam.EndColour = endColour with { A = endColour.A * light };
    }

    void DrawToTarget(in Aiming aim, in Beams.Sight sight)
    {
        bool isHeadshot = aim.Skill.Define.GetHeadshot, isReloading = aim.IsReloading, hasCritical = aim.Skill.Ui is not { CriticalBeam: false };
        bool isReady = isHeadshot && aim.Result.Error <= VFixedPoint.Zero;
        TimeFan.Draws = aim.Skill.Ui is not { AssistFan: false };
        if (!isReloading && !isReady) DrawFan(aim, sight, !hasCritical || isHeadshot);
        else
        {
            TimeFan.Placement.Position = WeaponGizmo.DummyPos;
            RedBeam.Hide();
            SideBeam.Hide();
        }
        if (isReloading || !hasCritical || isHeadshot && !isReady) HideCriticalBeams();
        else
        {
            DrawCriticalBeam(CriticalBeam, aim, sight);
            DrawCriticalBeam(CriticalBeamBg, aim, sight);
        }
    }

    void DrawFan(in Aiming aim, in Beams.Sight sight, bool hasRedBeam)
    {
        float error = aim.Result.ErrorAngle, width = MathF.Abs(error), side = error > 0 ? 1 : -1;
        if (float.IsNaN(error)) error = width = 0;
        TimeFan.FillsBackward = error > 0;
        TimeFan.FillAmount = Math.Clamp(width * fanCorrect / (2 * MathF.PI), 0, 1);
        var fan = (RectPlacement)TimeFan.Placement;
        fan.Position = sight.From;
        fan.Size = Vec2.One * (2 * sight.Length);
        fan.LocalAngles = TurnTo(sight.Way.Normalized);

        Arrow.Draws = true;
        var (sin, cos) = MathF.SinCos(width);
        Arrow.Placement.LocalPosition = new Vec3(cos, side * sin, 0) * sight.Length;
        Arrow.Placement.LocalAngles = new Vec3(0, 0, side * TimeFan.FillAmount * 360 - 90);

        if (hasRedBeam && aim.Skill.Ui is not { TargetBeam: false }) DrawRedBeam(aim, sight.Length);
        else RedBeam.Hide();
        if (aim.Skill.Ui is { SideBeam: false })
        {
            SideBeam.Hide();
            return;
        }
        LayAlongFan(SideBeam, -error * 180 / MathF.PI);
        SideBeam.Shape(sight.Length, 0, Vec3.Zero);
        (SideBeam.Colour, SideBeam.EndColour) = (beamEmptyStartColor, beamEmptyEndColor);
    }

    void DrawRedBeam(in Aiming aim, float length)
    {
        LayAlongFan(RedBeam, 0);
        RedBeam.Shape(length, ArcOf(aim, RedArc), Vec3.Right);
        RedBeam.Width = WidthOf(aim);
        (RedBeam.Colour, RedBeam.EndColour) = (beamAttachStartColor, beamAttachEndColor);
    }

    static void DrawCriticalBeam(LineView beam, in Aiming aim, in Beams.Sight sight)
    {
        beam.Placement.Position = sight.From;
        beam.Placement.Forward = sight.Way;
        beam.Shape(sight.Length, ArcOf(aim, CriticalArc), Vec3.Up);
    }

    void HideCriticalBeams()
    {
        CriticalBeam.Hide();
        CriticalBeamBg.Hide();
    }

    /// <summary>Lays a beam into the plane of the aiming fan, at an angle in degrees from the side at which the fan begins.</summary>
    static void LayAlongFan(LineView beam, float angle)
    {
        beam.Placement.LocalPosition = Vec3.Zero;
        beam.Placement.LocalAngles = new Vec3(angle, 90, 0);
    }

    /// <summary>
    /// Returns the angles of the aiming fan, in degrees, at which its first side points along <paramref name="way"/>. For a level aim the fan lies flat;
    /// otherwise it tilts up or down with the aim.
    /// </summary>
    static Vec3 TurnTo(Vec3 way)
    {
        float yaw = GizmoShapes.YawFromRight(way), pitch = MathF.Asin(Math.Clamp(way.Y, -1, 1)) * 180 / MathF.PI;
        var (sin, cos) = MathF.SinCos(yaw * MathF.PI / 180);
        return new Vec3(pitch * sin, pitch * cos, -yaw);
    }

    static float ArcOf(in Aiming aim, float arc) => aim.Skill.Ui is { RedBeamShape: Straight } ? 0 : arc;
    static float ChargeOf(in Aiming aim) => aim.Skill.Skill?.Script.AimTimeRatio.ToFloat ?? 0;
    static float WidthOf(in Aiming aim) => aim.Skill.Info.MaxChargeTime == VFixedPoint.Zero ? beamChargeDefaultWidth
        : beamChargeStartWidth + ChargeOf(aim) * (beamChargeEndWidth - beamChargeStartWidth);
}
