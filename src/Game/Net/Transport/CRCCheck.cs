namespace DravNet;

/// <summary>Checksum of a datagram: CRC-16 with the polynomial 0x1021, highest bit first, beginning with 0.</summary>
public static class CRCCheck
{
    static readonly ushort[] table = new ushort[256];

    static CRCCheck()
    {
        for (int i = 0; i < table.Length; i++)
        {
            int value = i << 8;
            for (int bit = 0; bit < 8; bit++) value = (value & 0x8000) != 0 ? value << 1 ^ 0x1021 : value << 1;
            table[i] = (ushort)value;
        }
    }

    /// <param name="end">Index after the last byte.</param>
    public static ushort crc16(byte[] buf, int startIndex, int end)
    {
        ushort sum = 0;
        for (int i = startIndex; i < end; i++) sum = (ushort)(table[sum >> 8 ^ buf[i]] ^ sum << 8);
        return sum;
    }
}
