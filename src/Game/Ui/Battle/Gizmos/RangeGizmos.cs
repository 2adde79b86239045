using System;
using DravGame.Skill;
using Engine.Ui;

namespace DravGame;

/// <summary>A circle that shows the reach of the weapon. It is fainter while the weapon's stick is hardly moved.</summary>
public sealed class MaxRangeGizmo : AWeaponResult
{
    const float Faintest = 0.1f, Strongest = 0.5f, Growth = 0.4f;

    static readonly Colour cancelColor = Colour.Hex("#F31919");

    [Saved] Image Circle = null!;

    protected override bool Draw(in Aiming aim)
    {
        if (!aim.IsHeld) return false;
        Vec3 drag = aim.Stick.WorldActualDisplacement;
        var circle = (RectPlacement)Circle.Placement;
        circle.TurnOnGround(GizmoShapes.YawFromRight(drag));
        circle.Position = aim.Feet with { Y = aim.Hero.Position.y.ToFloat + aim.Height };
        circle.SizeAsCircle(aim.Skill.Info.AimMaxLimit);
        float share = aim.Stick.DragMaxLimit > 0 ? drag.Length / aim.Stick.DragMaxLimit : 1;
        bool isRefused = IsCanceled() || !aim.Result.ValidOperation;
        Circle.Colour = (isRefused ? cancelColor : NormalColour).WithAlpha(
            aim.Skill.SelectType == SkillCondition.SmartLock ? Strongest : MathF.Min(Faintest + Growth * share * share, Strongest));
        return true;
    }
}

/// <summary>A circle around the hero that shows the least distance at which a skill can be aimed. It disappears once the player aims far enough.</summary>
public sealed class MinRangeGizmo : AWeaponResult
{
    [Saved] Image Circle = null!;

    protected override bool Draw(in Aiming aim)
    {
        if (!aim.IsHeld || aim.Stick.IsValidDrag) return false;
        Circle.Placement.Position = aim.Anchor;
        ((RectPlacement)Circle.Placement).SizeAsCircle(aim.Skill.Info.MinRange);
        return true;
    }
}

/// <summary>A circle around the spot at which a skill is aimed.</summary>
public sealed class LocationRoundGizmo : AWeaponResult
{
    [Saved] Image Circle = null!;

    protected override bool Draw(in Aiming aim)
    {
        if (!aim.Hero.Alive) return false;
        Circle.Placement.Position = aim.Spot;
        ((RectPlacement)Circle.Placement).SizeAsCircle(aim.Skill.Info.Targetr);
        Circle.Colour = ColourNow();
        return true;
    }
}

/// <summary>A circle around the area that the skill will hit at the aimed spot, or where a thrown object ends.</summary>
public sealed class CircleAffectGizmo : AWeaponResult
{
    [Saved] Image Circle = null!;

    protected override bool Draw(in Aiming aim)
    {
        VFixedPoint radius = aim.Skill.Info.Targetr;
        if (!aim.IsAimed || radius <= VFixedPoint.Zero) return false;
        Circle.Placement.Position = aim.Spot;
        ((RectPlacement)Circle.Placement).SizeAsCircle(radius);
        Circle.Colour = ColourNow();
        return true;
    }
}

/// <summary>
/// Circles around the areas of a skill that hits three spots side by side. The skill's data set the angle between neighbouring spots, seen from the hero.
/// </summary>
public sealed class TripleAOERoundGizmo : AWeaponResult
{
    const float LeastDistance = 0.001f, WidestTangent = 100;

    [Saved] Image Center = null!, Left = null!, Right = null!;

    protected override bool Draw(in Aiming aim)
    {
        VFixedPoint radius = aim.Skill.Info.Targetr;
        if (!aim.IsAimed || radius <= VFixedPoint.Zero) return false;
        Vec3 spot = aim.Spot, flat = (spot - aim.Feet) with { Y = 0 };
        float angle = aim.Skill.Define.ScriptArg0.ToFloat * MathF.PI / 180;
        // Vector from the middle one of the skill's three spots to the right one.
        Vec3 side = flat.Length > LeastDistance ? new Vec3(flat.Z, 0, -flat.X) * Math.Clamp(MathF.Tan(angle), 0, WidestTangent) : Vec3.Zero;
        Put(Center, spot, radius);
        Put(Left, spot - side, radius);
        Put(Right, spot + side, radius);
        return true;
    }

    static void Put(Image circle, Vec3 position, VFixedPoint radius)
    {
        circle.Placement.Position = position;
        ((RectPlacement)circle.Placement).SizeAsCircle(radius);
        circle.Colour = ColourNow();
    }
}

/// <summary>Marks the spot where an aimed leap will end. If the player drags the skill's stick back to its middle, the mark stays at the last spot.</summary>
public sealed class BlinkGizmo : AWeaponResult
{
    static readonly Colour cancelColor = Colour.Hex("#F31919");

    [Saved] Image Round = null!;

    protected override bool Draw(in Aiming aim)
    {
        if (!aim.IsAimed) return Enable;
        Round.Placement.Position = (aim.Hero.Position + aim.Result.MainVector).vec3;
        Round.Colour = IsCanceled() ? cancelColor : NormalColour;
        return true;
    }
}

/// <summary>A circle around the hero that shows where a skill makes vital hits, which have a bonus such as more damage.</summary>
public sealed class VitalRoundGizmo : AWeaponResult
{
    [Saved] Image Round = null!;

    protected override bool Draw(in Aiming aim)
    {
        VFixedPoint radius = aim.Skill.Info[SkillPropertyType.VitalR];
        if (!aim.IsAimed || radius <= VFixedPoint.Zero) return false;
        Round.Placement.Position = aim.Anchor;
        ((RectPlacement)Round.Placement).SizeAsCircle(radius);
        return true;
    }
}
