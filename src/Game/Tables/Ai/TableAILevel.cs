using ClientDataBase;

namespace DravGame;

/// <summary>Difficulty levels of the computer players.</summary>
[Table("AILevel", Key = nameof(Level))]
public sealed class TableAILevel : TableClassBase
{
    [Column(1)] public int Level { get; set; }
    [Column(2), Refers(typeof(TableSkillBuff))] public int BuffID { get; set; } // buff of a hero while the computer plays it
    [Column(3)] public int AttackInterval { get; set; } // percent of the usual time that a skill is held
    [Column(4)] public int AttackAccuracy { get; set; } // percent by which the aim error may shrink
    [Column(5)] public int PickupRadius { get; set; } // percent of the usual radius
    [Column(6)] public int WaitDuration { get; set; } // percent of a shrinking phase to wait before running into the circle

    /// <summary>The percentage <see cref="AttackInterval"/> as a factor, 1 for 100 %. Never 0, since computer players divide by it.</summary>
    public VFixedPoint IntervalModulus => VFixedPoint.Create(AttackInterval > 0 ? AttackInterval : 100) / 100;

    /// <summary>The percentage <see cref="AttackAccuracy"/> as a factor, 1 for 100 %.</summary>
    public VFixedPoint AccuracyModulus => VFixedPoint.Create(AttackAccuracy) / 100;
}

public sealed class TableAILevelScriptable : TableLoader<TableAILevelScriptable, int, TableAILevel>;

public sealed class DictionaryTableAILevel : SerializableDictionary<int, TableAILevel>;
