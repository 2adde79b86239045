using ClientDataBase;

namespace DravGame;

/// <summary>Buffs that make the heroes equally strong in the growth mode, by the balance level that the server gives to a player.</summary>
[Table("IOVariableBalance", Key = nameof(FixLevel))]
public sealed class TableIOVariableBalance : TableClassBase
{
    [Column(0)] public int FixLevel { get; set; } // the player's hero, or 0 for heroes without a row
    [Column(1)] public string IconImage { get; set; }
    [Column(2)] public int Tips { get; set; }
    [Column(4), Refers(typeof(TableSkillBuff))] public int AddBuffId { get; set; } // passive buff of the growth mode
    [Column(5), Refers(typeof(TableSkillBuff))] public int FirstBuffId { get; set; } // carried while first in the ranking
}

public sealed class TableIOVariableBalanceScriptable : TableLoader<TableIOVariableBalanceScriptable, int, TableIOVariableBalance>
{
    /// <summary>Returns the balance level for players with this hero.</summary>
    public static int LevelOf(int hero) => Get()?.Containes(hero) == true ? hero : 0;
}

public sealed class DictionaryTableIOVariableBalance : SerializableDictionary<int, TableIOVariableBalance>;
