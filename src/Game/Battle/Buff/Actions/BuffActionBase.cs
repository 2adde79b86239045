namespace DravGame.Skill;

/// <summary>
/// Base class of a buff's effects, such as damage or a shield. A buff has the effects that its table row lists, and those that its script adds.
/// </summary>
public class BuffActionBase
{
    protected BuffInstance Buff { get; private set; } = null!;

    /// <summary>Table row of the buff effect; null for an effect that a script asked for.</summary>
    protected TableSkillBuffEffect? Args { get; private set; }

    protected Character Target => Buff.Target;
    public BuffActionType Type { get; private set; }

    public static BuffActionBase Create(BuffActionType type)
    {
        BuffActionBase action = type switch
        {
            BuffActionType.DOT => new BuffActionDamage(),
            BuffActionType.SlotMod or BuffActionType.SkillMod => new BuffActionModSkill(),
            BuffActionType.CharMod => new BuffActionModCharacter(),
            BuffActionType.Shield => new BuffActionShield(),
            BuffActionType.Purify => new BuffActionPurify(),
            BuffActionType.EXP or BuffActionType.EXP_Salary => new BuffActionAddExp(),
            BuffActionType.Energy => new BuffActionAddEnergy(),
            _ => new BuffActionBase(),
        };
        action.Type = type;
        return action;
    }

    public void Init(BuffInstance buff, TableSkillBuffEffect? args)
    {
        (Buff, Args) = (buff, args);
        Init();
    }

    public void Exit()
    {
        Stop();
        (Buff, Args) = (null!, null);
    }

    protected virtual void Init() { }

    /// <summary>Applies the buff effect. Called, for example, when the buff starts, gains a stack or reaches an interval.</summary>
    public virtual void Run() { }

    /// <summary>Reverts all changes that the buff effect has made.</summary>
    protected virtual void Stop() { }

    /// <summary>Called before the buff's carrier is damaged or healed.</summary>
    public virtual void OnTakeDamage(Damage damage) { }

    /// <summary>Returns the amount by which the effect changes a value of the buff's carrier.</summary>
    protected VFixedPoint GetAttributeMod(VFixedPoint baseValue) => GetAttributeMod(Target, Target.Info.Base, baseValue);

    protected VFixedPoint GetAttributeMod(Character? target, CharacterAttributeBase? growth, VFixedPoint baseValue)
    {
        if (Args is null) return VFixedPoint.Zero;
        VFixedPoint value = Buff.Manager.CalcBuffValue(target, growth, Args);
        return Args.Formula switch
        {
            EffectModifyFormula.Delta => value,
            EffectModifyFormula.Percent => baseValue * (value / 100),
            _ => VFixedPoint.Zero,
        };
    }

    /// <summary>
    /// Returns the name of one attribute that the buff effect changes; null when the index is too high. The effect's table row names an attribute or a group.
    /// </summary>
    protected string? GetModProperty(int i)
    {
        if (Args is null) return null;
        if (PropertyDefine.GetSubProperties(Args.ArgStr) is { Length: > 0 } group) return i < group.Length ? group[i] : null;
        return i == 0 ? Args.ArgStr : null;
    }
}
