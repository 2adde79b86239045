/*
 * Defines one bag item per row, keyed by ID: its name and info numbers, amount limit, prices,
 * event values and script name. The picture is declared as a Picture asset, unlike achievement
 * icons, which refer to Icon assets.
 */
using ClientDataBase;

namespace DravGame;

/// <summary>Items of the player's bag in the lobby.</summary>
[Table("Item")]
public sealed class TableItem : TableClassBase
{
    [Column(0)] public int ID { get; set; }
    [Column(2)] public int ItemNameID { get; set; }
    [Column(4)] public int ItemInfoID { get; set; }
    [Column(5)] public int Type { get; set; }
    [Column(6)] public int MaxAmount { get; set; }
    [Column(7)] public int Price { get; set; }
    [Column(8)] public int Event { get; set; }
    [Column(9)] public int V1 { get; set; }
    [Column(10)] public int V2 { get; set; }
    [Column(11)] public int V3 { get; set; }
    /// <summary>
    /// Separate from Price in column 7; both are ints, so mixing them up gives no compile error.
    /// </summary>
    [Column(12)] public int BuyPrice { get; set; }
    [Column(13), Refers(TableAsset.Picture)] public string Icon { get; set; }
    [Column(14)] public string ItemScript { get; set; }
    /// <summary>
    /// Column 15 is unmapped, so Level is read from 16.
    /// </summary>
    [Column(16)] public int Level { get; set; } // 1 to 4, the frame of a shown item
    [Column(17)] public int Weight { get; set; }
}

public sealed class TableItemScriptable : TableLoader<TableItemScriptable, int, TableItem>;

public sealed class DictionaryTableItem : SerializableDictionary<int, TableItem>;
