using DravGame.Framework;

namespace DravGame;

/// <summary>Turns the end of a match into its result.</summary>
public sealed partial class SettlementSystem : Singleton<SettlementSystem>
{
    /// <summary>The player left before the match was decided.</summary>
    public bool Renege;

    public void Update() { }
    public void ShowFinishPanel() { }
    public void CurrentBattleEngineSettle(BattleEngine engine) { }
    public void SendCrowdVerifyStats(BattleEngine engine, long id) { }
}
