/*
 * Builds changed copies of vectors and colours; the value passed in stays as it is, so callers
 * must use the result. The Set and Add methods do the work, while the Get methods for vectors and
 * the plain static methods of VectorHelper forward to them, so a change to the former reaches all
 * three sets of names.
 */
using System;

namespace Pellmar;

/// <summary>Copies of vectors and colours with one component replaced or increased.</summary>
public static class VectorExtension
{
    public static Vec3 SetV3X(this Vec3 v, float x) => v with { X = x };
    public static Vec3 SetV3Y(this Vec3 v, float y) => v with { Y = y };
    public static Vec3 SetV3Z(this Vec3 v, float z) => v with { Z = z };
    public static Vec3 AddV3X(this Vec3 v, float deltaX) => v with { X = v.X + deltaX };
    public static Vec3 AddV3Y(this Vec3 v, float deltaY) => v with { Y = v.Y + deltaY };
    public static Vec3 AddV3Z(this Vec3 v, float deltaZ) => v with { Z = v.Z + deltaZ };

    /// <summary>
    /// Index 0 is X, 1 is Y and 2 is Z; any other index throws.
    /// </summary>
    public static Vec3 SetV3Cpnt(this Vec3 v, int ind, float c) => ind switch
    {
        0 => v with { X = c },
        1 => v with { Y = c },
        2 => v with { Z = c },
        _ => throw new IndexOutOfRangeException(),
    };

    /// <summary>
    /// Reads the old component first, then replaces it: (1, 2, 3) with index 1 and 5 added gives
    /// (1, 7, 3).
    /// </summary>
    public static Vec3 AddV3Cpnt(this Vec3 v, int ind, float deltaC) => v.SetV3Cpnt(ind, v[ind] + deltaC);

    public static Colour SetAlpha(this Colour colour, float a) => colour with { A = a };
    /// <summary>
    /// The sum is not clamped here: 0.8 plus 0.5 is passed on as 1.3.
    /// </summary>
    public static Colour AddAlpha(this Colour colour, float deltaA) => colour with { A = colour.A + deltaA };

    /// <summary>
    /// Takes one index more than the vector version, with 3 for alpha.
    /// </summary>
    public static Colour GetCpntModClr(this Colour colour, int ind, float c) => ind switch
    {
        0 => colour with { R = c },
        1 => colour with { G = c },
        2 => colour with { B = c },
        3 => colour with { A = c },
        _ => throw new IndexOutOfRangeException(),
    };

    /// <summary>
    /// Drops Z, so the way back through ToVector3 needs it supplied again.
    /// </summary>
    public static Vec2 ToVector2(this Vec3 v) => new(v.X, v.Y);
    public static Vec3 ToVector3(this Vec2 v, float z) => new(v.X, v.Y, z);
    public static Vec2 SetV2X(this Vec2 v, float x) => v with { X = x };

    public static Vec3 GetXModV3(this Vec3 v, float x) => v.SetV3X(x);
    public static Vec3 GetYModV3(this Vec3 v, float y) => v.SetV3Y(y);
    public static Vec3 GetZModV3(this Vec3 v, float z) => v.SetV3Z(z);
    public static Vec3 GetCpntModV3(this Vec3 v, int ind, float c) => v.SetV3Cpnt(ind, c);
    public static Vec3 GetXAddV3(this Vec3 v, float deltaX) => v.AddV3X(deltaX);
    public static Vec3 GetYAddV3(this Vec3 v, float deltaY) => v.AddV3Y(deltaY);
    public static Vec3 GetZAddV3(this Vec3 v, float deltaZ) => v.AddV3Z(deltaZ);
    public static Colour GetAModClr(this Colour colour, float a) => colour.SetAlpha(a);
}

/// <summary>
/// These take the value as an ordinary argument, so the calls inside bind to the extension methods
/// of VectorExtension and not to themselves.
/// </summary>
public static class VectorHelper
{
    public static Vec3 SetV3X(Vec3 v, float x) => v.SetV3X(x);
    public static Vec3 SetV3Y(Vec3 v, float y) => v.SetV3Y(y);
    public static Vec3 SetV3Z(Vec3 v, float z) => v.SetV3Z(z);
    public static Colour SetAlpha(Colour colour, float a) => colour.SetAlpha(a);
    public static Vec3 V2ToV3(Vec2 v, float z = 0) => v.ToVector3(z);
    public static Vec2 V3ToV2(Vec3 v) => v.ToVector2();
}
