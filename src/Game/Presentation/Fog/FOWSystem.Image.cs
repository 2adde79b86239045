using System;
using Engine.Physics;

namespace DravGame;

// Colour channels of the fog's texels. Red: seen now. Green: seen at some time. Blue: 0 where something blocks the view of the object that lifts the fog.
// Alpha: not used.
public sealed partial class FOWSystem
{
    const uint Red = 0xFF, Green = 0xFF00, Blue = 0xFF0000, White = 0xFFFFFFFF;

    /// <summary>Texels of the previous image of the fog.</summary>
    uint[] buffer0 = null!;

    /// <summary>Texels of the fog's image that is being computed.</summary>
    uint[] buffer1 = null!;

    /// <summary>Texels into which the fog's image in <see cref="buffer1"/> is blurred.</summary>
    uint[] buffer2 = null!;

    /// <summary>Returns whether the player's side has seen a position at some time. True everywhere while there is no fog.</summary>
    public static bool IsExplored(Vec3 pos)
    {
        if (instance.Live() is not { } fog) return true;
        if (fog.buffer0 is null) return false;
        Vec3 at = (pos - fog.origin) * ((float)fog.textureSize / fog.worldSize);
        return (fog.buffer0[fog.Inside(at.Z) * fog.textureSize + fog.Inside(at.X)] & Green) != 0;
    }

    /// <summary>Returns how well each texel of the fog was seen at some time, one byte each; null without fog.</summary>
    public static byte[]? GetRevealedBuffer() =>
        instance.Live()?.buffer1 is { } image ? Array.ConvertAll(image, static texel => (byte)(texel >> 8)) : null;

    public static void SetRevealedBuffer(byte[]? arr)
    {
        if (instance.Live() is not { } fog || arr is null) return;
        int size = fog.textureSize * fog.textureSize;
        if (arr.Length != size)
        {
            MDebug.LogError($"Buffer size mismatch. Fog is {size}, but passed array is {arr.Length}");
            return;
        }
        if (fog.buffer0 is null) fog.MakeImages();
        for (int i = 0; i < size; i++)
        {
            fog.buffer0![i] = fog.buffer0[i] & ~Green | (uint)arr[i] << 8;
            fog.buffer1[i] = fog.buffer1[i] & ~Green | (uint)arr[i] << 8;
        }
    }

    public static void RevealAll()
    {
        if (instance.Live() is not { } fog) return;
        if (fog.buffer0 is null) fog.MakeImages();
        foreach (ref uint texel in fog.buffer0.AsSpan()) texel |= Green;
        foreach (ref uint texel in fog.buffer1.AsSpan()) texel |= Green;
    }

    /// <summary>Lifts the fog in a disc around an object, whatever stands in the way.</summary>
    public void RevealUsingRadius(Revealer r, float worldToTex)
    {
        Vec3 at = (r.pos - origin) * worldToTex;
        float radius = r.outer * worldToTex;
        int middleX = Inside(at.X), middleZ = Inside(at.Z), limit = Nearest(radius * radius), last = textureSize - 1;
        // The outermost texels of the fog stay as they are.
        for (int z = Math.Max(Nearest(at.Z - radius), 1); z < Math.Min(Nearest(at.Z + radius), last); z++)
            for (int x = Math.Max(Nearest(at.X - radius), 1); x < Math.Min(Nearest(at.X + radius), last); x++)
                if ((z - middleZ) * (z - middleZ) + (x - middleX) * (x - middleX) < limit) buffer1[z * textureSize + x] |= Red;
    }

    /// <summary>Marks what is seen now as explored.</summary>
    public void RevealVisible()
    {
        foreach (ref uint texel in buffer1.AsSpan())
            if ((texel >> 8 & 255) < (texel & 255)) texel = texel & ~Green | (texel & 255) << 8;
    }

    void MakeImages()
    {
        int size = textureSize * textureSize;
        (buffer0, buffer1, buffer2) = (new uint[size], new uint[size], new uint[size]);
    }

    void BeginImage()
    {
        buffer1.CopyTo(buffer0, 0);
        foreach (ref uint texel in buffer1.AsSpan()) texel &= ~Red;
    }

