using ClientDataBase;

namespace DravGame;

/// <summary>Buffs that balance computer players in the growth mode, by their rank in growth experience.</summary>
[Table("AIVariableDiff_IO", Key = nameof(Rank))]
public sealed class TableAIVariableDiff_IO : TableClassBase
{
    [Column(0)] public int Rank { get; set; } // place by growth experience, from 1
    [Column(1), Refers(typeof(TableSkillBuff))] public int BuffID { get; set; }
}

public sealed class TableAIVariableDiff_IOScriptable : TableLoader<TableAIVariableDiff_IOScriptable, int, TableAIVariableDiff_IO>;

public sealed class DictionaryTableAIVariableDiff_IO : SerializableDictionary<int, TableAIVariableDiff_IO>;
