namespace DravGame;

/// <summary>Tells beginners why they fell, and what to do next time.</summary>
public partial class UISurvivalDeathTeaching : SceneComponent
{
    /// <summary>Nothing when there is nothing to learn.</summary>
    public static SceneObject? CreateIfRequired(int rank, bool showRankings, bool showDefeatText, bool showBackground, bool showExitBattleButton) => null;
}
