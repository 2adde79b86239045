using ClientDataBase;

namespace DravGame;

/// <summary>Tips that are shown after a death in the survival mode.</summary>
[Table("DeathTeach")]
public sealed class TableDeathTeach : TableClassBase
{
    [Column(0)] public int ID { get; set; }
    [Column(1)] public int TypeId { get; set; } // the condition
    [Column(3)] public string TeachPic { get; set; }
    [Column(4)] public int Arg0 { get; set; } // seconds, item level, character or percent, as the condition asks
    [Column(5)] public int Priority { get; set; } // higher first
}

public sealed class TableDeathTeachScriptable : TableLoader<TableDeathTeachScriptable, int, TableDeathTeach>;

public sealed class DictionaryTableDeathTeach : SerializableDictionary<int, TableDeathTeach>;
