using DravGame;
using Engine.Ui;

namespace SmallMap;

/// <summary>The spot that a player has marked, if any.</summary>
public sealed class MapMarkIndicator : BaseIndicator
{
    public const string PrefabName = "Prefabs/UI/MapMarkIndicator.prefab";

    public Image Img_Mark = null!;
    [NotSaved] public Character? Char;

    public override bool NeedKeepScale => true;

    public void Init(SmallMapMgr smallMapMgr, Character? character)
    {
        if (character is null)
        {
            MDebug.LogError("CharacterIndicator.Init - character is null!");
            return;
        }
        (SmallMapManager, Char) = (smallMapMgr, character);
    }

    public override void DoUpdate(float dt)
    {
        CharacterMapMark? mark = Char?.Info.MapMark;
        Object.Active = mark?.isActive() == true;
        if (!Object.Active || SmallMapManager.Live() is not { } map) return;
        Placement.LocalRotation = Quat.FromAngles(0, 0, -map.BgRotation);
        Img_Mark.Colour = mark!.color;
        Vec2 place = map.WorldPosToMapPos(mark.Pos, IsInBigMap);
        Placement.LocalPosition = new Vec3(place.X, place.Y, 0);
    }

    public override void Copy(BaseIndicator source)
    {
        if (source is MapMarkIndicator mark) (SmallMapManager, Char) = (mark.SmallMapManager, mark.Char);
    }
}
