using ClientDataBase;

namespace DravGame;

/// <summary>How the panels made by scripts behave, by their full name ("MatchConfirmPanel").</summary>
[Table("Panel", Key = nameof(Name))]
public sealed class TablePanel : TableClassBase
{
    [Column(0)] public string Name { get; set; }

    /// <summary>While it is open, opening it again does nothing.</summary>
    [Column(1)] public bool IsSingleton { get; set; }

    /// <summary>Opening a panel closes the others of its group.</summary>
    [Column(2)] public int Group { get; set; }

    /// <summary>Closing hides the panel, so that it opens faster next time.</summary>
    [Column(3)] public bool UsePreload { get; set; }
    [Column(4)] public bool PushStack { get; set; }

    /// <summary>The hero on the turntable is out of sight while the panel is open.</summary>
    [Column(5)] public bool HideModel { get; set; }
}
public sealed class TablePanelScriptable : TableLoader<TablePanelScriptable, string, TablePanel>;
public sealed class DictionaryTablePanel : SerializableDictionary<string, TablePanel>;
