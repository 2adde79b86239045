using DravGame;

namespace SmallMap;

/// <summary>The small map of a match, and every mark on it.</summary>
public partial class SmallMapMgr : SceneComponent
{
    public void OnBattleStarted(BattleEngine engine) { }
}
