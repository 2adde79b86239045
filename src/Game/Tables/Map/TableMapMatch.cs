/*
 * Maps each row of the MapMatch table onto typed properties by column position. The row has no ID,
 * so the attribute names MatchFlag as its key, the int by which the loader and dictionary are
 * typed.
 */
using ClientDataBase;

namespace DravGame;

/// <summary>Maps for each match flag. The client does not use this table.</summary>
[Table("MapMatch", Key = nameof(MatchFlag))]
public sealed class TableMapMatch : TableClassBase
{
    [Column(0)] public int MatchFlag { get; set; }
    /// <summary>
    /// Position 1 has no property, so the numbers jump from 0 to 2.
    /// </summary>
    [Column(2)] public int[] MapList { get; set; }
    [Column(3)] public int ModeLevel { get; set; }
    [Column(4)] public int MLStringID { get; set; }
    [Column(5)] public int PlayerCountLimit { get; set; }
    [Column(6)] public int HeroCountLimit { get; set; }
}

public sealed class TableMapMatchScriptable : TableLoader<TableMapMatchScriptable, int, TableMapMatch>;

public sealed class DictionaryTableMapMatch : SerializableDictionary<int, TableMapMatch>;
