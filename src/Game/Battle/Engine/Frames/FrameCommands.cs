using System;
using System.Buffers.Binary;

namespace DravGame;

/// <summary>
/// Creates the commands that a player can give besides walking and shooting. <see cref="BattleEngine"/> carries them out on every
/// client in the same frame. Only these two classes know the bytes of a command.
/// <code>MainUI.SendOutboundFrame(FrameCommands.UseItem(bagSlot));</code>
/// </summary>
public static class FrameCommands
{
    /// <summary>Creates a command that the debug panel sends to change the hero. It has no effect in a match, since no handler exists for it.</summary>
    public static OutboundCommand SwitchCharacter(int hero, PlayerType type) => New(FrameOpCode.SwitchCharacter, (byte)hero, (byte)type);

    public static OutboundCommand Revive(int playerIndex) => New(FrameOpCode.ReviceCharacter, Number(playerIndex));

    /// <summary>Creates the command that hands the sender's hero to an AI of the given level.</summary>
    public static OutboundCommand HandOver(int aiLevel) => New(FrameOpCode.LoginOrLogout, (byte)aiLevel, 0);

    public static OutboundCommand TakeBack() => New(FrameOpCode.LoginOrLogout, 0, 1);

    public static OutboundCommand SelectTalentBuff(int level, int buffId)
    {
        byte[] choice = new byte[sizeof(long)];
        BinaryPrimitives.WriteInt64LittleEndian(choice, level + buffId * 256L);
        return New(FrameOpCode.SelectTalentBuff, choice);
    }

    public static OutboundCommand StartPickItem(int uniqueId) => New(FrameOpCode.StartPickItem, Number(uniqueId));

    public static OutboundCommand StopPickItem() => New(FrameOpCode.StopPickItem);

    public static OutboundCommand ActiveTrigger(uint areaId) => New(FrameOpCode.ActiveTrigger, Number((int)areaId));

    public static OutboundCommand OccupyTrigger(uint areaId) => New(FrameOpCode.OccupyTrigger, Number((int)areaId));

    public static OutboundCommand UseItem(int bagSlot) => New(FrameOpCode.UseItem, (byte)bagSlot);

    /// <summary>Creates the command that puts an item into a shortcut: that for using an item, with the shortcut's number as an extra byte.</summary>
    public static OutboundCommand SetShortcut(int bagSlot, int shortcutSlot) => New(FrameOpCode.UseItem, (byte)bagSlot, (byte)shortcutSlot);

    public static OutboundCommand DropItem(int bagSlot) => New(FrameOpCode.DropItem, (byte)bagSlot);

    public static OutboundCommand ReviveTeamPlayer(int playerIndex) => New(FrameOpCode.ReviveTeamPlayer, Number(playerIndex));

    public static OutboundCommand StopReviveTeamPlayer() => New(FrameOpCode.StopReviveTeamPlayer);

    public static OutboundCommand SetMapMark(Vec3 place)
    {
        byte[] mark = new byte[32];
        BinaryPrimitives.WriteInt32BigEndian(mark, (int)CharacterMapMark.MarkState.Enable);
        BinaryPrimitives.WriteSingleBigEndian(mark.AsSpan(4), place.X);
        BinaryPrimitives.WriteSingleBigEndian(mark.AsSpan(8), place.Y);
        BinaryPrimitives.WriteSingleBigEndian(mark.AsSpan(12), place.Z);
        return New(FrameOpCode.SetMapMark, mark);
    }

    public static OutboundCommand ClearMapMark() => New(FrameOpCode.SetMapMark, new byte[16]);

    public static OutboundCommand AbortSkill(int skillId) => New(FrameOpCode.AbortSkill, Number(skillId));

    public static OutboundCommand SetViewBagFlag(bool isLooking) => New(FrameOpCode.SetViewBagFlag, isLooking ? (byte)1 : (byte)0);

    static OutboundCommand New(FrameOpCode code, params byte[] parameters) => new() { Command = code, ParamBytes = parameters };

    static byte[] Number(int value)
    {
        byte[] bytes = new byte[sizeof(int)];
        BinaryPrimitives.WriteInt32LittleEndian(bytes, value);
        return bytes;
    }
}
