using System.Collections.Generic;
using DravGame;
using Engine.Ui;
using Engine.Visuals;
using static DravGame.BattleFirstTeach;

namespace SmallMap;

// Marks of things on the map, and of events that happen there.
public sealed partial class SmallMapMgr
{
    readonly Dictionary<int, MonsterIndicator> allMonster = [];
    readonly Dictionary<int, RunesIndicator> allRunes = [];
    readonly List<BaseIndicator> mapEventIndicatorList = [];
    readonly List<CampBaseIndicator> campBases = [];

    public static MonsterGenerator? GetMonsterGeneratorByID(int id) =>
        DravGame.MapDataHolder.Instance.Live()?.MonsterGenerators.Find(generator => generator.Live() is not null && generator.Id == id);

    public Dictionary<int, MonsterIndicator> GetAllMonsterIndicators() => allMonster;

    public void MonsterShowCustomIcon(int genID, Sprite icon, Colour colour)
    {
        UpdateMonsterInfo(genID, null);
        if (!allMonster.TryGetValue(genID, out var mark)) return;
        mark.imgIcon.Sprite = icon;
        mark.imgIcon.Colour = colour;
    }

    /// <summary>Adds the ground of each camp to the map, in the colour of the side to which the camp belongs.</summary>
    public void InitCampAreaIndicator(BattleEngine engine)
    {
        foreach (CampConfigHolder camp in MapDataHolder?.CampConfigHolders ?? [])
        {
            if (OccupyAreaIndicatorTemplate.Live() is not { } template) return;
            SceneObject area = SceneObject.Copy(template, MovingFrame);
            var rect = (RectPlacement)area.Placement;
            rect.Index = 1;
            rect.SizeDelta = new Vec2(2, 2);
            Vec2 place = WorldPosToSmallMapPos(camp.Placement.Position);
            rect.LocalPosition = new Vec3(place.X, place.Y, 0);
            rect.LocalRotation = Quat.FromAngles(0, 0, -camp.Placement.Angles.Y);
            if (area.Get<Image>() is not { } image) continue;
            image.Colour = engine.MapScript.GetCampTintType(camp.Camp) switch
            {
                CharacterHeadUI.TintType.OBPurple => ClrOBFieldPurple,
                CharacterHeadUI.TintType.OBOrange => ClrOBFieldOrange,
                CharacterHeadUI.TintType.Self or CharacterHeadUI.TintType.OBAlly => ClrOBFieldSelf,
                _ => ClrEnemy,
            };
        }
    }

    void InitCampBaseInfo(BattleEngine engine)
    {
        ChooseCampColours(engine);
        foreach (CampBaseCfgItem item in MapDataHolder!.campBaseCfg.cfgs)
        {
            if (BaseIndicator.GetNew<CampBaseIndicator>(this) is not { } mark) continue;
            mark.Object.Active = true;
            mark.Init(item, this);
            campBases.Add(mark);
        }
    }

    void ChooseCampColours(BattleEngine engine)
    {
        foreach (CampBaseCfgItem item in MapDataHolder?.campBaseCfg.cfgs ?? []) item.col = ColourOf(engine, item.Camp);
    }

    Colour ColourOf(BattleEngine engine, int camp) => engine.MapScript.GetCampTintType(camp) switch
    {
        CharacterHeadUI.TintType.OBPurple => ClrOBPurple,
        CharacterHeadUI.TintType.OBOrange => ClrOBOrange,
        CharacterHeadUI.TintType.Self => MapDataHolder!.campBaseCfg.myBaseCol,
        _ => MapDataHolder!.campBaseCfg.enemyCol,
    };

    void MarkPoints()
    {
        foreach (BaseArea area in MapDataHolder!.Areas)
        {
            if (area is OccupyArea point) Add<OccupyAreaIndicator>()?.Init(this, point);
        }
    }

    /// <summary>Marks an item on the map until a player has taken it.</summary>
    public void ShowItem(Item item) => Add<ItemIndicator>()?.Init(item, this);

    void OnSurvivalCircleCreate(SurvivalCircle circle)
    {
        var mark = mapEventIndicatorList.FindLast(known => known is CircleIndicator shown && shown.Circle == circle) as CircleIndicator;
        if (mark is null)
        {
            mark = Add<CircleIndicator>();
            if (mark is null) return;
            mapEventIndicatorList.Add(mark);
        }
        mark.Init(circle, this);
    }

