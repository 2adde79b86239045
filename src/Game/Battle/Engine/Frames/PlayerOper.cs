using System;

namespace DravGame;

/// <summary>The operations of one player in one frame: movement, weapon and command, each optional. An operation that is assigned is copied.</summary>
public sealed class PlayerOper : IRecyclable
{
    public const int MaskMove = 0x80, MaskWeapon = 0x40, MaskOutbound = 0x3F;

    /// <summary>Largest size of a command in bytes, the byte of its code included.</summary>
    public const int MaxOutboundBytes = MaskOutbound;

    /// <summary>Largest size in bytes of a player's serialised operations, with all parts and the player's index.</summary>
    public const int MostBytes = 18 + MaxOutboundBytes;

    // Range of the coordinates that can be sent, as raw fixed-point values: just inside 128 units each way.
    const int FixedMin = -8388607, FixedMax = 8388607;

    readonly MovementOper moveOp = new();
    readonly WeaponOper weaponOp = new();
    readonly OutboundCommand outOp = new();

    // The player's operations in this frame; null for those that the player has not made. Their objects, listed above, are reused.
    MovementOper? movement;
    WeaponOper? weapon;
    OutboundCommand? outbound;

    /// <summary>Index of the player who gives the operations.</summary>
    public int Index;

    public MovementOper? MovementOper
    {
        get => movement;
        set
        {
            if (value is not null) moveOp.CopyFrom(value);
            movement = value is null ? null : moveOp;
        }
    }

    public WeaponOper? WeaponOper
    {
        get => weapon;
        set
        {
            if (value is not null) weaponOp.CopyFrom(value);
            weapon = value is null ? null : weaponOp;
        }
    }

    public OutboundCommand? OutboundCommand
    {
        get => outbound;
        set
        {
            if (value is not null) outOp.CopyFrom(value);
            outbound = value is null ? null : outOp;
        }
    }

    public static PlayerOper Clone(PlayerOper other)
    {
        var clone = new PlayerOper();
        clone.CopyFrom(other);
        return clone;
    }

    public void CopyFrom(PlayerOper other)
    {
        Index = other.Index;
        MovementOper = other.movement;
        WeaponOper = other.weapon;
        OutboundCommand = other.outbound;
    }

    /// <summary>Rounds all values as <see cref="Serialize"/> does, since a match must play exactly what its replay holds.</summary>
    public void RoundAsSent()
    {
        if (movement is not null) (movement.MoveDir, movement.InputType) = (AsSent(movement.MoveDir), movement.InputType & 0x7F);
        if (weapon is null) return;
        (weapon.WeaponSlot, weapon.InputType) = ((byte)weapon.WeaponSlot, weapon.InputType & 0x3F);
        weapon.LockedCharacterIndex = (short)weapon.LockedCharacterIndex;
        weapon.AimWorldDisplacement = AsSent(weapon.AimWorldDisplacement);
    }

    public void OnSpawn() { }

    public void OnRecycle()
    {
        movement = null;
        weapon = null;
        outbound = null;
    }

    /// <summary>Returns the first byte of the serialised operations, which tells which parts follow and how long the command is.</summary>
    public byte GetMaskBits() =>
        (byte)((movement is null ? 0 : MaskMove) | (weapon is null ? 0 : MaskWeapon) | (outbound is null ? 0 : 1 + SentParams));

    /// <summary>Writes the operations without the player's index, since the server knows the sender.</summary>
    public void Serialize(RecyclableStreamWriter writer)
    {
        writer.Write(GetMaskBits());
        if (movement is not null)
        {
            writer.Write((byte)(movement.InputType << 1 | (movement.IsValidDrag ? 1 : 0)));
            WriteVInt3(writer, movement.MoveDir);
        }
        if (weapon is not null)
        {
            writer.Write((byte)weapon.WeaponSlot);
            writer.Write((short)weapon.LockedCharacterIndex);
            writer.Write((byte)(weapon.InputType << 2 | (weapon.IsValidDrag ? 2 : 0) | (weapon.IsLockHeadShot ? 1 : 0)));
            WriteVInt3(writer, weapon.AimWorldDisplacement);
        }
        if (outbound is not null)
        {
            writer.Write((byte)outbound.Command);
            writer.Write(outbound.ParamBytes, 0, SentParams);
        }
    }

    /// <summary>Reads the player's index, then what <see cref="Serialize"/> wrote. False when the data ends too early.</summary>
    public bool Deserialize(RecyclableStreamReader reader)
    {
        if (reader.LeftSize < 5) return false;
        Index = reader.ReadInt32();
        int mask = reader.ReadByte();
        int commandBytes = mask & MaskOutbound;
        bool moves = (mask & MaskMove) != 0, shoots = (mask & MaskWeapon) != 0;
        if (reader.LeftSize < (moves ? 5 : 0) + (shoots ? 8 : 0) + commandBytes) return false;

        movement = moves ? moveOp : null;
        if (movement is not null)
        {
            int flags = reader.ReadByte();
            movement.InputType = flags >> 1;
            movement.IsValidDrag = (flags & 1) != 0;
            movement.MoveDir = ReadVInt3(reader);
        }
        weapon = shoots ? weaponOp : null;
        if (weapon is not null)
        {
            weapon.WeaponSlot = reader.ReadByte();
            weapon.LockedCharacterIndex = reader.ReadInt16();
            int flags = reader.ReadByte();
            weapon.InputType = flags >> 2;
            weapon.IsValidDrag = (flags & 2) != 0;
            weapon.IsLockHeadShot = (flags & 1) != 0;
            weapon.AimWorldDisplacement = ReadVInt3(reader);
        }
        outbound = commandBytes > 0 ? outOp : null;
        if (outbound is not null)
        {
            outbound.Command = (FrameOpCode)reader.ReadByte();
            outbound.ParamBytes = commandBytes > 1 ? reader.ReadBytes(commandBytes - 1)! : [];
        }
        return true;
    }

    /// <summary>Writes a horizontal vector in steps of 1/256 unit. The height is lost.</summary>
    public static void WriteVInt3(RecyclableStreamWriter writer, VInt3 value)
    {
        writer.Write(TruncateVInt3Component(value.x.ToBinary()));
        writer.Write(TruncateVInt3Component(value.z.ToBinary()));
    }

    public static VInt3 ReadVInt3(RecyclableStreamReader reader) => Received(reader.ReadInt16(), reader.ReadInt16());

    public static short TruncateVInt3Component(long valueBar) => (short)(Clamp((int)valueBar, FixedMin, FixedMax) >> 8);
    public static int Clamp(int value, int min, int max) => Math.Clamp(value, min, max);

    public override string ToString() => $"Index_{Index}: {movement} | {weapon} | {outbound}";

    static VInt3 AsSent(VInt3 value) => Received(TruncateVInt3Component(value.x.ToBinary()), TruncateVInt3Component(value.z.ToBinary()));

    static VInt3 Received(short x, short z) => new(VFixedPoint.FromBinary((long)x << 8), VFixedPoint.Zero, VFixedPoint.FromBinary((long)z << 8));

    int SentParams => Math.Min(outbound!.ParamBytes.Length, MaxOutboundBytes - 1);
}
