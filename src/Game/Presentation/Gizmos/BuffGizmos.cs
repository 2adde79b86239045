using DravGame.Skill;
using Engine.Ui;

namespace DravGame;

// Angles of images on the ground are negated: seen from above, a positive angle turns an image counterclockwise, but a direction in the world clockwise.

public sealed class BuffGizmoRect : ABuffGizmo
{
    public Image? Rect;

    /// <summary>Length of the rectangle that marks the buff's area.</summary>
    Size a;

    /// <summary>Half the width of the rectangle that marks the buff's area.</summary>
    Size b;

    protected override Image? Main => Rect;

    protected override void SetGizmoInfo(BuffInstance buff)
    {
        a = new Size(buff.Info.a, why => $"BuffGizmoRect SetGizmoInfo Exception: {why}.buff.Info.a :[{buff.Info.a}] is error!!");
        b = new Size(buff.Info.b, why => $"BuffGizmoRect SetGizmoInfo Exception: {why}.buff.Info.b :[{buff.Info.b}] is error!!");
    }

    protected override bool TryDraw(SkillInfo sizes)
    {
        float length = a.In(sizes), half = b.In(sizes);
        var place = (RectPlacement)Rect!.Placement;
        float width = place.Size.X;
        if (length < 0 || half <= 0 || width <= 0) return false;
        Vec3 angles = place.LocalAngles;
        place.LocalAngles = -new Vec3(angles.X, angles.Y, GizmoShapes.YawFromForward(Direction));
        place.Size = new Vec2(width, width * length / (2 * half));
        place.LocalScale = new Vec3(2 * half / width, 2 * half / width, 1);
        Rect.Colour = GetColor();
        return true;
    }
}

public sealed class BuffGizmoRound : ABuffGizmo
{
    public Image? Round;

    Size radius;

    protected override Image? Main => Round;

    protected override void SetGizmoInfo(BuffInstance buff) =>
        radius = new Size(buff.Info.r, why => $"BuffGizmoRound SetGizmoInfo Exception: {why}! value: {buff.Info.r}");

    protected override bool TryDraw(SkillInfo sizes)
    {
        float r = radius.In(sizes);
        if (r < 0) return false;
        ((RectPlacement)Round!.Placement).Size = new Vec2(2 * r, 2 * r);
        Round.Colour = GetColor();
        return true;
    }
}

public sealed class BuffGizmoSector : ABuffGizmo
{
    /// <summary>Disc of which only the sector of the buff's area is drawn.</summary>
    public Image? Fan;

    /// <summary>Line along the second of the two straight edges of the buff's sector.</summary>
    public Image? Line;

    /// <summary>Line along the first of the two straight edges of the buff's sector.</summary>
    public Image? LineCenter;

    Size radius;

    /// <summary>Angle of the sector that marks the buff's area, in degrees.</summary>
    Size theta;

    protected override Image? Main => Fan;

    protected override void SetGizmoInfo(BuffInstance buff)
    {
        radius = new Size(buff.Info.r, why => $"BuffGizmoSector SetGizmoInfo Exception : {why}. buff.Info.r :[{buff.Info.r}] is error!!");
        theta = new Size(buff.Info.theta, why => $"BuffGizmoSector SetGizmoInfo Exception : {why}buff.Info.theta :[{buff.Info.theta}] is error!!");
    }

    protected override bool TryDraw(SkillInfo sizes)
    {
        float r = radius.In(sizes), opening = theta.In(sizes);
        if (r < 0 || opening < 0) return false;
        var fan = (RectPlacement)Fan!.Placement;
        Fan.FillAmount = opening / 360;
        fan.Size = new Vec2(2 * r, 2 * r);
        Vec3 angles = fan.LocalAngles;
        fan.LocalAngles = -new Vec3(angles.X, angles.Y, GizmoShapes.YawFromForward(Direction) + opening / 2);
        Fan.Colour = GetColor();
        DrawLine(Line, r, opening);
        DrawLine(LineCenter, r, 0);
        return true;
    }

    void DrawLine(Image? line, float r, float angle)
    {
        if (line.Live() is not { Placement: RectPlacement place }) return;
        place.Size = new Vec2(place.Size.X, r - 0.01f);
        place.LocalAngles = new Vec3(0, 0, angle);
        line!.Colour = GetColor();
    }
}
