using ClientDataBase;

namespace DravGame;

/// <summary>Timing of a cast. Times are seconds from the start of the attack.</summary>
[Table("SkillAnim")]
public sealed class TableSkillAnim : TableClassBase
{
    [Column(0)] public string Name { get; set; }
    [Column(1), Refers(typeof(TableSkill))] public int ID { get; set; } // row of Skill
    [Column(2)] public bool isPreShow { get; set; }
    [Column(3)] public bool PreLoad { get; set; }
    [Column(4)] public int BreakLevel { get; set; } // a cast may cut into a running one of lower level
    [Column(5)] public VFixedPoint Duration { get; set; } // length of the animation at normal speed
    [Column(6)] public VFixedPoint RealDuration { get; set; } // length of the animation on screen; 0 for the normal speed
    [Column(7)] public VFixedPoint ForcePlayTime { get; set; } // end of the cast
    [Column(8)] public VFixedPoint MoveForceTime { get; set; } // time from which moving interrupts the animation
    [Column(9)] public VFixedPoint ConsumeTime { get; set; } // time at which ammunition and energy are spent
    [Column(10)] public VFixedPoint AtkFrm0 { get; set; } // first attack frame; the first 0 after it ends the list
    [Column(11)] public VFixedPoint AtkFrm1 { get; set; }
    [Column(12)] public VFixedPoint AtkFrm2 { get; set; }
    [Column(13)] public VFixedPoint AtkFrm3 { get; set; }
    [Column(14)] public VFixedPoint AtkFrm4 { get; set; }
    [Column(15)] public VFixedPoint AtkFrm5 { get; set; }
    [Column(16)] public VFixedPoint CrippledTime { get; set; } // time until which the caster can neither move nor turn
}

public sealed class TableSkillAnimScriptable : TableLoader<TableSkillAnimScriptable, int, TableSkillAnim>;

public sealed class DictionaryTableSkillAnim : SerializableDictionary<int, TableSkillAnim>;
