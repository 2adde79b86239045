using DravGame;

namespace SmallMap;

public sealed partial class GodFireIndicator : BaseIndicator
{
    public const string PrefabName = "Prefabs/UI/GodFireIndicator.prefab";

    public void Init(GodFire godFire, SmallMapMgr smallMap) { }
    public override void DoUpdate(float dt) { }
}
