/*
 * Attaches three factors, for gold, player experience and character experience, to a row with a
 * title, description and picture. The factors are VFixedPoint where the other numbers are int.
 */
using ClientDataBase;

namespace DravGame;

/// <summary>Gold and experience factors of an activity. The client does not use this table.</summary>
[Table("ActivityBenefit")]
public sealed class TableActivityBenefit : TableClassBase
{
    [Column(0)] public int ID { get; set; }
    [Column(2)] public int TitleID { get; set; }
    [Column(3)] public int Description { get; set; }
    [Column(4), Refers(TableAsset.Picture)] public string Icon { get; set; }
    /// <summary>
    /// An array, so one row can cover several modes without being repeated.
    /// </summary>
    [Column(5)] public int[] Mode { get; set; }
    [Column(6)] public VFixedPoint GoldCoef { get; set; }
    [Column(7)] public VFixedPoint PlayerExpCoef { get; set; }
    [Column(8)] public VFixedPoint CharacterExpCoef { get; set; }
}

public sealed class TableActivityBenefitScriptable : TableLoader<TableActivityBenefitScriptable, int, TableActivityBenefit>;

public sealed class DictionaryTableActivityBenefit : SerializableDictionary<int, TableActivityBenefit>;
