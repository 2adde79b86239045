using Engine.Ui;
using Engine.Visuals;
using SmallMap;

namespace DravGame;

/// <summary>
/// Mark on the map for a box that falls from the sky. Its picture changes when the box lands. Its colour tells the newest box from older ones. The mark
/// disappears once the player's side has seen that the box is empty.
/// </summary>
public sealed class AirDropBoxIndicator : BaseIndicator
{
    public const int airDropBoxCharacterID = AISurvivalAgent.Chest;

    /// <summary>Square of the greatest distance from which a character can see a box from the sky, in world units.</summary>
    const float playerMaxVisionRange = 12;

    public Image airDropIcon = null!;

    /// <summary>Effect on the mark of a box from the sky. Plays when the box is announced and when it lands, if the player's side can see the place.</summary>
    public SceneObject? effectObj;

    public Colour newAirDropColor = new(1, 0.92156863f, 0.015686275f), oldAirDropColor = Colour.White;

    Vec3 place;
    Character? box;
    Sprite? announced;

    bool IsSeen => IndicatorUtility.IsIndicatorInPlayerVision(new VInt3(place), playerMaxVisionRange);

    EventHandlers Heard => field ??= new(this)
    {
        { BattleEvents.CountDownMonsterGenerate, (_, _, _, target, _) =>
            {
                if (box is not null && IsAirDropBoxCharacter(target)) airDropIcon.Colour = oldAirDropColor;
            }
        },
        { BattleEvents.MonsterGenerate, OnArrival },
    };

    public static bool IsAirDropBoxCharacter(int targetCharacterID) => targetCharacterID == airDropBoxCharacterID;
    public static bool IsAirDropBoxCharacter(Character? target) => target?.CharacterID == airDropBoxCharacterID;

    public override void OnCreated() => announced = airDropIcon.Sprite;

    public void Init(SmallMapMgr smallMap, Vec3 preAirDropPosition)
    {
        (SmallMapManager, place, box) = (smallMap, preAirDropPosition, null);
        (airDropIcon.Sprite, airDropIcon.Colour) = (announced, newAirDropColor);
        PutAt(place);
        Flash();
    }

    public override void OnEnabled() => Heard.Register();
    public override void OnDisabled() => Heard.Unregister();

    public override void Copy(BaseIndicator source)
    {
        if (source is not AirDropBoxIndicator drop) return;
        (SmallMapManager, place, box) = (drop.SmallMapManager, drop.place, drop.box);
        airDropIcon.Colour = drop.airDropIcon.Colour;
        PutAt(place);
    }

    public override void DoUpdate(float dt)
    {
        if (box is { Alive: false } && IsSeen) TakeOff();
    }

    void OnArrival(int generator, Character monster)
    {
        if (!IsAirDropBoxCharacter(monster)) return;
        if (box is not null)
        {
            airDropIcon.Colour = oldAirDropColor;
            return;
        }
        box = monster;
        if (SmallMapMgr.GetMonsterGeneratorByID(generator)?.smallMapIcom is { } picture) airDropIcon.Sprite = picture;
        Flash();
    }

    /// <summary>Plays the effect on the mark of a box from the sky, if the player's side can see the place. On the large map it always plays.</summary>
    void Flash()
    {
        if (IsInBigMap || IsSeen) effectObj.Restart();
    }
}
