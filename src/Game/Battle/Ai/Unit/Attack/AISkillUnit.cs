namespace DravGame;

/// <summary>A skill that an agent uses, and where its use is: held for a while, let go, then a pause.</summary>
public sealed class AISkillUnit
{
    public enum SkillCastType
    {
        /// <summary>Fires as long as it is held.</summary>
        Drag,

        /// <summary>Is aimed, and fires when it is let go.</summary>
        DragUp,

        /// <summary>Needs no aim.</summary>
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

    /// <summary>Seconds left.</summary>
    public VFixedPoint DragTime, IntervalTime;

    /// <param name="isQuick">Never held, and without a pause.</param>
    public AISkillUnit(Skill.SkillCondition skill, int slot, int priority, bool isQuick)
    {
        (Slot, Priorty, SkillMaxRange) = (slot, priority, skill.Info.MaxRange);
        Type = skill.SelectType == Skill.SkillCondition.PressOnly ? SkillCastType.Up : skill.IsAutomatic() ? SkillCastType.Drag : SkillCastType.DragUp;
        if (isQuick) return;
        (dragMin, dragMax, intervalMax) = Type switch
        {
            SkillCastType.Drag => (AutoSkillDragMin, AutoSkillDragMax, VFixedPoint.Half),
            SkillCastType.DragUp => (ManualSkillDragMin, ManualSkillDragMax, VFixedPoint.Zero),
            _ => (VFixedPoint.Zero, VFixedPoint.Zero, VFixedPoint.Half),
        };
    }

    /// <summary>The next use begins.</summary>
    /// <param name="intervalModulus">Smaller for better players: they fire longer, aim faster and pause less.</param>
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
