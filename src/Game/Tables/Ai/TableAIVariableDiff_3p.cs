using ClientDataBase;

namespace DravGame;

/// <summary>Buffs that balance computer players in the overthrow mode, by the rank of their camp in the number of kills.</summary>
[Table("AIVariableDiff_3p", Key = nameof(Rank))]
public sealed class TableAIVariableDiff_3p : TableClassBase
{
    [Column(0)] public int Rank { get; set; } // place of the camp by kills, from 1
    [Column(1), Refers(typeof(TableSkillBuff))] public int BuffID { get; set; }
    [Column(2), Refers(typeof(TableSkillBuff))] public int BuffID_playerTeam { get; set; } // buff in a camp with a human player
}

public sealed class TableAIVariableDiff_3pScriptable : TableLoader<TableAIVariableDiff_3pScriptable, int, TableAIVariableDiff_3p>;

public sealed class DictionaryTableAIVariableDiff_3p : SerializableDictionary<int, TableAIVariableDiff_3p>;
