using ClientDataBase;

namespace DravGame;

/// <summary>How heroes charge the energy for their ultimate. The map's ExpRule selects one of several tables of this form.</summary>
[Table("CharacterUltCharge")]
public sealed class TableCharacterUltCharge : TableClassBase
{
    [Column(0)] public string Name { get; set; }
    [Column(1), Refers(typeof(TableCharacter))] public int ID { get; set; } // row of Character
    [Column(2)] public VFixedPoint Time { get; set; } // energy a second
    [Column(3)] public VFixedPoint Power { get; set; } // energy for each point of experience gained
    [Column(4)] public VFixedPoint DamagePlayer { get; set; } // energy for each point of damage dealt to heroes and summons
    [Column(5)] public VFixedPoint Harm { get; set; } // energy for each point of damage taken
    [Column(6)] public VFixedPoint KillPlayer { get; set; }
    [Column(7)] public VFixedPoint Assist { get; set; }
    [Column(8)] public VFixedPoint DamageMonster { get; set; } // energy for each point of damage dealt to monsters
    [Column(9)] public VFixedPoint KillMonster { get; set; }
}

public class TableCharacterUltChargeScriptable : TableLoader<TableCharacterUltChargeScriptable, int, TableCharacterUltCharge>;

[Table("CharacterUltCharge1")]
public sealed class TableCharacterUltCharge1Scriptable : TableCharacterUltChargeScriptable;

[Table("CharacterUltCharge2")]
public sealed class TableCharacterUltCharge2Scriptable : TableCharacterUltChargeScriptable;

[Table("CharacterUltCharge3")]
public sealed class TableCharacterUltCharge3Scriptable : TableCharacterUltChargeScriptable;

public sealed class DictionaryTableCharacterUltCharge : SerializableDictionary<int, TableCharacterUltCharge>;
