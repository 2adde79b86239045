namespace DravGame;

/// <summary>Component of the result scene: updates the result, and releases the data of the match's players with the scene.</summary>
public sealed class SettlementMgr : SceneComponent
{
    DravBattleInfo? shown;

    public override void OnCreated() => shown = DravNetworkManager.Instance.BattleInfomation;
    public override void OnFrame() => SettlementSystem.Instance.Update();

    /// <summary>Releases the data of this match's players, unless the next match has already replaced them.</summary>
    public override void OnDestroyed()
    {
        if (DravNetworkManager.Instance.BattleInfomation == shown) DravNetworkManager.Instance.ReleaseBattleInfo();
    }
}
