using System;
using System.Buffers.Binary;
using DravGame;
using Engine.Basics;
using Xunit;

namespace Game.Tests.Battle;

public sealed class CharacterMapMarkTests
{
    [Theory]
    [InlineData(16, 1, 10f, true, 10f)]
    [InlineData(32, 1, 10f, true, 10f)]
    [InlineData(4, 0, 10f, false, 3f)]
    [InlineData(15, 0, 10f, false, 3f)]
    [InlineData(15, 1, 10f, true, 3f)]
    [InlineData(16, 1, float.NaN, true, 3f)]
    [InlineData(3, 0, 10f, true, 3f)]
    public void AMapMarkReadsWhatAnotherPlayerSends(int length, int state, float x, bool isActive, float shownX)
    {
        byte[] bytes = new byte[32];
        BinaryPrimitives.WriteInt32BigEndian(bytes, state);
        BinaryPrimitives.WriteSingleBigEndian(bytes.AsSpan(4), x);
        var mark = new CharacterMapMark { Pos = new Vec3(3, 0, 0), curState = CharacterMapMark.MarkState.Enable };
        mark.Deserialize(bytes[..length]);
        Assert.Equal((isActive, shownX), (mark.isActive(), mark.Pos.X));
    }
}
