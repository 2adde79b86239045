using ClientDataBase;

namespace DravGame;

/// <summary>Notices during a match, such as a first kill or a captured point.</summary>
[Table("BattleInfomation")]
public sealed class TableBattleInfomation : TableClassBase
{
    [Column(0)] public int ID { get; set; }
    [Column(2)] public int InfoType { get; set; } // kind of the count that triggers the notice
    [Column(3)] public int[] Args { get; set; } // least count, and the upper limit, exclusive
    [Column(4), Refers(typeof(TableBattleInfomationInfoConfig))] public int[] Configs { get; set; } // presentation by map mode; 0 means the first

    /// <summary>True for notices that are shown when a count is within the limits in <see cref="Args"/>. Other notices are triggered by their id.</summary>
    bool IsCounted => InfoType is >= 1 and <= 10 or 13 or 15 or 16;

    protected internal override string? Mistake =>
        IsCounted && Args.Length < 2 ? "Args needs two numbers, the first count and the one behind the last; nobody will see this notice" : null;
}

public sealed class TableBattleInfomationScriptable : TableLoader<TableBattleInfomationScriptable, int, TableBattleInfomation>;

public sealed class DictionaryTableBattleInfomation : SerializableDictionary<int, TableBattleInfomation>;
