namespace DravGame;

/// <summary>Where the player picks.</summary>
public sealed partial class GameLogicInBattleTalents
{
    void PreparePanel() { }
}
