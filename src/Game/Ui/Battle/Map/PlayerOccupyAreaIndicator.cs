using DravGame;
using Engine.Ui;
using Engine.Visuals;

namespace SmallMap;

/// <summary>Marks an area on the map, such as a radar, that works for a while for the camp that has captured it.</summary>
public sealed class PlayerOccupyAreaIndicator : BaseIndicator
{
    /// <summary>Look of a capture area's mark while the area belongs to a certain side or to none.</summary>
    [Saved]
    public sealed class OccupyConfig
    {
        public Sprite? IconSprite;
        public Colour IconColor = Colour.White;
    }

    public Image Icon = null!;
    public OccupyConfig NeutralConfig = new(), AllyConfig = new(), EnemyConfig = new();

    PlayerOccupyArea? area;

    public void Init(PlayerOccupyArea area, SmallMapMgr smallMap)
    {
        (SmallMapManager, this.area) = (smallMap, area);
        DoUpdate(0);
    }

    public override void Copy(BaseIndicator source)
    {
        if (source is PlayerOccupyAreaIndicator { area: { } place, SmallMapManager: { } map }) Init(place, map);
    }

    public override void DoUpdate(float dt)
    {
        if (area.Live() is not { } place) return;
        PutAt(place.Position);
        OccupyConfig look = LookFor(place.GetOccupyCamp());
        Icon.Sprite = look.IconSprite ?? Icon.Sprite;
        Icon.Colour = look.IconColor;
    }

    OccupyConfig LookFor(int camp)
    {
        if (camp == 0 || BattleEngine.Current?.GetFocusedCharacter() is not { } viewer) return NeutralConfig;
        return viewer.Camp == camp ? AllyConfig : EnemyConfig;
    }
}
