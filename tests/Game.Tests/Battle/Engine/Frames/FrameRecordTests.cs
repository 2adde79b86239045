using System;
using DravGame;
using DravGame.Framework;
using Xunit;

namespace Game.Tests.Battle;

/// <summary>Clients, battle server and replay files must agree on every byte.</summary>
public sealed class FrameRecordTests : IDisposable
{
    public void Dispose() => StaticState.Reset();

    public static TheoryData<string, PlayerOper> Records => new()
    {
        { "00", new PlayerOper() },
        { "80 03 7FFF 8000", new PlayerOper { MovementOper = new MovementOper { MoveDir = new VInt3(200, 5, -200), InputType = 1, IsValidDrag = true } } },
        { "40 00 FFFF FD 0000 FFFF", new PlayerOper { WeaponOper = new WeaponOper
            { WeaponSlot = 256, LockedCharacterIndex = -1, InputType = -1, IsLockHeadShot = true, AimWorldDisplacement = Raw(255, -1) } } },
        { "01 0C", Command(FrameOpCode.StopReviveTeamPlayer, 0) },
        { "3F 09 " + new string('0', 124), Command(FrameOpCode.UseItem, 70) },
        { "C2 02 0100 0000 02 0103 0A 0000 FF00 0A 00", new PlayerOper
        {
            MovementOper = new MovementOper { MoveDir = new VInt3(1, 0, 0), InputType = 1 },
            WeaponOper = new WeaponOper
            { WeaponSlot = 2, LockedCharacterIndex = 259, InputType = 2, IsValidDrag = true, AimWorldDisplacement = new VInt3(0, 0, -1) },
            OutboundCommand = Command(FrameOpCode.DropItem, 1).OutboundCommand,
        } },
    };

    [Theory, MemberData(nameof(Records))]
    public void OperationsHaveTheirBytes(string expected, PlayerOper oper)
    {
        byte[] wire = Bytes(expected);
        Assert.Equal(Convert.ToHexString(wire), Convert.ToHexString(Write(oper.Serialize)));

        // A record that has been read from the bytes must give the same bytes again.
        var read = new PlayerOper { WeaponOper = new WeaponOper() };
        Assert.True(read.Deserialize(RecyclableStreamReader.Create([0, 0, 1, 2, .. wire])));
        Assert.Equal(258, read.Index);
        Assert.Equal(Convert.ToHexString(wire), Convert.ToHexString(Write(read.Serialize)));
        oper.Index = read.Index;
        oper.RoundAsSent();
        Assert.Equal(read.ToString(), oper.ToString());
    }

    [Fact]
    public void ArrivedValuesKeepWhatTheWireCanCarry()
    {
        var read = new PlayerOper();
        Assert.True(read.Deserialize(RecyclableStreamReader.Create(Bytes("00000000 C0 FF 7FFF 8000 00 FFFF FC 0000 FFFF"))));
        Assert.Equal((127, new VInt3(Fixed(32767 << 8), default, VFixedPoint.Create(-128))), (read.MovementOper!.InputType, read.MovementOper.MoveDir));
        Assert.Equal((0, -1, 63, Raw(0, -256)),
            (read.WeaponOper!.WeaponSlot, read.WeaponOper.LockedCharacterIndex, read.WeaponOper.InputType, read.WeaponOper.AimWorldDisplacement));
        Assert.Null(read.OutboundCommand);
    }

    [Fact]
    public void FramesComeBackWholeOrNotAtAll()
    {
        var frame = new FrameOpers { FrameNum = 7 };
        frame.PlayerOps.AddRange([new PlayerOper { Index = 3 }, Command(FrameOpCode.DropItem, 2)]);
        byte[] wire = Write(frame.Serialize);
        Assert.Equal("00000007 0002 00000003 00 00000000 03 0A 0000".Replace(" ", ""), Convert.ToHexString(wire));

        var read = new FrameOpers();
        Assert.True(read.Deserialize(RecyclableStreamReader.Create(wire)));
        Assert.Equal((7, 2, FrameOpCode.DropItem), (read.FrameNum, read.PlayerOps.Count, read.PlayerOps[1].OutboundCommand!.Command));

        using var log = new LogLines();
        for (int length = 0; length < wire.Length; length++)
            Assert.False(new FrameOpers().Deserialize(RecyclableStreamReader.Create(wire, 0, length)));
        Assert.Empty(log);
    }

    [Fact]
    public void RecordsOwnTheirPartsAndGoBackEmpty()
    {
        var pool = CommonPool.Create(() => new PlayerOper(), 1);
        var frame = new FrameOpers(pool);
        var command = new OutboundCommand { Command = FrameOpCode.UseItem, ParamBytes = [1] };
        PlayerOper oper = pool.Spawn();
        oper.OutboundCommand = command;
        frame.PlayerOps.Add(oper);
        command.ParamBytes[0] = 2;
        Assert.Equal(1, oper.OutboundCommand!.ParamBytes[0]);

        frame.OnRecycle();
        Assert.Equal((1, true), (pool.IdleCount, frame.IsEmpty()));
        Assert.Null(oper.OutboundCommand);
    }

    static PlayerOper Command(FrameOpCode code, int length) =>
        new() { OutboundCommand = new OutboundCommand { Command = code, ParamBytes = new byte[length] } };

    static VFixedPoint Fixed(long raw) => VFixedPoint.FromBinary(raw);
    static VInt3 Raw(long x, long z) => new(Fixed(x), default, Fixed(z));
    static byte[] Bytes(string hex) => Convert.FromHexString(hex.Replace(" ", ""));

    static byte[] Write(Action<RecyclableStreamWriter> write)
    {
        var buffer = new byte[200];
        using var writer = RecyclableStreamWriter.Create(buffer);
        write(writer);
        return buffer[..writer.Position];
    }
}
