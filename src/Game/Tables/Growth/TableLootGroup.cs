using System;
using System.Collections.Generic;
using System.Linq;
using ClientDataBase;

namespace DravGame;

/// <summary>Loot groups: a weighted random choice among up to ten items or other groups.</summary>
[Table("LootGroup")]
public sealed class TableLootGroup : TableClassBase
{
    /// <summary>Value of <see cref="GroupType"/> for groups whose entries are other groups.</summary>
    public const int OfGroups = 2;

    public const int MaxEntries = 10;

    [Column(0)] public string GroupName { get; set; }
    [Column(1)] public int ID { get; set; }
    [Column(2)] public int GroupType { get; set; }
    [Column(3)] public int ItemAmount { get; set; }
    [Column(5), Refers(typeof(TableItemInBattle))] public int ItemID1 { get; set; }
    [Column(6)] public int Amount1 { get; set; }
    [Column(7)] public int Weight1a { get; set; } // weight per point of the killer's loot quality
    [Column(8)] public int Weight1b { get; set; } // constant part of the weight
    [Column(10), Refers(typeof(TableItemInBattle))] public int ItemID2 { get; set; }
    [Column(11)] public int Amount2 { get; set; }
    [Column(12)] public int Weight2a { get; set; }
    [Column(13)] public int Weight2b { get; set; }
    [Column(15), Refers(typeof(TableItemInBattle))] public int ItemID3 { get; set; }
    [Column(16)] public int Amount3 { get; set; }
    [Column(17)] public int Weight3a { get; set; }
    [Column(18)] public int Weight3b { get; set; }
    [Column(20), Refers(typeof(TableItemInBattle))] public int ItemID4 { get; set; }
    [Column(21)] public int Amount4 { get; set; }
    [Column(22)] public int Weight4a { get; set; }
    [Column(23)] public int Weight4b { get; set; }
    [Column(25), Refers(typeof(TableItemInBattle))] public int ItemID5 { get; set; }
    [Column(26)] public int Amount5 { get; set; }
    [Column(27)] public int Weight5a { get; set; }
    [Column(28)] public int Weight5b { get; set; }
    [Column(30), Refers(typeof(TableItemInBattle))] public int ItemID6 { get; set; }
    [Column(31)] public int Amount6 { get; set; }
    [Column(32)] public int Weight6a { get; set; }
    [Column(33)] public int Weight6b { get; set; }
    [Column(35), Refers(typeof(TableItemInBattle))] public int ItemID7 { get; set; }
    [Column(36)] public int Amount7 { get; set; }
    [Column(37)] public int Weight7a { get; set; }
    [Column(38)] public int Weight7b { get; set; }
    [Column(40), Refers(typeof(TableItemInBattle))] public int ItemID8 { get; set; }
    [Column(41)] public int Amount8 { get; set; }
    [Column(42)] public int Weight8a { get; set; }
    [Column(43)] public int Weight8b { get; set; }
    [Column(45), Refers(typeof(TableItemInBattle))] public int ItemID9 { get; set; }
    [Column(46)] public int Amount9 { get; set; }
    [Column(47)] public int Weight9a { get; set; }
    [Column(48)] public int Weight9b { get; set; }
    [Column(50), Refers(typeof(TableItemInBattle))] public int ItemID10 { get; set; }
    [Column(51)] public int Amount10 { get; set; }
    [Column(52)] public int Weight10a { get; set; }
    [Column(53)] public int Weight10b { get; set; }

    protected internal override string? Mistake =>
        Enumerable.Range(1, MaxEntries).Count(entry => GetItemID(entry) > 0) is var filled && filled != ItemAmount
            ? $"ItemAmount is {ItemAmount}, but {filled} entries are filled in" : null;

    protected internal override RefersAttribute Referred(RefersAttribute usual) => GroupType == OfGroups ? new(typeof(TableLootGroup)) : usual;

    /// <summary>Returns the id of what an entry of the loot group stands for: an item or, in groups of groups, another group. Entries count from 1.</summary>
    public int GetItemID(int index) => NumberedColumns.At("TableLootGroup.GetItemID", index,
        [ItemID1, ItemID2, ItemID3, ItemID4, ItemID5, ItemID6, ItemID7, ItemID8, ItemID9, ItemID10]);

    public int GetAmount(int index) => NumberedColumns.At("TableLootGroup.GetAmount", index,
        [Amount1, Amount2, Amount3, Amount4, Amount5, Amount6, Amount7, Amount8, Amount9, Amount10]);

    /// <summary>Returns the weight of one of the group's entries in the random choice, for the killer's loot quality.</summary>
    public VFixedPoint GetWeight(int index, VFixedPoint fact)
    {
        var (byQuality, always) = NumberedColumns.At<(int, int)>("TableLootGroup.GetWeight", index,
        [
            (Weight1a, Weight1b), (Weight2a, Weight2b), (Weight3a, Weight3b), (Weight4a, Weight4b), (Weight5a, Weight5b),
            (Weight6a, Weight6b), (Weight7a, Weight7b), (Weight8a, Weight8b), (Weight9a, Weight9b), (Weight10a, Weight10b),
        ]);
        return VFixedPoint.Create(byQuality) * fact + VFixedPoint.Create(always);
    }

    /// <summary>Returns <see cref="GroupType"/>, which applies to all entries of the group alike.</summary>
    public int GetGroupType(int index) => GroupType;
}

public sealed class TableLootGroupScriptable : TableLoader<TableLootGroupScriptable, int, TableLootGroup>
{
    /// <summary>Removes groups that contain themselves, since a match would draw from them without end.</summary>
    protected internal override void OnLoaded()
    {
        base.OnLoaded();
        foreach (var group in rows.Values.ToArray())
        {
            if (!Reaches(group, group.ID, [])) continue;
            MDebug.LogError($"Loot group {group.ID} contains itself and is left out");
            rows.Remove(group.ID);
        }
    }

    bool Reaches(TableLootGroup group, int id, HashSet<int> seen)
    {
        if (group.GroupType != TableLootGroup.OfGroups) return false;
        for (int i = 1; i <= Math.Min(group.ItemAmount, TableLootGroup.MaxEntries); i++)
        {
            int next = group.GetItemID(i);
            if (next == id || seen.Add(next) && GetData(next) is { } inner && Reaches(inner, id, seen)) return true;
        }
        return false;
    }
}

public sealed class DictionaryTableLootGroup : SerializableDictionary<int, TableLootGroup>;
