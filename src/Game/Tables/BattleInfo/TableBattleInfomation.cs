using ClientDataBase;

namespace DravGame;

/// <summary>A notice of a match, such as a first kill or a captured point.</summary>
[Table("BattleInfomation")]
public sealed class TableBattleInfomation : TableClassBase
{
    [Column(0)] public int ID { get; set; }
    [Column(2)] public int InfoType { get; set; } // what is counted
    [Column(3)] public int[] Args { get; set; } // from the first count to before the second
    [Column(4), Refers(typeof(TableBattleInfomationInfoConfig))] public int[] Configs { get; set; } // presentation by map mode; 0 means the first

    /// <summary>The other kinds are given by number alone.</summary>
    bool IsCounted => InfoType is >= 1 and <= 10 or 13 or 15 or 16;

    protected internal override string? Mistake =>
        IsCounted && Args.Length < 2 ? "Args needs two numbers, the first count and the one behind the last; nobody will see this notice" : null;
}

public sealed class TableBattleInfomationScriptable : TableLoader<TableBattleInfomationScriptable, int, TableBattleInfomation>;

public sealed class DictionaryTableBattleInfomation : SerializableDictionary<int, TableBattleInfomation>;
