using ClientDataBase;

namespace DravGame;

/// <summary>Steps of the guide through the lobby, each with the button that it highlights.</summary>
[Table("GuideButtonNodeCfg", Key = nameof(Step))]
public sealed class TableGuideButtonNodeCfg : TableClassBase
{
    [Column(0)] public int Step { get; set; } // the player's teaching stage
    [Column(1)] public string UiPanel { get; set; }
    [Column(2)] public string UiNodePath { get; set; } // below the panel
    [Column(3)] public string EffectPath { get; set; }
    [Column(4)] public int EffectOffsetX { get; set; }
    [Column(5)] public int EffectOffsetY { get; set; }
}

public sealed class TableGuideButtonNodeCfgScriptable : TableLoader<TableGuideButtonNodeCfgScriptable, int, TableGuideButtonNodeCfg>;

public sealed class DictionaryTableGuideButtonNodeCfg : SerializableDictionary<int, TableGuideButtonNodeCfg>;
