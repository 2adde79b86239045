namespace DravGame;

// What happens on the ground, the plane of x and z.
public static partial class FMath
{
    public static partial class Trig
    {
        /// <summary>
        /// The direction turned about the upright by <paramref name="angle"/> degrees, of length one;
        /// untouched where there is nothing to turn.
        /// </summary>
        public static VInt3 CalcAnotherVector(VInt3 srcVec, VFixedPoint angle)
        {
            if (angle == VFixedPoint.Zero) return srcVec;
            VInt3 v = srcVec.Normalize();
            VFixedPoint radians = angle * Pi / RadiusToAngle;
            VFixedPoint cos = Cos(radians), sin = Sin(radians);
            return new VInt3(v.x * cos + v.z * sin, v.y, v.z * cos - v.x * sin);
        }

        /// <summary>In radians from 0 to <see cref="TwoPi"/>: 0 along x, growing toward z.</summary>
        public static VFixedPoint CalcXzPlaneAngle(VInt3 vec)
        {
            VInt3 flat = vec.SetV3Y(VFixedPoint.Zero);
            if (flat == VInt3.zero) return VFixedPoint.Zero;
            VInt3 direction = flat.Normalize();
            VFixedPoint angle = acos(direction.x);
            return direction.z < VFixedPoint.Zero ? TwoPi - angle : angle;
        }
    }

    public static bool IsPointInCircle(VInt3 point, VInt3 centre, VFixedPoint radius) =>
        (centre - point).SetV3Y(VFixedPoint.Zero).sqrMagnitude <= radius * radius;
}
