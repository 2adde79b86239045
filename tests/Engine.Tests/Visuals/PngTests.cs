using System;
using System.IO;
using System.IO.Compression;
using Engine.Visuals;
using Xunit;

namespace Engine.Tests.Visuals;

public class PngTests
{
    [Fact]
    public void APngPictureStandsUpright()
    {
        byte[] file = Png.Encode(1, 2, [0xFF030201, 0x00060504]);
        // Signature and header take 33 bytes, length and name of the pixel chunk 8, its checksum 4 and the end chunk 12.
        Assert.Equal("0000000D4948445200000001000000020802000000", Convert.ToHexString(file, 8, 21));
        Assert.Equal("0000000049454E44AE426082", Convert.ToHexString(file[^12..]));
        var pixels = new MemoryStream();
        new ZLibStream(new MemoryStream(file[41..^16]), CompressionMode.Decompress).CopyTo(pixels);
        Assert.Equal([0, 4, 5, 6, 0, 1, 2, 3], pixels.ToArray());
    }
}
