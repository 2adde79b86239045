/*
 * Folds the raw bits of floats into one running hash that is passed along by reference.
 * GetValueHashCode starts from the element's own hash and adds position, rotation and scale in
 * that fixed order.
 */
using System;
using System.Numerics;

namespace DravGame;

/// <summary>Hashes of the positions, rotations and sizes of scene objects, to detect changes.</summary>
public static class HashUtility
{
    const int Turn = 17;

    public static int GetValueHashCode(Placement element)
    {
        int hash = element.GetHashCode();
        MergeValueHashCode(ref hash, element.Position);
        MergeValueHashCode(ref hash, element.Rotation);
        MergeValueHashCode(ref hash, element.WorldScale);
        return hash;
    }

    public static void RotateHashCode(ref int hash) => hash = (int)BitOperations.RotateLeft((uint)hash, Turn);
    public static void MergeValueHashCode(ref int hash, Vec3 value) => Merge(ref hash, value.X, value.Y, value.Z);
    public static void MergeValueHashCode(ref int hash, Quat value) => Merge(ref hash, value.X, value.Y, value.Z, value.W);

    static void Merge(ref int hash, params ReadOnlySpan<float> parts)
    {
        foreach (float part in parts)
        {
            // Rotating before each XOR makes the order of the parts count; without it, two equal
            // components would cancel out.
            RotateHashCode(ref hash);
            // The bits are taken, not the numeric value, so 0 and -0 hash differently.
            hash ^= BitConverter.SingleToInt32Bits(part);
        }
    }
}
