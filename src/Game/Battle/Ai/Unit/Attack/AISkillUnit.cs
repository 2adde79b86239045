namespace DravGame;

/// <summary>A skill that an agent uses, and the phase of its use: the skill is held for a while, released, then paused.</summary>
public sealed class AISkillUnit
{
    public enum SkillCastType
    {
        /// <summary>Skill that fires as long as it is held.</summary>
        Drag,

        /// <summary>Skill that is aimed while it is held, and fires on release.</summary>
        DragUp,

        /// <summary>Skill that needs no aim.</summary>
        Up,
    }

    public enum SkillStatus { Cast, Interval }

    static readonly VFixedPoint AutoSkillDragMin = VFixedPoint.Create(1.5f), AutoSkillDragMax = VFixedPoint.Create(3.5f);
    static readonly VFixedPoint ManualSkillDragMin = VFixedPoint.Create(0.6f), ManualSkillDragMax = VFixedPoint.Create(1.5f);

    public readonly int Slot, Priorty;
    public readonly SkillCastType Type;
    public readonly VFixedPoint SkillMaxRange;
    readonly VFixedPoint dragMin, dragMax, intervalMax;

    public bool CanCast;
    public SkillStatus Status;

    /// <summary>Seconds for which the skill will still be held.</summary>
    public VFixedPoint DragTime;

    /// <summary>Seconds left of the pause after the last use of the skill.</summary>
    public VFixedPoint IntervalTime;

    /// <param name="isQuick">True for a skill that the AI releases at once, and can use again without a pause.</param>
    public AISkillUnit(Skill.SkillCondition skill, int slot, int priority, bool isQuick)
    {
        (Slot, Priorty, SkillMaxRange) = (slot, priority, skill.Info.DrawnMaxRange);
        Type = skill.SelectType == Skill.SkillCondition.PressOnly ? SkillCastType.Up : skill.IsAutomatic() ? SkillCastType.Drag : SkillCastType.DragUp;
        if (isQuick) return;
        (dragMin, dragMax, intervalMax) = Type switch
        {
            SkillCastType.Drag => (AutoSkillDragMin, AutoSkillDragMax, VFixedPoint.Half),
            SkillCastType.DragUp => (ManualSkillDragMin, ManualSkillDragMax, VFixedPoint.Zero),
            _ => (VFixedPoint.Zero, VFixedPoint.Zero, VFixedPoint.Half),
        };
    }

    /// <summary>Begins a use of the skill: chooses at random for how long it is held and paused.</summary>
    /// <param name="intervalModulus">
    /// Factor from the AI's level of difficulty. A smaller factor makes the character fire longer, aim faster and pause less.
    /// </param>
    public void GenerateDragTime(BattleEngine engine, VFixedPoint intervalModulus)
    {
        Status = SkillStatus.Cast;
        DragTime = engine.RandomGenerator.Range(dragMin, dragMax) * CalcIntervalModulus(intervalModulus);
        IntervalTime = engine.RandomGenerator.Range(VFixedPoint.Zero, intervalMax) * intervalModulus;
    }

    public VFixedPoint CalcIntervalModulus(VFixedPoint intervalModulus) => Type switch
    {
        SkillCastType.Drag => VFixedPoint.One / intervalModulus,
        SkillCastType.DragUp => intervalModulus,
        _ => VFixedPoint.One,
    };
}
