namespace DravGame;

/// <summary>What a player can set in the middle of a match, and the way out.</summary>
public partial class BattleSettingPanel : SceneComponent
{
    /// <param name="showCertification">In the lobby the player is asked for an identity next.</param>
    public void ExitBattle(bool showCertification) { }
}
