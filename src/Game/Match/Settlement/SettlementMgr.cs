namespace DravGame;

/// <summary>Component of the result scene: updates the result, and releases the players' figures with the scene.</summary>
public sealed class SettlementMgr : SceneComponent
{
    DravBattleInfo? shown;

    public override void OnCreated() => shown = DravNetworkManager.Instance.BattleInfomation;
    public override void OnFrame() => SettlementSystem.Instance.Update();

    /// <summary>Releases the players of this match, unless those of the next one have replaced them.</summary>
    public override void OnDestroyed()
    {
        if (DravNetworkManager.Instance.BattleInfomation == shown) DravNetworkManager.Instance.ReleaseBattleInfo();
    }
}
