/*
 * Describes one achievement per row, keyed by ID. Its name and description are numbers that refer
 * to texts of the Achieve string type, and its icon refers to an icon asset, so a new row needs
 * those entries too.
 */
using ClientDataBase;

namespace DravGame;

/// <summary>Achievements of the player.</summary>
[Table("Achieve")]
public sealed class TableAchieve : TableClassBase
{
    [Column(0)] public int ID { get; set; }
    [Column(1)] public int Event { get; set; }
    [Column(3)] public int RelatedHeroID { get; set; }
    [Column(5), Refers(eStringTypeEnum.Achieve)] public int Name { get; set; }
    [Column(7), Refers(eStringTypeEnum.Achieve)] public int Description { get; set; }
    [Column(8)] public int Count { get; set; }
    /// <summary>
    /// V1 to V3 sit in columns 10, 12 and 14, with an unmapped column before each.
    /// </summary>
    [Column(10)] public int V1 { get; set; }
    [Column(12)] public int V2 { get; set; }
    [Column(14)] public int V3 { get; set; }
    [Column(15)] public int AchievePoint { get; set; }
    [Column(16), Refers(TableAsset.Icon)] public string Icon { get; set; }
    [Column(17)] public int Reward { get; set; }
}

public sealed class TableAchieveScriptable : TableLoader<TableAchieveScriptable, int, TableAchieve>;

public sealed class DictionaryTableAchieve : SerializableDictionary<int, TableAchieve>;
