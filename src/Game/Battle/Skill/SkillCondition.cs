/*
 * Ties one skill to a slot of its character and to its running cast. Attach and Detach set the
 * slot, while IsCasting is derived from Skill, so no separate flag must be kept in step. The table
 * rows are read through Info.
 */
namespace DravGame.Skill;

/// <summary>One skill of a character: whether it may be cast, and its running cast.</summary>
public partial class SkillCondition
{
    /// <summary>Of a skill that is not attached.</summary>
    public const int InvalidSlot = -1;

    /// <summary>The running cast.</summary>
    public SkillInstance? Skill { get; set; }

    public Ammo? Ammo { get; private set; }
    /// <summary>
    /// Null until it is set; before that, Define, Animation and TargetSelection throw when read.
    /// </summary>
    public SkillInfo Info { get; private set; } = null!;
    public TrajectoryCalculator? Calculator { get; private set; }
    public SkillEffect Fx { get; private set; } = null!;
    public TableSkill Define => Info.Define;
    public TableSkillAnim? Animation => Info.Animation;
    public TableSkillTargetSelect? TargetSelection => Info.TargetSelection;
    public int SkillID { get; private set; }
    public int DefaultSlot { get; private set; }
    public int Slot { get; private set; } = InvalidSlot;

    public TrajectoryCalculator.Result Result { get; } = new();

    public static void Preload(int skillId, int skinId, int poolCount) { }

    public static SkillCondition? Create(Character? owner, int skillId, int defaultSlot, bool detachAfterFinish) => null;

    /// <summary>
    /// Overwrites the old slot without checking it: Attach(3) after Attach(1) leaves 3, and Detach
    /// then leaves -1.
    /// </summary>
    public void Attach(int slot) => Slot = slot;
    public void Detach() => Slot = InvalidSlot;
    public void SetReloadSkill(int id) { }
    public SkillInstance? Trigger() => null;
    public void EnterAttack() { }
    public void Abort() { }
    public void OnUpdate(VFixedPoint delta) { }
    public bool IsResourcesEnough() => false;
    public bool IsMainWeapon() => false;
    public bool IsAutomatic() => false;
    public bool IsPositive() => false;
    public bool IsCdrAffacted() => false;
    /// <summary>
    /// True for as long as Skill holds an instance, so whoever ends a cast must set Skill back to
    /// null.
    /// </summary>
    public bool IsCasting() => Skill is not null;
}
