using ClientDataBase;

namespace DravGame;

/// <summary>What the caster sees while aiming a skill. Most switches are named after the gizmo, a mark on the ground or screen, that they show.</summary>
[Table("SkillUI")]
public sealed class TableSkillUI : TableClassBase
{
    [Column(0)] public string Name { get; set; }
    [Column(1), Refers(typeof(TableSkill))] public int ID { get; set; } // row of Skill
    [Column(2)] public bool IsCancelArea { get; set; } // the stick offers the zone that cancels the attack
    [Column(3)] public bool JoystickFeedback { get; set; }
    [Column(4)] public bool JoystickMinLimit { get; set; }
    [Column(5)] public bool JoystickMaxLimit { get; set; }
    [Column(6)] public bool GroundArrow { get; set; }
    [Column(7)] public bool FrontSight { get; set; }
    [Column(8)] public int RedBeamShape { get; set; } // 1 for a straight line, else an arc
    [Column(9)] public VFixedPoint AimAssistHitPointLimit { get; set; } // nearer targets leave the beam straight ahead
    [Column(10)] public bool AimAssistFan { get; set; }
    [Column(11)] public bool SelectCircle { get; set; }
    [Column(12)] public bool Parabola { get; set; }
    [Column(13)] public bool StraightLine { get; set; }
    [Column(14)] public bool AOERound { get; set; }
    [Column(15)] public bool AOESector { get; set; }
    [Column(16)] public bool AOERect { get; set; }
    [Column(17)] public bool TripleAOERound { get; set; }
    [Column(18)] public int ResourceIndex { get; set; } // image of the launch area
    [Column(19)] public bool VitalRound { get; set; }
    [Column(20)] public bool VitalSector { get; set; }
    [Column(21)] public bool VitalMarginSector { get; set; }
    [Column(22)] public bool VitalRect { get; set; }
    [Column(23)] public bool CameraRetard { get; set; } // the camera recovers anew when the stick is released
    [Column(24)] public bool CancelHint { get; set; }
    [Column(25)] public VFixedPoint HitIndicator { get; set; } // angle of the mark that tells a player where the hit came from
    [Column(26)] public bool AssistFan { get; set; }
    [Column(27)] public bool EmptyBeam { get; set; }
    [Column(28)] public bool TargetBeam { get; set; }
    [Column(29)] public bool CriticalBeam { get; set; }
    [Column(30)] public bool SideBeam { get; set; }
    [Column(31)] public bool DirectionLine { get; set; }
    [Column(32)] public bool LocationRound { get; set; }
    [Column(33)] public bool LockCircle { get; set; }
    [Column(34)] public bool Blink { get; set; }
    [Column(35)] public bool LockAttack { get; set; }
    [Column(36)] public bool MultiDirection { get; set; }
    [Column(37)] public VFixedPoint GizmoYOffsetValue { get; set; } // 0 for the common height
}

public sealed class TableSkillUIScriptable : TableLoader<TableSkillUIScriptable, int, TableSkillUI>;

public sealed class DictionaryTableSkillUI : SerializableDictionary<int, TableSkillUI>;
