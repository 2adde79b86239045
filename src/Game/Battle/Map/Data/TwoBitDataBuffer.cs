/*
 * Packs values by index: index / 4 selects the number, index % 4 the pair of bits in it, and both
 * accessors check the index first.
 */
namespace DravGame.MapData;

/// <summary>Stores values from 0 to 3 in 16-bit numbers: four in the low byte of each.</summary>
public sealed class TwoBitDataBuffer
{
    public const int _ElementPerChar = 4, _DataMaxValue = 3;

    public int dataCount;
    public ushort[] data;

    public TwoBitDataBuffer(int dataCount) : this(dataCount, new ushort[GetCharCount(dataCount)]) { }

    /// <summary>
    /// The array is used without a copy, so writes show in the caller's array; it needs at least
    /// GetCharCount(dataCount) elements.
    /// </summary>
    public TwoBitDataBuffer(int dataCount, ushort[] data)
    {
        this.dataCount = dataCount;
        this.data = data;
    }

    /// <summary>Returns how many 16-bit numbers hold <paramref name="dataCount"/> values.</summary>
    public static int GetCharCount(int dataCount) => (dataCount + _ElementPerChar - 1) / _ElementPerChar;

    public void SetValue(int index, int value)
    {
        if (!IsInside(index)) return;
        value = System.Math.Clamp(value, 0, _DataMaxValue);
        ref ushort unit = ref data[index / _ElementPerChar];
        int bit = index % _ElementPerChar * 2;
        // The lower bit of a pair holds the 2 and the upper one the 1. Value 2 at index 5 thus
        // sets bit 2 of data[1], adding 4; GetValue must read in the same order.
        SetBit(ref unit, bit, (value & 2) != 0);
        SetBit(ref unit, bit + 1, (value & 1) != 0);
    }

    public int GetValue(int index)
    {
        if (!IsInside(index)) return 0;
        ushort unit = data[index / _ElementPerChar];
        int bit = index % _ElementPerChar * 2;
        return (GetBit(unit, bit) ? 2 : 0) + (GetBit(unit, bit + 1) ? 1 : 0);
    }

    public static void SetBit(ref ushort unit, int bit, bool value) =>
        unit = (ushort)(value ? unit | 1 << bit : unit & ~(1 << bit));

    public static bool GetBit(ushort unit, int bit) => (unit & 1 << bit) != 0;

    bool IsInside(int index)
    {
        // The casts turn a negative index into a huge number, so one comparison rejects both ends.
        if ((uint)index < (uint)dataCount) return true;
        MDebug.LogError("Index exceeds data count!");
        return false;
    }
}
