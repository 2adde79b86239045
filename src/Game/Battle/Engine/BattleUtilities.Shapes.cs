namespace DravGame;

// Tests whether a point lies in a shape. Shapes stand upright, h is half their height, angles are in degrees, and thickness is the radius of the object at the
// point, which only has to touch the shape.
public static partial class BattleUtilities
{
    public static bool InSphere(VInt3 point, VInt3 center, VFixedPoint r) => (point - center).sqrMagnitude <= r * r;

    public static bool InCylinder(VInt3 point, VFixedPoint thickness, VInt3 center, VFixedPoint r, VFixedPoint h)
    {
        VInt3 way = point - center;
        return way.y.Abs() <= h && way.SetV3Y(VFixedPoint.Zero).magnitude - thickness <= r;
    }

    /// <param name="theta">Angle of the sector from edge to edge, in degrees. The thickness of the object at the point does not widen it.</param>
    public static bool InSector(VInt3 point, VFixedPoint thickness, VInt3 center, VInt3 direction, VFixedPoint r, VFixedPoint h,
        VFixedPoint theta)
    {
        if (!InCylinder(point, thickness, center, r, h)) return false;
        VInt3 way = (point - center).NormalizeXZ();
        // A point right at the centre lies in no direction, but in every sector: whoever stands on an enemy can strike it.
        return way == VInt3.zero || FMath.Trig.acos(VInt3.Dot(way, direction)) * FMath.Trig.Rag2Deg <= theta / 2;
    }

    /// <summary>
    /// Tests whether a point lies in a box that begins at <paramref name="center"/> and extends forward; <paramref name="normal"/> is its upward direction.
    /// </summary>
    public static bool InRect(VInt3 pointToCheck, VFixedPoint thickness, VInt3 center, VInt3 forward, VInt3 normal,
        VFixedPoint length, VFixedPoint halfWidth, VFixedPoint halfHeight)
    {
        VInt3 way = pointToCheck - center;
        VFixedPoint height = VInt3.Dot(normal, way);
        if (height.Abs() > halfHeight) return false;
        VInt3 flat = way - normal * height;
        VFixedPoint side = VInt3.Dot(VInt3.Cross(forward, normal), flat), ahead = VInt3.Dot(forward, flat);
        return side.Abs() <= halfWidth + thickness && ahead >= VFixedPoint.Zero && ahead <= length + thickness;
    }

    /// <summary>Finds a shield that stops a shot: the first in the order of updates, not the nearest.</summary>
    public static bool SegmentShieldSweep(BattleEngine engine, VInt3 from, VInt3 to, int campMask, out VInt3 impactPosition,
        out Character? impactShield)
    {
        foreach (Character shield in engine.GetCharacters(CharacterType.Shield))
        {
            if (!shield.Alive || !CheckCampMask(campMask, shield.Camp)) continue;
            VInt3 tangent = VInt3.Cross(VInt3.up, shield.FaceDirection);
            if (!SegmentRectPlaneTest(shield.Position, shield.FaceDirection, tangent, shield.Info.BodyRadius, shield.Info.BodyHeight,
                from - shield.Position, to - from, out impactPosition)) continue;
            impactShield = shield;
            return true;
        }
        impactPosition = VInt3.zero;
        impactShield = null;
        return false;
    }

    /// <summary>Tests whether a segment crosses an upright wall, which has a width and a top, but extends down without end.</summary>
    /// <param name="w">Vector from <paramref name="planePoint"/> to the start of the segment. A crossing exactly at the start does not count.</param>
    /// <param name="u">Vector from the start of the segment to its end.</param>
    public static bool SegmentRectPlaneTest(VInt3 planePoint, VInt3 n, VInt3 tangent, VFixedPoint width, VFixedPoint height,
        VInt3 w, VInt3 u, out VInt3 impactPosition)
    {
        impactPosition = VInt3.zero;
        VFixedPoint approach = VInt3.Dot(n, u);
        if (approach == VFixedPoint.Zero) return false;
        VFixedPoint share = -VInt3.Dot(n, w) / approach;
        if (share <= VFixedPoint.Zero || share > VFixedPoint.One) return false;
        VInt3 crossing = w + u * share;
        if (crossing.y > height || VInt3.Dot(tangent, crossing).Abs() > width) return false;
        impactPosition = crossing + planePoint;
        return true;
    }

    public static bool CheckCampMask(int maskBits, int camp) => (maskBits & GetCampMask(camp)) > 0;
    public static int GetCampMask(int camp) => 1 << camp;
}
