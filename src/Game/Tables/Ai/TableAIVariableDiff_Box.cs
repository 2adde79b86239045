using ClientDataBase;

namespace DravGame;

/// <summary>Buffs that balance computer players in the hour-glass mode, by the number of points by which their camp leads.</summary>
[Table("AIVariableDiff_Box", Key = nameof(DeltaScore))]
public sealed class TableAIVariableDiff_Box : TableClassBase
{
    [Column(0)] public int DeltaScore { get; set; } // lead of the hero's camp
    [Column(1), Refers(typeof(TableSkillBuff))] public int BuffID1 { get; set; }
    [Column(2), Refers(typeof(TableSkillBuff))] public int BuffID_playerTeam { get; set; } // buff in a camp with a human player
}

public sealed class TableAIVariableDiff_BoxScriptable : TableLoader<TableAIVariableDiff_BoxScriptable, int, TableAIVariableDiff_Box>;

public sealed class DictionaryTableAIVariableDiff_Box : SerializableDictionary<int, TableAIVariableDiff_Box>;
