using ClientDataBase;

namespace DravGame;

/// <summary>Levels, texts and costs of talents. The client does not use this table.</summary>
[Table("TalentInfo")]
public sealed class TableTalentInfo : TableClassBase
{
    [Column(0)] public int ID { get; set; }
    [Column(1)] public int TalentID { get; set; }
    [Column(2)] public int Level { get; set; }
    [Column(3)] public int MaxLevel { get; set; }
    [Column(5)] public int NameID { get; set; }
    [Column(7)] public int ContentID { get; set; }
    [Column(9)] public int BelongCharacter { get; set; }
    [Column(10)] public int[] Front { get; set; }
    [Column(11)] public int UnlockCost { get; set; }
}

public sealed class TableTalentInfoScriptable : TableLoader<TableTalentInfoScriptable, int, TableTalentInfo>;

public sealed class DictionaryTableTalentInfo : SerializableDictionary<int, TableTalentInfo>;