    void OnGodFireCreate(GodFire fire)
    {
        if (Add<GodFireIndicator>() is not { } mark) return;
        mark.Init(fire, this);
        mapEventIndicatorList.Add(mark);
    }

    void OnPlayerOccupyAreaCreate(PlayerOccupyArea area, SceneObject template)
    {
        Add<PlayerOccupyAreaIndicator>(template)?.Init(area, this);
    }

    void OnGenerateMonster(int genID, Character monster)
    {
        if (monster.CharacterID == TurretIndicator.TurretCharacterID)
            Add<TurretIndicator>()?.Init(this, monster);
        else if (!AirDropBoxIndicator.IsAirDropBoxCharacter(monster)) UpdateMonsterInfo(genID, monster);
    }

    void OnCountDownMonsterGenerate(int target, VInt3 place)
    {
        if (AirDropBoxIndicator.IsAirDropBoxCharacter(target))
            Add<AirDropBoxIndicator>()?.Init(this, place.vec3);
    }

    /// <summary>Updates the mark of a monster generator. One mark serves all monsters of the generator.</summary>
    void UpdateMonsterInfo(int genID, Character? monster)
    {
        if (GetMonsterGeneratorByID(genID) is not { isShowSmallMapIcon: true } generator) return;
        if (!allMonster.TryGetValue(genID, out var mark))
        {
            mark = Add<MonsterIndicator>();
            if (mark is null) return;
            allMonster[genID] = mark;
        }
        mark.Init(genID, monster, this, generator);
    }

    void OnGenerateRunes(int key, Sprite picture)
    {
        if (!allRunes.TryGetValue(key, out var mark))
        {
            mark = Add<RunesIndicator>();
            if (mark is null) return;
            allRunes[key] = mark;
        }
        mark.Init(key, this, picture);
    }

    void OnBuffStateOn(Character target, CharacterStateType state)
    {
        if (target.Type == CharacterType.Player && state == CharacterStateType.ForceVisibleOnRadar)
            PlayRadarExposeFx(target);
    }

    /// <summary>Shows where a radar has found a character, if the radar works for the player's camp.</summary>
    void PlayRadarExposeFx(Character target)
    {
        if (Engine is not { } engine || engine.GetPlayerInfo(engine.MyPlayerIndex) is not { } viewer) return;
        if (target.GetBuffState<ForceVisibleState>(CharacterStateType.ForceVisibleOnRadar) is not { } exposed
            || !BattleUtilities.CheckCampMask(exposed.CampMask, viewer.Camp)) return;
        Add<PlayerExposeIndicator>()?.Init(this, target.Position.vec3);
    }

    void OnCharacterDie(Character dead, Character? killer)
    {
        if (dead.Type == CharacterType.Monster) DisableMonsterIndicator(dead);
        if (killer is not null && Lesson(dead, killer) is var (type, tip))
            BattleEvents.FirstTeachTips.Trigger(type, tip);
    }

    void DisableMonsterIndicator(Character dead)
    {
        MonsterIndicator? last = null;
        foreach (MonsterIndicator mark in allMonster.Values)
        {
            if (mark.curMonster == dead) last = mark;
        }
        last?.DieMonster();
    }

    /// <summary>
    /// Returns the lesson that a beginner gets when <paramref name="killer"/> kills <paramref name="dead"/>, and the id of its text; null for none.
    /// </summary>
    static (FirstTeachType Type, int Tip)? Lesson(Character dead, Character killer) => dead.Engine.Mode switch
    {
        LevelMode.Team when killer.IsMainChar && dead.Type == CharacterType.Monster => (FirstTeachType.Team_KillMonster, 423),
        LevelMode.IO when killer.IsMainChar && dead.Type == CharacterType.Player => (FirstTeachType.IO_KillOtherPlayer, 443),
        LevelMode.IO when dead is { Type: CharacterType.Player, IsMainChar: true } => (FirstTeachType.IO_Killed, 444),
        LevelMode.Survival when killer.IsMainChar && dead.Type == CharacterType.Player => (FirstTeachType.Survive_KillOtherPlayer, 407),
        _ => null,
    };
}
