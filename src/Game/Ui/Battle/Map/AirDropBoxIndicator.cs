using Engine.Ui;
using Engine.Visuals;
using SmallMap;

namespace DravGame;

/// <summary>
/// A box from the sky: announced, there with the picture of whatever has brought it, old when the next one comes, and gone once
/// somebody of the player's side has seen that it is empty.
/// </summary>
public sealed class AirDropBoxIndicator : BaseIndicator
{
    public const int airDropBoxCharacterID = 10069;

    /// <summary>Squared.</summary>
    const float playerMaxVisionRange = 12;

    public Image airDropIcon = null!;

    /// <summary>Plays when the box is announced and when it comes, where somebody of the player's side sees it.</summary>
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
        if (box is not null || !IsAirDropBoxCharacter(monster)) return;
        box = monster;
        if (SmallMapMgr.GetMonsterGeneratorByID(generator)?.smallMapIcom is { } picture) airDropIcon.Sprite = picture;
        Flash();
    }

    /// <summary>On the large map the effect stands for the news alone.</summary>
    void Flash()
    {
        if (IsInBigMap || IsSeen) effectObj.Restart();
    }
}
