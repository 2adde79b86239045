using ClientDataBase;

namespace DravGame;

/// <summary>Position and shape of a skill's area of effect.</summary>
[Table("SkillAOE")]
public sealed class TableSkillAOE : TableClassBase
{
    [Column(0)] public string Name { get; set; }
    [Column(1), Refers(typeof(TableSkill))] public int ID { get; set; } // row of Skill
    [Column(2)] public string Location { get; set; } // "Self" lies at the caster, all else at the aim; names the aim solver for select type 2
    [Column(3)] public string Shape { get; set; } // "Round", "Sector" or "Rect"
    [Column(4)] public bool Block { get; set; } // the scene shields characters from it
    [Column(5)] public VFixedPoint r { get; set; }
    [Column(6)] public VFixedPoint a { get; set; } // length of "Rect"
    [Column(7)] public VFixedPoint b { get; set; } // half-width of "Rect"
    [Column(8)] public VFixedPoint theta { get; set; } // full angle in degrees
    [Column(9)] public VFixedPoint Thickness { get; set; } // half-height

    protected internal override string? Mistake =>
        Shape is "" or "Round" or "Sector" or "Rect" ? null : $"Shape is \"{Shape}\" instead of Round, Sector or Rect; the skill hits nobody";
}

public sealed class TableSkillAOEScriptable : TableLoader<TableSkillAOEScriptable, int, TableSkillAOE>;

public sealed class DictionaryTableSkillAOE : SerializableDictionary<int, TableSkillAOE>;
