using System;
using Engine.Ui;
using Engine.Visuals;

namespace DravGame;

/// <summary>Base class of gizmos that show a sector of the circle around the hero, with a line along each side.</summary>
public abstract class SectorGizmo : AWeaponResult
{
    const float lineOffset = 0.01f;

    [Saved] protected Image Fan = null!, Line = null!, LineCenter = null!;

    /// <param name="theta">Angle of the sector, in degrees.</param>
    protected bool DrawSector(in Aiming aim, VFixedPoint radius, VFixedPoint theta, Colour colour)
    {
        if (aim.Skill.TargetSelection is null || !aim.IsAimed || radius <= VFixedPoint.Zero || theta <= VFixedPoint.Zero) return false;
        float angle = theta.ToFloat, length = radius.ToFloat - lineOffset;
        Fan.FillAmount = angle / 360;
        var fan = (RectPlacement)Fan.Placement;
        fan.Position = aim.Anchor;
        fan.SizeAsCircle(radius);
        fan.TurnOnGround(angle / 2 + GizmoShapes.YawFromForward(aim.Way));
        PutLine(Line, length, angle);
        PutLine(LineCenter, length, 0);
        Fan.Colour = Line.Colour = LineCenter.Colour = colour;
        return true;
    }

    static void PutLine(Image line, float length, float angle)
    {
        var rect = (RectPlacement)line.Placement;
        rect.Size = rect.Size with { Y = length };
        rect.LocalAngles = new Vec3(0, 0, angle);
    }
}

/// <summary>The sector around the hero that a skill will hit.</summary>
public sealed class LaunchAOEGizmo : SectorGizmo
{
    /// <summary>Pictures of the sector that a skill will hit. The table row of the skill selects one by index.</summary>
    [Saved] Sprite[] Sprites = [];
    /// <summary>Pictures of the lines at the sides of the sector that a skill will hit, selected by the same index as the sector's picture.</summary>
    [Saved] Sprite[] Lines = [];

    int spriteIndex;

    protected override bool Draw(in Aiming aim)
    {
        int index = aim.Skill.Ui?.ResourceIndex ?? 0;
        if (index != spriteIndex && (uint)index < (uint)Math.Min(Sprites.Length, Lines.Length))
        {
            spriteIndex = index;
            Fan.Sprite = Sprites[index];
            Line.Sprite = LineCenter.Sprite = Lines[index];
        }
        return DrawSector(aim, aim.Skill.Info.Targetr, aim.Skill.Info[SkillPropertyType.AOEtheta], ColourNow());
    }
}

/// <summary>Marks the part of the sector around the hero in which a skill makes vital hits, which have a bonus such as more damage.</summary>
public class VitalSectorGizmo : SectorGizmo
{
    static readonly Colour normalColor = Colour.Hex("#E6C828"), cancelColor = Colour.White;

    protected override bool Draw(in Aiming aim) =>
        DrawSector(aim, aim.Skill.Info[SkillPropertyType.VitalR], aim.Skill.Info[SkillPropertyType.VitalTheta], IsCanceled() ? cancelColor : normalColor);
}

/// <summary>
/// Marks the outer rim of the sector around the hero, for a skill that makes vital hits only at the rim. The inner part of the sector is cut out.
/// </summary>
public sealed class VitalMarginSectorGizmo : VitalSectorGizmo
{
    const float LeastSize = 0.001f;

    [Saved] RectPlacement fanMaskRectTransform = null!;
    [Saved] Image fanInnerCircle = null!;

    protected override bool Draw(in Aiming aim)
    {
        if (!base.Draw(aim)) return false;
        float inner = (aim.Skill.Info[SkillPropertyType.VitalR] - aim.Skill.Info[SkillPropertyType.VitalThickness]).ToFloat;
        fanInnerCircle.FillAmount = Fan.FillAmount;
        fanMaskRectTransform.Position = Fan.Placement.Position;
        fanMaskRectTransform.Size = Vec2.One * MathF.Max(LeastSize, 2 * inner);
        fanInnerCircle.Placement.LocalAngles = Fan.Placement.LocalAngles;
        return true;
    }
}
