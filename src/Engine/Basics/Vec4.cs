/*
 * Holds four floats that compare by value and print space-separated.
 */
using System.Globalization;

namespace Engine.Basics;

/// <summary>Four numbers for a shader.</summary>
public readonly record struct Vec4(float X, float Y, float Z, float W)
{
    public static implicit operator Vec4(Vec3 v) => new(v.X, v.Y, v.Z, 0);

    /// <summary>
    /// The invariant culture keeps 0.5 from printing as "0,5".
    /// </summary>
    public override string ToString() => string.Create(CultureInfo.InvariantCulture, $"{X} {Y} {Z} {W}");
}
