/*
 * Copies monster generators between the scene and a map's record. The base class pairs objects
 * with records by ID and handles their place; SaveSettings and LoadSettings only translate the
 * settings. Both split them in two: those common to all generators go into mg, those of one kind
 * into rmg, smg or fmg, and mgType tells a load which of these to read. The two directions mirror
 * each other, so a new setting needs a line in each.
 */
using System.Collections.Generic;

namespace DravGame.MapData;

public sealed class MonsterGeneratorDataLoader : UniqueIDBasedDataLoader<MonsterGeneratorData, MonsterGenerator>
{
    protected override string MapDataTypeName => "MonsterGenerator";
    protected override ref MonsterGeneratorData[] JsonDataArray(MapDataJsonContainer json) => ref json.monsterGenerators;
    protected override List<MonsterGenerator> HolderDataList(MapDataHolder holder) => holder.MonsterGenerators;
    protected override uint GetHolderDataID(MonsterGenerator placed) => placed.Id;

    protected override void SaveSettings(MonsterGenerator from, MonsterGeneratorData record)
    {
        record.mg = new()
        {
            bEna = from.IsEnable,
            mc = from.MaxCount,
            ltime = from.LifeTime,
            info = from.InfoIds,
            Camp = from.Camp,
            bTip = from.IsShowTip,
            tipID = from.TipStringId,
            tPre = from.PresetTime,
            endTipID = from.LifeEndTipStringId,
            endTipT = from.LifeEndTipTime,
            bIcon = from.IsShowIcon,
            bSIcon = from.isShowSmallMapIcon,
            bCTime = from.isShowCountDownTime,
            IconC = new(from.smallMapIcomColor),
            DieC = new(from.monsterDieColor),
            bFx = from.IsPlaySpawnFx,
            AIType = from.CfgAIType,
            mName = from.MonsterName,
        };
        // The kind comes from the object's class. A generator of none of these classes leaves
        // mgType as a new record has it, and only its common settings are saved.
        switch (from)
        {
            case RespawnMonsterGenerator respawn:
                record.mgType = MgType.Respawn;
                record.rmg = new() { t0 = respawn.StartTime, cd = respawn.RespawnCdTime };
                break;
            // A survival generator is also a fixed-time generator, so it must be tested first.
            case SurvivalMonsterGenerator survival:
                record.mgType = MgType.Survival;
                record.smg = new() { ft = survival.FixedTimes, cmt = survival.PreShowCmtID, tr = survival.PreReadyTime, tg = survival.PreGenerateTime };
                break;
            case FixedTimeMonsterGenerator fixedTime:
                record.mgType = MgType.FixedTime;
                record.fmg.ft = fixedTime.FixedTimes;
                break;
        }
    }

    protected override void LoadSettings(MonsterGenerator placed, MonsterGeneratorData record)
    {
        LoadCommon(placed, record.mg);
        // The recorded kind and the class of the placed object must both fit. As a survival
        // generator is also a fixed-time one, it accepts a FixedTime record too: it then takes
        // FixedTimes and keeps its other three values from the scene.
        switch (record.mgType, placed)
        {
            case (MgType.Respawn, RespawnMonsterGenerator respawn):
                (respawn.StartTime, respawn.RespawnCdTime) = (record.rmg.t0, record.rmg.cd);
                break;
            case (MgType.Survival, SurvivalMonsterGenerator survival):
                (survival.FixedTimes, survival.PreShowCmtID) = (record.smg.ft, record.smg.cmt);
                (survival.PreReadyTime, survival.PreGenerateTime) = (record.smg.tr, record.smg.tg);
                break;
            case (MgType.FixedTime, FixedTimeMonsterGenerator fixedTime):
                fixedTime.FixedTimes = record.fmg.ft;
                break;
            // Reached when the object's class does not fit the recorded kind, for example a
            // Respawn record on a fixed-time generator. The common settings are already applied by
            // then, while the timings stay as the scene has them. Other values of mgType match no
            // case and cause no message.
            case (MgType.Respawn or MgType.Survival or MgType.FixedTime, _):
                MDebug.LogError($"Failed to load {record.mgType} MG");
                break;
        }
    }

    static void LoadCommon(MonsterGenerator placed, MapData_BaseMonsterGenerator from)
    {
        placed.IsEnable = from.bEna;
        placed.MaxCount = from.mc;
        placed.LifeTime = from.ltime;
        placed.InfoIds = from.info;
        placed.Camp = from.Camp;
        placed.IsShowTip = from.bTip;
        placed.TipStringId = from.tipID;
        placed.PresetTime = from.tPre;
        placed.LifeEndTipStringId = from.endTipID;
        placed.LifeEndTipTime = from.endTipT;
        placed.IsShowIcon = from.bIcon;
        placed.isShowSmallMapIcon = from.bSIcon;
        placed.isShowCountDownTime = from.bCTime;
        placed.smallMapIcomColor = from.IconC.ToColour();
        placed.monsterDieColor = from.DieC.ToColour();
        placed.IsPlaySpawnFx = from.bFx;
        placed.CfgAIType = from.AIType;
        placed.MonsterName = from.mName;
    }
}
