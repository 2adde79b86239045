/*
 * Copies rune points between the scene and a map's record, using the base class to pair them by
 * ID. Beyond plain settings it also handles the parent object, because a rune point's own place is
 * relative to its pedestal and would not fix where it stands. SaveSettings stores the pedestal's
 * place, and the override of Place restores it.
 */
using System.Collections.Generic;

namespace DravGame.MapData;

public sealed class RunesGeneratorDataLoader : UniqueIDBasedDataLoader<RunesGeneratorData, RunesGenerator>
{
    // Name of rune points in log messages, where it has always ended in a semicolon.
    protected override string MapDataTypeName => "RunesGenerator;";
    protected override ref RunesGeneratorData[] JsonDataArray(MapDataJsonContainer json) => ref json.runesGenerators;
    protected override List<RunesGenerator> HolderDataList(MapDataHolder holder) => holder.RunesGenerators;
    protected override uint GetHolderDataID(RunesGenerator placed) => placed.Id;

    protected override void SaveSettings(RunesGenerator from, RunesGeneratorData record)
    {
        // Without a parent or pedestal, bPar stays false and the three pedestal values keep their
        // defaults, which Place then ignores.
        if (from.Placement.Parent is { } parent && from.IsOnPedestal)
        {
            record.bPar = true;
            (record.plp, record.plr, record.pls) = (new(parent.LocalPosition), new(parent.LocalAngles), new(parent.LocalScale));
        }
        record.type = from.GenType;
        record.items = from.ItemEnumList;
        (record.ft, record.rt, record.cd) = (from.FirstTime, from.RefreshTime, from.IsShowCd);
        record.sc = new(from.ShowColor);
        (record.bIcn, record.bTim) = (from.IsShowSmallMapIcon, from.IsShowCountDownTime);
    }

    protected override void Place(Placement at, RunesGeneratorData record)
    {
        // The base class calls this only if the map asks for transforms to be updated, so
        // pedestals move under the same condition as rune points.
        if (record.bPar && at.Parent is { } parent) PlacedData.Place(parent, record.plp, record.plr, record.pls);
        base.Place(at, record);
    }

    protected override void LoadSettings(RunesGenerator placed, RunesGeneratorData record)
    {
        placed.GenType = record.type;
        placed.ItemEnumList = record.items;
        (placed.FirstTime, placed.RefreshTime, placed.IsShowCd) = (record.ft, record.rt, record.cd);
        placed.ShowColor = record.sc.ToColour();
        (placed.IsShowSmallMapIcon, placed.IsShowCountDownTime) = (record.bIcn, record.bTim);
    }
}
