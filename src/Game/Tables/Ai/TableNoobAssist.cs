using ClientDataBase;

namespace DravGame;

/// <summary>Passive buffs that help heroes of new accounts.</summary>
[Table("NoobAssist")]
public sealed class TableNoobAssist : TableClassBase
{
    [Column(0)] public int ID { get; set; } // character times 10000 plus account level
    [Column(3), Refers(typeof(TableSkillBuff))] public int BuffID { get; set; }
}

public sealed class TableNoobAssistScriptable : TableLoader<TableNoobAssistScriptable, int, TableNoobAssist>;

public sealed class DictionaryTableNoobAssist : SerializableDictionary<int, TableNoobAssist>;