    void RevealUsingLOS(Revealer r)
    {
        float texels = (float)textureSize / worldSize;
        int x = Nearest((r.pos.X - origin.X) * texels), z = Nearest((r.pos.Z - origin.Z) * texels);
        foreach (ref uint texel in buffer1.AsSpan()) texel |= Blue;
        if ((uint)x >= (uint)textureSize || (uint)z >= (uint)textureSize) return;
        buffer1[z * textureSize + x] = White;
        for (int i = 0; i < raycastNum; i++)
        {
            var (sin, cos) = MathF.SinCos(i * MathF.Tau / raycastNum);
            var along = new Vec3(sin, 0, cos);
            bool isBlocked = Rays.Nearest(r.pos, along, r.outer, LayerManager.Mask.AllBlockSight, out RayHit hit);
            WalkRay(r, along, isBlocked ? hit.Distance : r.outer, x, z);
        }
    }

    /// <summary>
    /// Lifts the fog along a line of sight until something blocks it. The cleared strip widens with the distance, so that it touches that of the next line.
    /// </summary>
    void WalkRay(Revealer r, Vec3 along, float seen, int x, int z)
    {
        float cell = (float)worldSize / textureSize, gap = 2 * MathF.PI / raycastNum / cell;
        int stepX = along.X > 0 ? 1 : -1, stepZ = along.Z > 0 ? 1 : -1;
        float perX = cell / MathF.Abs(along.X), perZ = cell / MathF.Abs(along.Z);
        float nextX = (origin.X + (x + 0.5f * stepX) * cell - r.pos.X) / along.X;
        float nextZ = (origin.Z + (z + 0.5f * stepZ) * cell - r.pos.Z) / along.Z;
        // A ray along an axis never leaves its row of texels.
        if (MathF.Abs(along.X) < 1e-5f) nextX = float.PositiveInfinity;
        if (MathF.Abs(along.Z) < 1e-5f) nextZ = float.PositiveInfinity;

        bool isWideInX = MathF.Abs(along.X) < MathF.Abs(along.Z);
        for (float went = 0; went < r.outer && (uint)x < (uint)textureSize && (uint)z < (uint)textureSize;)
        {
            ref uint texel = ref buffer1[z * textureSize + x];
            if (went < seen && (texel & Blue) != 0) Whiten(x, z, (int)(went * gap) + 1, isWideInX);
            else texel &= ~Blue;
            if (nextX < nextZ)
            {
                went = nextX;
                nextX += perX;
                x += stepX;
            }
            else
            {
                went = nextZ;
                nextZ += perZ;
                z += stepZ;
            }
        }
    }

    void Whiten(int x, int z, int width, bool isWideInX)
    {
        int at = z * textureSize + x, place = isWideInX ? x : z, step = isWideInX ? 1 : textureSize;
        int before = Math.Min(width - 1, place), after = Math.Min(width - 1, textureSize - 1 - place);
        for (int i = -before; i <= after; i++) buffer1[at + i * step] = White;
    }

    /// <summary>Blurs the red channel with the mean of the neighbours. The other channels keep the values of the target image.</summary>
    void BlurVisibility()
    {
        int last = textureSize - 1;
        for (int z = 0, at = 0; z < textureSize; z++)
        {
            var below = buffer1.AsSpan(Math.Max(z - 1, 0) * textureSize, textureSize);
            var row = buffer1.AsSpan(z * textureSize, textureSize);
            var above = buffer1.AsSpan(Math.Min(z + 1, last) * textureSize, textureSize);
            uint left = Column(below, row, above, 0), middle = left;
            for (int x = 0; x < textureSize; x++, at++)
            {
                uint right = Column(below, row, above, Math.Min(x + 1, last));
                buffer2[at] = buffer2[at] & ~Red | (left + middle + right) / 9;
                (left, middle) = (middle, right);
            }
        }
        (buffer1, buffer2) = (buffer2, buffer1);
    }

    static uint Column(ReadOnlySpan<uint> below, ReadOnlySpan<uint> row, ReadOnlySpan<uint> above, int x) =>
        (below[x] & Red) + (row[x] & Red) + (above[x] & Red);

    int Inside(float texel) => Math.Clamp(Nearest(texel), 0, textureSize - 1);

    static int Nearest(float number) => (int)MathF.Round(number);
}
