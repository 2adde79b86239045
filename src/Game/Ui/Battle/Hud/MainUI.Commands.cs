using System.Buffers.Binary;

namespace DravGame;

// What the panels order. It comes back with a frame, to everybody.
public sealed partial class MainUI
{
    /// <summary>For the player of this client.</summary>
    public static void SendOutboundFrame(FrameOpCode commandType, byte[] args)
    {
        if (BattleEngine.Current is { } engine) SendOutboundFrame(commandType, engine.MyPlayerIndex, args);
    }

    /// <summary>Those who watch order nothing.</summary>
    public static void SendOutboundFrame(FrameOpCode commandType, int playerIndex, byte[] args)
    {
        if (BattleEngine.Current is not { } engine || engine.Type == LevelType.Watching) return;
        DravNetworkManager.SendPlayerOpersPbFromLocal(new PlayerOper
        {
            Index = playerIndex,
            OutboundCommand = new OutboundCommand { Command = commandType, ParamBytes = args },
        });
    }

    public void OnSendSelectTalentBuffCommand(int level, int buffID)
    {
        byte[] choice = new byte[sizeof(long)];
        BinaryPrimitives.WriteInt64LittleEndian(choice, level + buffID * 256L);
        SendOutboundFrame(FrameOpCode.SelectTalentBuff, choice);
    }
}
