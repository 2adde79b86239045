/*
 * Binds columns of the CharacterVoice table to objects that are looked up by voice number.
 */
using ClientDataBase;

namespace DravGame;

/// <summary>Voice files. The client does not use this table.</summary>
[Table("CharacterVoice", Key = nameof(VoiceID))]
public sealed class TableCharacterVoice : TableClassBase
{
    /// <summary>
    /// Named as Key above, since the class has no ID property; columns 0, 2 and 3 are left unbound.
    /// </summary>
    [Column(1)] public int VoiceID { get; set; }
    [Column(4)] public string VoiceRsc { get; set; }
    [Column(5)] public string ClickVoiceRsc { get; set; }
}

public sealed class TableCharacterVoiceScriptable : TableLoader<TableCharacterVoiceScriptable, int, TableCharacterVoice>;

public sealed class DictionaryTableCharacterVoice : SerializableDictionary<int, TableCharacterVoice>;
