namespace DravGame.Skill;

/// <summary>One effect of a running buff, as a row or a script asks for it.</summary>
public class BuffActionBase
{
    protected BuffInstance Buff { get; private set; } = null!;

    /// <summary>Null for the effect of a script.</summary>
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

    /// <summary>Does it once more.</summary>
    public virtual void Run() { }

    /// <summary>Undoes all of it.</summary>
    protected virtual void Stop() { }

    /// <summary>Before the carrier is hurt or healed.</summary>
    public virtual void OnTakeDamage(Damage damage) { }

    /// <summary>By how much to change a value of the carrier.</summary>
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

    /// <summary>The attributes to change: the one that is named, or each of its group. Nothing behind the last.</summary>
    protected string? GetModProperty(int i)
    {
        if (Args is null) return null;
        if (PropertyDefine.GetSubProperties(Args.ArgStr) is { Length: > 0 } group) return i < group.Length ? group[i] : null;
        return i == 0 ? Args.ArgStr : null;
    }
}
