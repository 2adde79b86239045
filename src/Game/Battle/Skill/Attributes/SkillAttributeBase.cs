using System;

namespace DravGame.Skill;

/// <summary>
/// One value for each attribute of a skill: its basic values, for example, or what buffs add to them. Calls the given action when a value changes.
/// </summary>
[FixedPropertyMeta(typeof(SkillPropertyType))]
public class SkillAttributeBase(Action<SkillPropertyType>? modifyAction = null) : FixedPropertyData<SkillAttributeBase>
{
    public override VFixedPoint this[int index]
    {
        get => values[index];
        set
        {
            if (values[index] == value) return;
            values[index] = value;
            modifyAction?.Invoke((SkillPropertyType)index);
        }
    }

    public VFixedPoint this[SkillPropertyType type]
    {
        get => this[(int)type];
        set => this[(int)type] = value;
    }

    public VFixedPoint MinDamage
    {
        get => this[SkillPropertyType.MinDamage];
        set => this[SkillPropertyType.MinDamage] = value;
    }

    public VFixedPoint StdDamage
    {
        get => this[SkillPropertyType.StdDamage];
        set => this[SkillPropertyType.StdDamage] = value;
    }

    public VFixedPoint HeadshotDamage
    {
        get => this[SkillPropertyType.HeadshotDamage];
        set => this[SkillPropertyType.HeadshotDamage] = value;
    }

    public VFixedPoint ScriptArg0
    {
        get => this[SkillPropertyType.ScriptArg0];
        set => this[SkillPropertyType.ScriptArg0] = value;
    }

    public VFixedPoint AtkFrm0
    {
        get => this[SkillPropertyType.AtkFrm0];
        set => this[SkillPropertyType.AtkFrm0] = value;
    }
}
