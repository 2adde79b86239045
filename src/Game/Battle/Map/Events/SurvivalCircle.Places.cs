using System.Collections.Generic;

namespace DravGame;

// Places the safe circles of a survival match at random, each inside the one before it. Number and order of the random draws are the same on all clients.
public sealed partial class SurvivalCircle
{
    /// <summary>Probability that a random point in a safe circle lies nearer to the edge than to the centre, when both are possible.</summary>
    static readonly VFixedPoint outerShare = VFixedPoint.Create(0.8f);

    static readonly VFixedPoint almostZero = VFixedPoint.Create(0.001f);

    /// <summary>
    /// Creates a stage of the safe circle. Its times are seconds from the beginning of the stage, until <see cref="SetTimes"/> converts them to match times.
    /// </summary>
    public InnerCircleInfo CreateInnerCircleInfo(int index, VInt3 pos)
    {
        if (index < 0 || index >= Infos.Length)
        {
            MDebug.LogError($"Info index:[{index}] is error!!");
            return new InnerCircleInfo();
        }
        CircleInfo info = Infos[index];
        VFixedPoint holdTime = VFixedPoint.Create(info.HoldTime);
        return new InnerCircleInfo
        {
            Centre = pos,
            Radius = VFixedPoint.Create(info.Radius),
            HoldTime = holdTime,
            ReduceTime = VFixedPoint.Create(info.ReduceTime) + holdTime,
            DamagePercent = VFixedPoint.Create(info.DamagePercent),
            GodFireIndex = info.GodFireIndex,
        };
    }

    /// <summary>Places all safe circles of the match. Begins with the last two and works outward, so that each circle can hold the next one.</summary>
    void LayOut(VInt3 origin)
    {
        innerInfoList.Clear();
        int last = Infos.Length - 1;
        InnerCircleInfo first = CreateInnerCircleInfo(0, origin), lastButOne = CreateInnerCircleInfo(last - 1, GetLastButOnePos());
        innerInfoList.Add(lastButOne);
        innerInfoList.Add(CreateInnerCircleInfo(last, GetRandomCentre(lastButOne.Centre, lastButOne.Radius, VFixedPoint.Create(Infos[last].Radius))));
        for (int i = last - 2; i >= 1; i--)
        {
            VFixedPoint radius = VFixedPoint.Create(Infos[i].Radius);
            InnerCircleInfo inner = innerInfoList[0];
            VInt3 centre = GetRandomInIntersectCircle(inner.Centre, radius - inner.Radius, first.Centre, first.Radius - radius);
            innerInfoList.Insert(0, CreateInnerCircleInfo(i, centre));
        }
        innerInfoList.Insert(0, first);
    }

    void SetTimes()
    {
        VFixedPoint begin = startTime;
        foreach (InnerCircleInfo info in innerInfoList)
        {
            info.HoldTime += begin;
            info.ReduceTime += begin;
            begin = info.ReduceTime;
            engine.Stats?.SceneDataCountInfo.SurvivalCircleStats.Add(info.Centre.vec3);
        }
    }

    /// <summary>
    /// Draws the centre of the second to last safe circle from the places that the map offers. Places at which this circle would reach out of the first one are
    /// left out.
    /// </summary>
    public VInt3 GetLastButOnePos()
    {
        var origin = new VInt3(Orginal!.Position);
        if (LastButOnes is not { Length: > 0 }) return origin;
        float limit = Infos[0].Radius - Infos[^2].Radius;
        var candidates = new List<VInt3>();
        for (int i = 0; i < LastButOnes.Length; i++)
        {
            if (LastButOnes[i].Live() is not { } place)
            {
                MDebug.LogError($"LastButOne position index[{i}] is null!!");
                continue;
            }
            var centre = new VInt3(place.Position);
            if (Flat(centre - origin).magnitude.ToFloat > limit) MDebug.LogError($"LastButOne position index[{i}] is out of max circle!!");
            else candidates.Add(centre);
        }
        return candidates.Count == 0 ? origin : candidates[engine.RandomGenerator.Range(0, candidates.Count)];
    }

    /// <summary>Returns a random centre for a circle of radius <paramref name="r2"/> inside a larger circle of radius <paramref name="r1"/>.</summary>
    public VInt3 GetRandomCentre(VInt3 centre, VFixedPoint r1, VFixedPoint r2) => FMath.GetRandomPointInCircle(engine, centre, r1 - r2);

    /// <summary>Returns a random point that lies in both circles, or the point halfway between them when they do not overlap.</summary>
    public VInt3 GetRandomInIntersectCircle(VInt3 centre1, VFixedPoint radius1, VInt3 centre2, VFixedPoint radius2)
    {
        VFixedPoint distance = Flat(centre2 - centre1).magnitude;
        if (distance >= radius1 + radius2) return (centre1 + centre2) / VFixedPoint.Two;
        if (distance <= radius1 - radius2) return FMath.GetRandomPointInCircle(engine, centre2, radius2);
        VFixedPoint angle, way;
        if (distance <= radius2 - radius1)
        {
            VFixedPoint half = radius1 / 2;
            way = engine.RandomGenerator.Range(VFixedPoint.Zero, half);
            angle = engine.RandomGenerator.Range(VFixedPoint.Zero, FMath.TwoPi);
            if (IsOuter()) way += half;
        }
        else
        {
            bool isInside = distance <= radius2;
            angle = isInside ? engine.RandomGenerator.Range(VFixedPoint.Zero, FMath.TwoPi) : AngleToward(centre1, radius1, centre2, radius2, distance);
            var (from, to) = SpanInside(centre1, radius1, centre2, radius2, angle, isInside);
            way = Limit(DrawWay(from, to, radius1 / 2), angle, Flat(centre2 - centre1), radius2);
        }
        return centre1 + new VInt3(FMath.Trig.Cos(angle), VFixedPoint.Zero, FMath.Trig.Sin(angle)) * way;
    }

