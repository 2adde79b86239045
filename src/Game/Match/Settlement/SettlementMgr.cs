namespace DravGame;

/// <summary>Stands in the scene of the result, and goes with it.</summary>
public sealed class SettlementMgr : SceneComponent
{
    public override void OnFrame() => SettlementSystem.Instance.Update();
    public override void OnDestroyed() => DravNetworkManager.Instance.ReleaseBattleInfo();
}
