using ClientDataBase;

namespace DravGame;

/// <summary>Tips that a dead player reads while waiting for the revival.</summary>
[Table("GameTips")]
public sealed class TableGameTips : TableClassBase
{
    [Column(0)] public int ID { get; set; }
    [Column(2), Refers(eStringTypeEnum.Tips)] public int TipsStringID { get; set; }

    /// <summary>Priority of the tip. Of the tips that apply, only those with the greatest weight are shown.</summary>
    [Column(3)] public int Weight { get; set; }
    [Column(4)] public int[] Type { get; set; }

    /// <summary>Id of the dead hero to whom the tip applies; 0 for all heroes.</summary>
    [Column(5)] public int Character { get; set; }

    /// <summary>Character ids of the killers after whose kill the tip can be shown; a single 0, as from an empty cell, for any killer.</summary>
    [Column(6)] public int[] Killed { get; set; }

    /// <summary>Lowest and highest level of the dead hero for which the tip is shown. A list that has not exactly two values sets no limit.</summary>
    [Column(7)] public int[] Grade { get; set; }
}
public sealed class TableGameTipsScriptable : TableLoader<TableGameTipsScriptable, int, TableGameTips>;
public sealed class DictionaryTableGameTips : SerializableDictionary<int, TableGameTips>;

/// <summary>Messages of the quick chat in a match, with their texts and sounds.</summary>
[Table("BattleChatroom")]
public sealed class TableBattleChatroom : TableClassBase
{
    [Column(0)] public int ID { get; set; }
    [Column(1)] public int BattlechatText { get; set; }
    [Column(2)] public string SoundRoute { get; set; }
}
public sealed class TableBattleChatroomScriptable : TableLoader<TableBattleChatroomScriptable, int, TableBattleChatroom>;
public sealed class DictionaryTableBattleChatroom : SerializableDictionary<int, TableBattleChatroom>;

/// <summary>Sprites of the arrows that point at items outside the screen.</summary>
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
