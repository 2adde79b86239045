using ClientDataBase;

namespace DravGame;

/// <summary>How often each kind of tip may be shown in a new player's battles.</summary>
[Table("DeathTeachTriggerTeach")]
public sealed class TableDeathTeachTriggerTeach : TableClassBase
{
    [Column(0)] public int ID { get; set; } // the kind of tip
    [Column(1)] public int TypeId { get; set; }
    [Column(3)] public int TeachNote { get; set; }
    [Column(4)] public int TriggerRange { get; set; }
    [Column(5)] public int TimesPerBattle { get; set; }
    [Column(6)] public int TotalTimes { get; set; }
}

public sealed class TableDeathTeachTriggerTeachScriptable : TableLoader<TableDeathTeachTriggerTeachScriptable, int, TableDeathTeachTriggerTeach>;

public sealed class DictionaryTableDeathTeachTriggerTeach : SerializableDictionary<int, TableDeathTeachTriggerTeach>;
