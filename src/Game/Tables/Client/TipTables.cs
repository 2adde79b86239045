using ClientDataBase;

namespace DravGame;

/// <summary>Tips that a fallen player reads while waiting.</summary>
[Table("GameTips")]
public sealed class TableGameTips : TableClassBase
{
    [Column(0)] public int ID { get; set; }
    [Column(2)] public int TipsStringID { get; set; }

    /// <summary>Only tips of the greatest weight among those that fit are shown.</summary>
    [Column(3)] public int Weight { get; set; }
    [Column(4)] public int[] Type { get; set; }

    /// <summary>The fallen hero whom the tip is for; 0 for all.</summary>
    [Column(5)] public int Character { get; set; }

    /// <summary>Heroes whose kill the tip explains.</summary>
    [Column(6)] public int[] Killed { get; set; }

    /// <summary>Lowest and highest level; any other number of values does not restrict.</summary>
    [Column(7)] public int[] Grade { get; set; }
}
public sealed class TableGameTipsScriptable : TableLoader<TableGameTipsScriptable, int, TableGameTips>;
public sealed class DictionaryTableGameTips : SerializableDictionary<int, TableGameTips>;