    /// <summary>Returns the points at which a line crosses a circle: none, one or two. Their height is that of the point on the line.</summary>
    public List<VInt3> GetIntersectPointsLineWithCircle(VInt3 linePoint, VFixedPoint lineAngle, VInt3 centre, VFixedPoint radius)
    {
        VFixedPoint sin = FMath.Trig.Sin(lineAngle), cos = FMath.Trig.Cos(lineAngle);
        var (px, pz, cx, cz) = (linePoint.x, linePoint.z, centre.x, centre.z);
        if (Abs(sin) < almostZero)
            return Crossings(radius * radius - (pz - cz) * (pz - cz), way => new VInt3(cx + way, linePoint.y, pz));
        if (Abs(cos) < almostZero)
            return Crossings(radius * radius - (px - cx) * (px - cx), way => new VInt3(px, linePoint.y, cz + way));
        // Equation of the line: z = slope * x + offset
        VFixedPoint slope = sin / cos, offset = pz - slope * px;
        VFixedPoint a = VFixedPoint.One + slope * slope, b = (slope * (offset - cz) - cx) * 2;
        VFixedPoint c = (offset - cz) * (offset - cz) + cx * cx - radius * radius;
        return Crossings(b * b - a * 4 * c, root =>
        {
            VFixedPoint x = (-b + root) / (a * 2);
            return new VInt3(x, linePoint.y, slope * (x - px) + pz);
        });
    }

    /// <summary>Returns one point for each square root of <paramref name="term"/>, first that for the positive root; none when the term is negative.</summary>
    static List<VInt3> Crossings(VFixedPoint term, System.Func<VFixedPoint, VInt3> pointOf)
    {
        if (term < VFixedPoint.Zero) return [];
        if (term == VFixedPoint.Zero) return [pointOf(VFixedPoint.Zero)];
        VFixedPoint root = FMath.Sqrt(term);
        return [pointOf(root), pointOf(-root)];
    }

    /// <summary>
    /// Returns a random angle, in radians, from the first circle's centre, which lies outside the second circle, towards the ground that both circles share.
    /// </summary>
    VFixedPoint AngleToward(VInt3 centre1, VFixedPoint radius1, VInt3 centre2, VFixedPoint radius2, VFixedPoint distance)
    {
        VFixedPoint cos = (radius1 * radius1 + distance * distance - radius2 * radius2) / (radius1 * 2 * distance);
        VFixedPoint half = FMath.Trig.acos(FMath.Clamp(cos, -VFixedPoint.One, VFixedPoint.One));
        VFixedPoint middle = FMath.Trig.CalcXzPlaneAngle(centre2 - centre1);
        return engine.RandomGenerator.Range(middle - half, middle + half);
    }

    /// <summary>Returns the part of a ray from the first circle's centre that lies in both circles, as two distances from that centre.</summary>
    (VFixedPoint From, VFixedPoint To) SpanInside(
        VInt3 centre1, VFixedPoint radius1, VInt3 centre2, VFixedPoint radius2, VFixedPoint angle, bool isInside)
    {
        var ahead = new VInt3(FMath.Trig.Cos(angle), VFixedPoint.Zero, FMath.Trig.Sin(angle));
        foreach (VInt3 point in GetIntersectPointsLineWithCircle(centre1, angle, centre2, radius2))
        {
            if (!FMath.IsPointInCircle(point, centre1, radius1)) continue;
            VInt3 way = Flat(point - centre1);
            VFixedPoint length = way.magnitude;
            if (length == VFixedPoint.Zero) return (VFixedPoint.Zero, VFixedPoint.Zero);
            if (VInt3.Dot(ahead, way / length) > VFixedPoint.Zero) return isInside ? (VFixedPoint.Zero, length) : (length, radius1);
        }
        return (VFixedPoint.Zero, radius1);
    }

    VFixedPoint DrawWay(VFixedPoint from, VFixedPoint to, VFixedPoint half)
    {
        if (from >= half || to <= half) return engine.RandomGenerator.Range(from, to);
        VFixedPoint way = engine.RandomGenerator.Range(from, half);
        return IsOuter() ? way + (to - half) : way;
    }

    /// <summary>
    /// Limits a distance along a ray to the part of the ray that lies in a circle. The distance was drawn from a span that may reach beyond the circle. That span
    /// stays as it is, since it decides how many random numbers are drawn.
    /// </summary>
    /// <param name="toCentre">Way from the beginning of the ray to the centre of the circle.</param>
    static VFixedPoint Limit(VFixedPoint way, VFixedPoint angle, VInt3 toCentre, VFixedPoint radius)
    {
        VFixedPoint middle = toCentre.x * FMath.Trig.Cos(angle) + toCentre.z * FMath.Trig.Sin(angle);
        VFixedPoint half = FMath.Sqrt(FMath.Max(VFixedPoint.Zero, radius * radius - toCentre.sqrMagnitude + middle * middle));
        return FMath.Clamp(way, middle - half, middle + half);
    }

    bool IsOuter() => engine.RandomGenerator.Range(VFixedPoint.Zero, VFixedPoint.One) < outerShare;

    static VInt3 Flat(VInt3 way) => way.SetV3Y(VFixedPoint.Zero);
    static VFixedPoint Abs(VFixedPoint value) => value < VFixedPoint.Zero ? -value : value;
}
