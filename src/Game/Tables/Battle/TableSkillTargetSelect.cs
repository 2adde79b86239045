using ClientDataBase;

namespace DravGame;

/// <summary>How a skill is aimed, and which target a tap on its stick chooses.</summary>
[Table("SkillTargetSelect")]
public sealed class TableSkillTargetSelect : TableClassBase
{
    [Column(0)] public string Name { get; set; }
    [Column(1), Refers(typeof(TableSkill))] public int ID { get; set; } // row of Skill
    [Column(2)] public int SelectType { get; set; } // 0 press, 1 straight, 2 by SkillAOE.Location, 3 throw, 4 by Location, 5 smart lock
    [Column(3)] public int WarningType { get; set; } // 1 watches the stick for misuse and shows a hint
    [Column(4)] public VFixedPoint MinRange { get; set; }
    [Column(5)] public VFixedPoint MaxRange { get; set; }
    [Column(6)] public bool OpenAssistSystem { get; set; }
    [Column(7)] public bool HeightAssist { get; set; } // aims at the target's height
    [Column(8)] public VFixedPoint AssistStrength { get; set; } // for select type 0 the distance within which a character can be aimed at
    [Column(9)] public VFixedPoint MaxAssistAngle { get; set; } // degrees
    [Column(10)] public VFixedPoint Sin_MaxAssistAngle { get; set; }
    [Column(11)] public bool MovingAssist { get; set; }
    [Column(12)] public VFixedPoint HeadShotAngleEnhance { get; set; }
    [Column(13)] public string Location { get; set; } // "Self", "Target", "Place" or "Blink"
    [Column(14)] public string Shape { get; set; }
    [Column(15)] public VFixedPoint r { get; set; }
    [Column(16)] public VFixedPoint a { get; set; }
    [Column(17)] public VFixedPoint b { get; set; }
    [Column(18)] public VFixedPoint theta { get; set; }
    [Column(19)] public string VitalShape { get; set; }
    [Column(20)] public VFixedPoint VitalR { get; set; }
    [Column(21)] public VFixedPoint VitalThickness { get; set; }
    [Column(22)] public VFixedPoint VitalA { get; set; } // length of the vital rectangle
    [Column(23)] public VFixedPoint VitalB { get; set; } // half-width of the vital rectangle
    [Column(24)] public VFixedPoint VitalTheta { get; set; }
    [Column(25)] public VFixedPoint InitialPosX { get; set; } // start of a throw, to the caster's right
    [Column(26)] public VFixedPoint InitialPosY { get; set; } // start of a throw, upward
    [Column(27)] public VFixedPoint InitialPosZ { get; set; } // start of a throw, ahead of the caster
    [Column(28)] public VFixedPoint GravityScale { get; set; }
    [Column(29)] public bool FixAngle { get; set; } // throws always leave at ThrowAngle
    [Column(30)] public VFixedPoint ThrowAngle { get; set; } // degrees
    [Column(31)] public VFixedPoint MaxThrowSpeed { get; set; }
    [Column(32)] public bool FixThrowSpeed { get; set; } // throws always leave at InitThrowSpeed
    [Column(33)] public VFixedPoint InitThrowSpeed { get; set; }
    [Column(34)] public VFixedPoint MaxThrowAngle { get; set; } // degrees
    [Column(35)] public bool SmartSelect { get; set; } // a tap aims by itself
    [Column(36)] public int SmartSelectTarget { get; set; } // -1 enemies, 1 team-mates, 2 nobody, 3 straight ahead
    [Column(37)] public int SmartSelectType { get; set; } // 1 nearest, 2 lowest health, 4 most nearly ahead
    [Column(38)] public bool IgnoreDisLimit { get; set; } // a tap also chooses targets beyond the range of the skill
    [Column(39), Refers(typeof(TableSkillBuff))] public int SmartSelectBuff { get; set; } // carriers of this buff come first
    [Column(40)] public bool SmartSelectSetting { get; set; } // the player's own aiming settings replace these rules
    [Column(41)] public VFixedPoint Type5_LeastAttackTime { get; set; } // select type 5: seconds that the weapon keeps firing after a tap
}

public sealed class TableSkillTargetSelectScriptable : TableLoader<TableSkillTargetSelectScriptable, int, TableSkillTargetSelect>;

public sealed class DictionaryTableSkillTargetSelect : SerializableDictionary<int, TableSkillTargetSelect>;
