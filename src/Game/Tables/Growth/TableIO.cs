using ClientDataBase;

namespace DravGame;

/// <summary>How an amount of dropped experience below 200 is split into score balls of different sizes.</summary>
[Table("IO", Key = nameof(Num))]
public sealed class TableIO : TableClassBase
{
    [Column(0)] public int Num { get; set; } // 1 to 199
    [Column(1)] public int Hundred { get; set; }
    [Column(2)] public int Fifty { get; set; }
    [Column(3)] public int Twenty { get; set; }
    [Column(4)] public int Ten { get; set; }
    [Column(5)] public int Five { get; set; }
    [Column(6)] public int Four { get; set; }
    [Column(7)] public int Three { get; set; }
    [Column(8)] public int Two { get; set; }
    [Column(9)] public int One { get; set; }
}

public sealed class TableIOScriptable : TableLoader<TableIOScriptable, int, TableIO>;

public sealed class DictionaryTableIO : SerializableDictionary<int, TableIO>;
