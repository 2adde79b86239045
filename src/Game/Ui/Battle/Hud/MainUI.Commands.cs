namespace DravGame;

// What the panels order. It comes back with a frame, to everybody.
public sealed partial class MainUI
{
    /// <summary>Sends a command of this client's player.</summary>
    public static void SendOutboundFrame(OutboundCommand command)
    {
        if (BattleEngine.Current is { } engine) SendOutboundFrame(command, engine.MyPlayerIndex);
    }

    /// <summary>Those who watch order nothing.</summary>
    public static void SendOutboundFrame(OutboundCommand command, int playerIndex)
    {
        if (BattleEngine.Current is not { } engine || engine.Type == LevelType.Watching) return;
        DravNetworkManager.SendPlayerOpersPbFromLocal(new PlayerOper { Index = playerIndex, OutboundCommand = command });
    }

    public void OnSendSelectTalentBuffCommand(int level, int buffID) => SendOutboundFrame(FrameCommands.SelectTalentBuff(level, buffID));
}
