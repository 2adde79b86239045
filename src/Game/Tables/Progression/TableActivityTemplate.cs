/*
 * Describes a page by a number, a route string and three texts, keyed by ID. The texts are ints,
 * so the row carries numbers in place of the wording itself.
 */
using ClientDataBase;

namespace DravGame;

/// <summary>A page of an activity. The client does not use this table.</summary>
[Table("ActivityTemplate")]
public sealed class TableActivityTemplate : TableClassBase
{
    [Column(0)] public int ID { get; set; }
    [Column(2)] public int TemplarNum { get; set; }
    [Column(3)] public string TemplarRoute { get; set; }
    [Column(4)] public int Text1 { get; set; }
    [Column(5)] public int Text2 { get; set; }
    [Column(6)] public int Text3 { get; set; }
}

public sealed class TableActivityTemplateScriptable : TableLoader<TableActivityTemplateScriptable, int, TableActivityTemplate>;

public sealed class DictionaryTableActivityTemplate : SerializableDictionary<int, TableActivityTemplate>;
