namespace DravGame;

// Sends the commands of the panels to the match, which passes them on to all players with its next frame.
public sealed partial class MainUI
{
    /// <summary>Sends a command of this client's player.</summary>
    public static void SendOutboundFrame(OutboundCommand command)
    {
        if (BattleEngine.Current is { } engine) SendOutboundFrame(command, engine.MyPlayerIndex);
    }

    /// <summary>Sends a command of a player. Does nothing for viewers, who cannot give commands.</summary>
    public static void SendOutboundFrame(OutboundCommand command, int playerIndex)
    {
        if (BattleEngine.Current is not { } engine || engine.Type == LevelType.Watching) return;
        DravNetworkManager.SendPlayerOpersPbFromLocal(new PlayerOper { Index = playerIndex, OutboundCommand = command });
    }

    public void OnSendSelectTalentBuffCommand(int level, int buffID) => SendOutboundFrame(FrameCommands.SelectTalentBuff(level, buffID));
}
