namespace DravGame;

/// <summary>Stands in the scene of the result, and goes with it.</summary>
public sealed class SettlementMgr : SceneComponent
{
    DravBattleInfo? shown;

    public override void OnCreated() => shown = DravNetworkManager.Instance.BattleInfomation;
    public override void OnFrame() => SettlementSystem.Instance.Update();

    /// <summary>The players of the next match may have come already.</summary>
    public override void OnDestroyed()
    {
        if (DravNetworkManager.Instance.BattleInfomation == shown) DravNetworkManager.Instance.ReleaseBattleInfo();
    }
}
