using System;
using DravGame.Skill;
using Engine.Physics;
using Engine.Ui;
using Engine.Visuals;

namespace DravGame;

/// <summary>A band on the ground that covers the area of a skill, from the hero along the aim.</summary>
public class StraightLineGizmo : AWeaponResult
{
    [Saved] protected Image Arrow = null!;

    protected override bool Draw(in Aiming aim)
    {
        Arrow.Colour = ColourNow();
        return Lay(aim, aim.Skill.Info.Targeta, aim.Skill.Info.Targetb);
    }

    protected bool Lay(in Aiming aim, VFixedPoint length, VFixedPoint halfWidth)
    {
        if (length <= VFixedPoint.Zero || halfWidth <= VFixedPoint.Zero) return false;
        var arrow = (RectPlacement)Arrow.Placement;
        arrow.Position = aim.Anchor;
        arrow.TurnOnGround(GizmoShapes.YawFromRight(aim.Way) + 90);
        arrow.SizeAsRectangle(length.ToFloat, halfWidth.ToFloat);
        return true;
    }
}

public sealed class AOERectGizmo : StraightLineGizmo;

/// <summary>A band on the ground that shows where a skill makes vital hits, which have a bonus such as more damage.</summary>
public sealed class VitalRectGizmo : StraightLineGizmo
{
    protected override bool Draw(in Aiming aim) => aim.Skill.TargetSelection is { } row && Lay(aim, row.VitalA, row.VitalB);
}

/// <summary>A band that shows the direction of a shot. It ends at the first wall, or tilts towards the character on which the aim has locked.</summary>
public sealed class DirectionLineGizmo : AWeaponResult
{
    const float Shortest = 2;

    /// <summary>Value of <see cref="TableSkillProjectile.TakeEffectCondition"/> for shots that hit only characters, and so pass through walls.</summary>
    const int HitsNothing = 2;

    [Saved] Image Arrow = null!;

    protected override bool Draw(in Aiming aim)
    {
        SkillInfo info = aim.Skill.Info;
        float length = info.Targeta.ToFloat, halfWidth = info.Targetb.ToFloat, pitch = 0;
        if (!aim.Hero.Alive || length <= 0 || halfWidth <= 0) return false;
        if (aim.IsThrown && (aim.Result.LockedChar ?? aim.Result.HeightReferenceTarget?.Chara) is { } target)
        {
            pitch = MathF.Asin(Math.Clamp(aim.Way.Normalized.Y, -1, 1)) * 180 / MathF.PI;
            length = Math.Clamp((target.Position - aim.Hero.Position).vec3.Length, MathF.Min(Shortest, length), length);
        }
        else if (!PassesWalls(aim) && TrajectoryCalculator.FindVisibleHit(aim.Hero.Engine, aim.Hero.EyePos.vec3, aim.Way, length, out RayHit hit))
            length = hit.Distance;
        var arrow = (RectPlacement)Arrow.Placement;
        arrow.Position = aim.Anchor;
        arrow.LocalRotation = Quat.About(Vec3.Forward, -GizmoShapes.YawFromRight(aim.Way) - 90) * Quat.About(Vec3.Right, -pitch);
        arrow.SizeAsRectangle(length, halfWidth);
        Arrow.Colour = ColourNow();
        return true;
    }

    static bool PassesWalls(in Aiming aim) =>
        TableSkillProjectileScriptable.Get()?.GetData(aim.Skill.Define.ProjectileId) is not { TakeEffectCondition: not HitsNothing }
        || aim.Hero.IsStatsActive(CharacterStateType.ThroughWall);
}

/// <summary>Bands on the ground for a skill with several shots, spread evenly around the aim.</summary>
public sealed class MultiDirectionGizmo : AWeaponResult
{
    [Saved] RectPlacement ArrowRoot = null!;
    [Saved] Image[] Arrows = [];

