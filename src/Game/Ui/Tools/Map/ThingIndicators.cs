using DravGame;
using Engine.Visuals;
using SmallMap;

namespace SmallMap
{
    public sealed partial class TurretIndicator : BaseIndicator
    {
        public const string PrefabName = "Prefabs/UI/TurretIndicator.prefab";
        public const int TurretCharacterID = 10036;

        public void Init(SmallMapMgr smallMapMgr, Character owner) { }
        public override void DoUpdate(float dt) { }
    }

    /// <summary>The rings of a survival match.</summary>
    public sealed partial class CircleIndicator : BaseIndicator
    {
        public const string PrefabName = "Prefabs/UI/CircleIndicator.prefab";

        public SurvivalCircle? Circle { get; private set; }

        public void Init(SurvivalCircle circle, SmallMapMgr smallMap) => Circle = circle;
        public override void DoUpdate(float dt) { }
    }

    public sealed partial class GodFireIndicator : BaseIndicator
    {
        public const string PrefabName = "Prefabs/UI/GodFireIndicator.prefab";

        public void Init(GodFire godFire, SmallMapMgr smallMap) { }
        public override void DoUpdate(float dt) { }
    }

    public sealed partial class PlayerOccupyAreaIndicator : BaseIndicator
    {
        public void Init(PlayerOccupyArea area, SmallMapMgr smallMap) { }
        public override void DoUpdate(float dt) { }
    }

    /// <summary>Flashes where a radar has found somebody.</summary>
    public sealed partial class PlayerExposeIndicator : BaseIndicator
    {
        public void Init(SmallMapMgr smallMap, Vec3 worldPosition) { }
        public override void DoUpdate(float dt) { }
    }
}

namespace DravGame
{
    public sealed partial class AirDropBoxIndicator : BaseIndicator
    {
        public const string prefabName = "Prefabs/UI/AirDropBox_Indicator.prefab";
        public const int airDropBoxCharacterID = 10069;

        public static bool IsAirDropBoxCharacter(int targetCharacterID) => targetCharacterID == airDropBoxCharacterID;
        public static bool IsAirDropBoxCharacter(Character? target) => target?.CharacterID == airDropBoxCharacterID;

        public void Init(SmallMapMgr smallMap, Vec3 preAirDropPosition) { }
        public override void DoUpdate(float dt) { }
    }
}
