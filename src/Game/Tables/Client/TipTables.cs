using ClientDataBase;

namespace DravGame;

/// <summary>Tips that a fallen player reads while waiting.</summary>
[Table("GameTips")]
public sealed class TableGameTips : TableClassBase
{
    [Column(0)] public int ID { get; set; }
    [Column(2), Refers(eStringTypeEnum.Tips)] public int TipsStringID { get; set; }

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

/// <summary>Messages of the quick chat in a match: what is read and what is heard.</summary>
[Table("BattleChatroom")]
public sealed class TableBattleChatroom : TableClassBase
{
    [Column(0)] public int ID { get; set; }
    [Column(1)] public int BattlechatText { get; set; }
    [Column(2)] public string SoundRoute { get; set; }
}
public sealed class TableBattleChatroomScriptable : TableLoader<TableBattleChatroomScriptable, int, TableBattleChatroom>;
public sealed class DictionaryTableBattleChatroom : SerializableDictionary<int, TableBattleChatroom>;

/// <summary>Sprites of the arrows that point at items beyond the edge of the screen.</summary>
[Table("ScreeenArrowUI")]
public sealed class TableScreeenArrowUI : TableClassBase
{
    [Column(1)] public int ID { get; set; }
    [Column(2)] public int Type { get; set; }
    [Column(3)] public int ArrowID { get; set; }
    [Column(4)] public int UI_ID { get; set; }
    [Column(5)] public string Resource { get; set; }
}
public sealed class TableScreeenArrowUIScriptable : TableLoader<TableScreeenArrowUIScriptable, int, TableScreeenArrowUI>;
public sealed class DictionaryTableScreeenArrowUI : SerializableDictionary<int, TableScreeenArrowUI>;

[Table("Description")]
public sealed class TableDescription : TableClassBase
{
    [Column(0)] public string Name { get; set; }
    [Column(1)] public int ID { get; set; }
    [Column(2)] public string DisplayName { get; set; }
    [Column(3)] public string FirstName { get; set; }
    [Column(4)] public string Description { get; set; }
}
public sealed class TableDescriptionScriptable : TableLoader<TableDescriptionScriptable, int, TableDescription>;
public sealed class DictionaryTableDescription : SerializableDictionary<int, TableDescription>;

[Table("SeverList", Key = nameof(SeverID))]
public sealed class TableSeverList : TableClassBase
{
    [Column(0)] public int SeverID { get; set; }
    [Column(1)] public string SeverName { get; set; }
    [Column(2)] public int StringSeverID { get; set; }
    [Column(3)] public int Event { get; set; }
}
public sealed class TableSeverListScriptable : TableLoader<TableSeverListScriptable, int, TableSeverList>;
public sealed class DictionaryTableSeverList : SerializableDictionary<int, TableSeverList>;