    protected override bool Draw(in Aiming aim)
    {
        SkillInfo info = aim.Skill.Info;
        if (!aim.Hero.Alive || info.Targeta <= VFixedPoint.Zero || info.Targetb <= VFixedPoint.Zero) return false;
        int count = (int)info.ScriptArg0.ToInt, angle = (int)info.ScriptArg1.ToInt;
        float yaw = GizmoShapes.YawFromRight(aim.Way);
        ArrowRoot.Position = aim.Anchor;
        for (int i = 0; i < Arrows.Length; i++)
        {
            SetArrowActive(i, i < count);
            if (i >= count) continue;
            var arrow = (RectPlacement)Arrows[i].Placement;
            arrow.TurnOnGround(yaw + 90 - angle * i + (count - 1) * angle / 2f);
            arrow.SizeAsRectangle(info.Targeta.ToFloat, info.Targetb.ToFloat);
            Arrows[i].Colour = ColourNow();
        }
        return true;
    }

    public void SetArrowActive(int index, bool active)
    {
        if ((uint)index < (uint)Arrows.Length) Arrows[index].Object.Active = active;
    }
}

/// <summary>
/// A mark on the ground where a shot ends if the aim has locked on no character. For a skill that can be charged, the mark moves out from the hero at a
/// constant speed.
/// </summary>
public sealed class GroundArrowGizmo : AWeaponResult
{
    const float Pace = 23, ProbeHeight = 1.5f, ProbeDepth = 10;

    static readonly Colour normalColor = Colour.Hex("#0075FFC5"), criticalColor = Colour.Hex("#FF00009C");

    [Saved] Image Aim = null!;

    bool needSmooth;
    float smoothDistance;

    protected override bool Draw(in Aiming aim)
    {
        if (!aim.IsAimed || aim.Target is not null) return false;
        float reach = aim.Skill.Info.AimMaxLimit.ToFloat;
        bool isCharged = aim.Skill.Info.MaxChargeTime != VFixedPoint.Zero;
        smoothDistance = isCharged && needSmooth ? MathF.Min(smoothDistance + Pace * Clock.FrameTime, reach) : reach;
        needSmooth = isCharged;
        Placement mark = Aim.Placement;
        mark.Position = OnGround(aim.Hero.Position.vec3 + aim.Result.GroundArrowOffsetUI.vec3 * smoothDistance + Vec3.Up * ProbeHeight);
        mark.TurnOnGround(GizmoShapes.YawFromRight(mark.Position - aim.Feet) + 90);
        Aim.Colour = aim.Result.LockedTarget is not null && aim.Result.Error <= VFixedPoint.Zero ? criticalColor : normalColor;
        return true;
    }

    protected override void SetGizmoToDummyPosition()
    {
        base.SetGizmoToDummyPosition();
        (needSmooth, smoothDistance) = (false, 0);
    }

    /// <summary>Moves a point to the height above the ground at which shots fly. Without ground below it, the point stays as it is.</summary>
    public static Vec3 OnGround(Vec3 point) =>
        Rays.Below(point, ProbeDepth, LayerManager.Mask.AllBlockPhysics, out RayHit hit) ? hit.Point + Vec3.Up * ProbeHeight : point;
}

/// <summary>Draws the path that a thrown object will take.</summary>
public sealed class ThrownAmmoGizmo : AWeaponResult
{
    static readonly Colour normalStartColor = Colour.Hex("#0075FF35"), normalEndColor = Colour.Hex("#0075FF"),
        cancelStartColor = Colour.Hex("#FF3D3D35"), cancelEndColor = Colour.Hex("#FF3D3D");

    [Saved] LineView Parabola = null!;

    protected override bool Draw(in Aiming aim)
    {
        int count = aim.Result.TrajectoryPointCount;
        if (!aim.IsHeld || count <= 1) return false;
        Parabola.Placement.Position = aim.Feet;
        Parabola.Count = count;
        for (int i = 0; i < count; i++)
            Parabola.SetPoint(i, Parabola.Placement.ToLocal(aim.Feet + (aim.Result.TrajectoryPoints[i] - aim.Hero.Position).vec3));
        (Parabola.Colour, Parabola.EndColour) = IsCanceled() ? (cancelStartColor, cancelEndColor) : (normalStartColor, normalEndColor);
        return true;
    }
}
