namespace DravGame;

/// <summary>A cubic curve from point p0 to point p3. The handles p1 and p2 are offsets from p0 and p3. All points may change.</summary>
public sealed class Bezier(Vec3 v0, Vec3 v1, Vec3 v2, Vec3 v3)
{
    const float Unmoved = 1e-10f;

    public Vec3 p0 = v0, p1 = v1, p2 = v2, p3 = v3;

    // Values of p0 to p3 from which the curve's coefficients a, b and c were computed.
    Vec3 b0, b1, b2, b3;
    Vec3 a, b, c;

    public Vec3 GetPointAtTime(float t)
    {
        CheckConstant();
        float t2 = t * t, t3 = t * t * t;
        return a * t3 + b * t2 + c * t + p0;
    }

    public void SetConstant()
    {
        c = 3 * (p0 + p1 - p0);
        b = 3 * (p3 + p2 - (p0 + p1)) - c;
        a = p3 - p0 - c - b;
    }

    public void CheckConstant()
    {
        if (IsNear(p0, b0) && IsNear(p1, b1) && IsNear(p2, b2) && IsNear(p3, b3)) return;
        SetConstant();
        (b0, b1, b2, b3) = (p0, p1, p2, p3);
    }

    static bool IsNear(Vec3 one, Vec3 other) => (one - other).SquareLength < Unmoved;
}
