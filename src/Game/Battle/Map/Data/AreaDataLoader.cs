/*
 * Copies the type-specific settings of map areas between the placed objects and the records that a
 * map's JSON keeps. Saving picks the case by the class of the placed area and writes both the type
 * and its settings. Loading goes the other way, and needs the record's type and the object's class
 * to agree. The two switches mirror each other, so a setting added to one is lost on a round trip
 * unless the other has it too.
 */
using System.Collections.Generic;

namespace DravGame.MapData;

public sealed class AreaDataLoader : UniqueIDBasedDataLoader<AreaData, BaseArea>
{
    protected override string MapDataTypeName => "Area";
    /// <summary>
    /// Returned by reference, so a caller can put a new array into the container as well as read
    /// the present one.
    /// </summary>
    protected override ref AreaData[] JsonDataArray(MapDataJsonContainer json) => ref json.areas;
    protected override List<BaseArea> HolderDataList(MapDataHolder holder) => holder.Areas;
    protected override uint GetHolderDataID(BaseArea placed) => placed.AreaID;

    protected override void SaveSettings(BaseArea from, AreaData record)
    {
        switch (from)
        {
            case TimeTrigDoorArea door:
                record.areaType = AreaType.TimeTrigDoor;
                record.trig = new() { cd = door.CoolDownTime, at = door.ActiveTime, ot = door.OpenTime, keys = door.KeyTimes };
                break;
            case GrassArea grass:
                record.areaType = AreaType.Grass;
                // Sets a field of the settings object that the record already holds, so that
                // object must not be null here.
                record.grass.gid = grass.GrassGroupId;
                break;
            case JumpBoardArea board:
                record.areaType = AreaType.JumpBoard;
                record.jump = new() { v = new(board.JumpVelocity), ct = board.ChargeTime, dat = board.DelayAffectTime, color = new(board.color) };
                break;
            case HealArea heal:
                record.areaType = AreaType.Heal;
                record.heal = new() { Camp = heal.Camp, HPR = heal.HPR, buffID = heal.HealBuffID, atkID = heal.AttackBuffID };
                break;
            case AffectBuffArea area:
                record.areaType = AreaType.AffectBuff;
                record.buff.bid = area.AffectBuffId;
                break;
            default:
                // The type is the only thing written here; the record's settings objects keep what
                // they held.
                record.areaType = AreaType.GentlemanSquare;
                break;
        }
    }

    protected override void LoadSettings(BaseArea placed, AreaData record)
    {
        // Matches on the pair, so a record never writes into an area of another class. A Heal
        // record with a GrassArea reaches the default case, logs "Failed to load healArea map
        // data." and leaves the area's settings unchanged.
        switch (record.areaType, placed)
        {
            case (AreaType.TimeTrigDoor, TimeTrigDoorArea door):
                (door.CoolDownTime, door.ActiveTime, door.OpenTime, door.KeyTimes) = (record.trig.cd, record.trig.at, record.trig.ot, record.trig.keys);
                break;
            case (AreaType.Grass, GrassArea grass):
                grass.GrassGroupId = record.grass.gid;
                break;
            case (AreaType.JumpBoard, JumpBoardArea board):
                (board.JumpVelocity, board.ChargeTime, board.DelayAffectTime) = (record.jump.v.vec3, record.jump.ct, record.jump.dat);
                board.color = record.jump.color.ToColour();
                break;
            case (AreaType.Heal, HealArea heal):
                (heal.Camp, heal.HPR, heal.HealBuffID, heal.AttackBuffID) = (record.heal.Camp, record.heal.HPR, record.heal.buffID, record.heal.atkID);
                break;
            case (AreaType.AffectBuff, AffectBuffArea area):
                area.AffectBuffId = record.buff.bid;
                break;
            default:
                // Types that NameOf maps to null, such as GentlemanSquare, have nothing to load
                // and pass silently.
                if (NameOf(record.areaType) is { } name) MDebug.LogError($"Failed to load {name} map data.");
                break;
        }
    }

    /// <summary>Returns the name of an area type for error messages; null for types without settings.</summary>
    static string? NameOf(AreaType type) => type switch
    {
        AreaType.TimeTrigDoor => "TimeTrigDoorArea",
        AreaType.Grass => "grassArea",
        AreaType.JumpBoard => "jumpBoardArea",
        AreaType.Heal => "healArea",
        AreaType.AffectBuff => "AffectBuffArea",
        _ => null,
    };
}
