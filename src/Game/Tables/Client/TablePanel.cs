using ClientDataBase;

namespace DravGame;

/// <summary>Behaviour of the panels made by scripts, by full name such as "MatchConfirmPanel".</summary>
[Table("Panel", Key = nameof(Name))]
public sealed class TablePanel : TableClassBase
{
    [Column(0)] public string Name { get; set; }

    /// <summary>Whether opening the panel does nothing while it is already open.</summary>
    [Column(1)] public bool IsSingleton { get; set; }

    /// <summary>Group of the panel. Opening a panel closes the others of its group.</summary>
    [Column(2)] public int Group { get; set; }

    /// <summary>Whether a closed panel is only hidden, so that it opens faster the next time.</summary>
    [Column(3)] public bool UsePreload { get; set; }
    [Column(4)] public bool PushStack { get; set; }

    /// <summary>Whether the hero model of the lobby is hidden while the panel is open.</summary>
    [Column(5)] public bool HideModel { get; set; }
}
public sealed class TablePanelScriptable : TableLoader<TablePanelScriptable, string, TablePanel>;
public sealed class DictionaryTablePanel : SerializableDictionary<string, TablePanel>;
