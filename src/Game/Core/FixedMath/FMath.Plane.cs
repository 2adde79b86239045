namespace DravGame;

// Directions and random points on the ground, the plane of x and z.
public static partial class FMath
{
    public static partial class Trig
    {
        /// <summary>
        /// Returns the normalised direction, turned about the vertical axis by <paramref name="angle"/> degrees. For an angle of 0 the
        /// vector is returned unchanged.
        /// </summary>
        public static VInt3 CalcAnotherVector(VInt3 srcVec, VFixedPoint angle)
        {
            if (angle == VFixedPoint.Zero) return srcVec;
            VInt3 v = srcVec.Normalize();
            VFixedPoint radians = angle * Pi / RadiusToAngle;
            VFixedPoint cos = Cos(radians), sin = Sin(radians);
            return new VInt3(v.x * cos + v.z * sin, v.y, v.z * cos - v.x * sin);
        }

        /// <summary>Angle of a direction on the ground, in radians from 0 to <see cref="TwoPi"/>: 0 along x, growing toward z.</summary>
        public static VFixedPoint CalcXzPlaneAngle(VInt3 vec)
        {
            VInt3 flat = vec.SetV3Y(VFixedPoint.Zero);
            if (flat == VInt3.zero) return VFixedPoint.Zero;
            VInt3 direction = flat.Normalize();
            VFixedPoint angle = acos(direction.x);
            return direction.z < VFixedPoint.Zero ? TwoPi - angle : angle;
        }

        /// <summary>Returns a random angle in whole degrees, from <paramref name="minAngle"/> up to, but not including, <paramref name="maxAngle"/>.</summary>
        public static VFixedPoint GetRandomAngle(BattleEngine engine, int minAngle, int maxAngle) =>
            VFixedPoint.Create(engine.RandomGenerator.Range(minAngle, maxAngle));
    }

    public static bool IsPointInCircle(VInt3 point, VInt3 centre, VFixedPoint radius) =>
        (centre - point).SetV3Y(VFixedPoint.Zero).sqrMagnitude <= radius * radius;

    /// <summary>
    /// Returns a random direction on the ground, of length one. Its angle, from the z axis toward x, lies between <paramref name="from"/> and
    /// <paramref name="to"/> radians.
    /// </summary>
    public static VInt3 GetRandomDir(BattleEngine engine, VFixedPoint from, VFixedPoint to) =>
        Direction(engine.RandomGenerator.Range(from, to));

    /// <summary>Returns a random point in a circle; points are denser toward the centre. Always draws two random numbers.</summary>
    public static VInt3 GetRandomPointInCircle(BattleEngine engine, VInt3 centre, VFixedPoint r)
    {
        VFixedPoint angle = engine.RandomGenerator.Range(VFixedPoint.Zero, TwoPi);
        VFixedPoint distance = engine.RandomGenerator.Range(VFixedPoint.Zero, Clamp(r, VFixedPoint.Zero, VFixedPoint.MaxValue));
        return centre + Direction(angle) * distance;
    }

    /// <summary>Returns a random point in a circle whose radius is <paramref name="r1"/> minus <paramref name="r2"/>.</summary>
    public static VInt3 GetRandomPoint(BattleEngine engine, VInt3 centre, VFixedPoint r1, VFixedPoint r2) =>
        GetRandomPointInCircle(engine, centre, r1 - r2);

    /// <summary>Returns a random point in a rectangle on the ground, at height 0. The y axis of the rectangle is the z axis of the world.</summary>
    public static VInt3 GetRandomPointInRect(BattleEngine engine, Rect rect)
    {
        VFixedPoint x = engine.RandomGenerator.Range(VFixedPoint.Create(rect.X), VFixedPoint.Create(rect.MaxX));
        VFixedPoint z = engine.RandomGenerator.Range(VFixedPoint.Create(rect.Y), VFixedPoint.Create(rect.MaxY));
        return new VInt3(x, VFixedPoint.Zero, z);
    }

    static VInt3 Direction(VFixedPoint angle) => new(Trig.Sin(angle), VFixedPoint.Zero, Trig.Cos(angle));
}
