/*
 * Binds the columns of the CharacterDescription table to one object per hero, keyed by ID, so a
 * lookup takes the same number as one in Character.
 */
using ClientDataBase;

namespace DravGame;

/// <summary>Texts of a hero. The client uses only the name.</summary>
[Table("CharacterDescription")]
public sealed class TableCharacterDescription : TableClassBase
{
    [Column(0)] public string Name { get; set; }
    [Column(1), Refers(typeof(TableCharacter))] public int ID { get; set; } // row of Character
    [Column(2)] public string DisplayName { get; set; }
    /// <summary>
    /// Declared as a string although it holds a text number, so code that looks up the text has to
    /// convert it first.
    /// </summary>
    [Column(3), Refers(eStringTypeEnum.Hero)] public string FirstName { get; set; } // digits of the name's text of kind Hero
    [Column(4)] public string Description { get; set; }
    [Column(5)] public int WeaponString { get; set; }
    [Column(6)] public string Unlock { get; set; }
    [Column(7)] public int V_Life { get; set; }
    [Column(8)] public int V_Move { get; set; }
    [Column(9)] public int V_DPS { get; set; }
    [Column(10)] public int V_Difficulty { get; set; }
    [Column(11)] public int G_Titile { get; set; }
    [Column(12)] public int G_Description { get; set; }
    [Column(13)] public int ObtainString { get; set; }
    [Column(14)] public string G_Resource { get; set; }
}

/// <summary>
/// The int is the type of ID, by which rows are found; it has to change together with that property
/// and with the dictionary below.
/// </summary>
public sealed class TableCharacterDescriptionScriptable : TableLoader<TableCharacterDescriptionScriptable, int, TableCharacterDescription>;

public sealed class DictionaryTableCharacterDescription : SerializableDictionary<int, TableCharacterDescription>;
