/*
 * Describes one rune per row, keyed by ID. BuffIDs is an array, so a single rune can carry several
 * buffs; neither it nor Icon declares a reference to another table or asset.
 */
using ClientDataBase;

namespace DravGame;

/// <summary>Runes with their buffs. The client does not use this table.</summary>
[Table("ItemRune")]
public sealed class TableItemRune : TableClassBase
{
    [Column(0)] public int ID { get; set; }
    [Column(1)] public int Name { get; set; }
    [Column(2)] public string Icon { get; set; }
    [Column(3)] public VFixedPoint CollectTime { get; set; }
    [Column(4)] public bool CanDiscard { get; set; }
    [Column(5)] public int Color { get; set; }
    [Column(6)] public int Level { get; set; }
    [Column(7)] public int[] BuffIDs { get; set; }
}

public sealed class TableItemRuneScriptable : TableLoader<TableItemRuneScriptable, int, TableItemRune>;

public sealed class DictionaryTableItemRune : SerializableDictionary<int, TableItemRune>;
