/*
 * Empty hooks for match set-up and frame commands.
 */
namespace DravGame;

public partial class BattleEngine
{
    void BindFrameCommands() { }
    /// <summary>
    /// Called in player order, before the characters update.
    /// </summary>
    void Execute(int playerIndex, OutboundCommand command) { }
}
