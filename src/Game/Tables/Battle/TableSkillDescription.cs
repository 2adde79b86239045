/*
 * Declares one skill's name, description and damage figures as a table row, together with the
 * loader and the serializable dictionary that hold such rows under an int key.
 */
using ClientDataBase;

namespace DravGame;

/// <summary>Name and description of a skill, as ids of texts.</summary>
[Table("SkillDescription")]
public sealed class TableSkillDescription : TableClassBase
{
    [Column(0)] public string Name { get; set; }
    [Column(1), Refers(typeof(TableSkill))] public int ID { get; set; } // row of Skill
    [Column(2), Refers(eStringTypeEnum.Skill)] public int DisplayName { get; set; }
    /// <summary>
    /// Column numbers 3 and 5 are not mapped here, so the numbers have gaps; renumbering them
    /// consecutively would bind the later properties to other columns.
    /// </summary>
    [Column(4), Refers(eStringTypeEnum.Skill)] public int Description { get; set; }
    [Column(6)] public string DamageType { get; set; }
    [Column(7)] public VFixedPoint MinStdDamage { get; set; }
    [Column(8)] public VFixedPoint MaxStdDamage { get; set; }
    [Column(9)] public VFixedPoint StdDamage { get; set; }
    [Column(10)] public VFixedPoint HeadshotDamage { get; set; }
    [Column(11)] public VFixedPoint MaxRange { get; set; }
    [Column(12)] public VFixedPoint RegainTime { get; set; }
}

public sealed class TableSkillDescriptionScriptable : TableLoader<TableSkillDescriptionScriptable, int, TableSkillDescription>;

public sealed class DictionaryTableSkillDescription : SerializableDictionary<int, TableSkillDescription>;
