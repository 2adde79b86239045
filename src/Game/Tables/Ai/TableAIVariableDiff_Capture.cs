using ClientDataBase;

namespace DravGame;

/// <summary>Buffs that balance computer players in the occupation modes, by their camp's lead in controlling the capture point.</summary>
[Table("AIVariableDiff_Capture", Key = nameof(DeltaScore))]
public sealed class TableAIVariableDiff_Capture : TableClassBase
{
    [Column(0)] public int DeltaScore { get; set; } // lead of the hero's camp in steps of 5 percent, -20 to 20
    [Column(2), Refers(typeof(TableSkillBuff))] public int BuffID1 { get; set; }
    [Column(3), Refers(typeof(TableSkillBuff))] public int BuffID_playerTeam { get; set; } // buff in a camp with a human player
}

public sealed class TableAIVariableDiff_CaptureScriptable : TableLoader<TableAIVariableDiff_CaptureScriptable, int, TableAIVariableDiff_Capture>;

public sealed class DictionaryTableAIVariableDiff_Capture : SerializableDictionary<int, TableAIVariableDiff_Capture>;
