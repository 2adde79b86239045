/*
 * Stores attribute values by index and reports changes to an optional callback. The enum indexer
 * goes through the integer one, so both notify alike.
 */
using System;

namespace DravGame.Skill;

/// <summary>One layer of a skill's attributes; it tells of every real change.</summary>
[FixedPropertyMeta(typeof(SkillPropertyType))]
public class SkillAttributeBase(Action<SkillPropertyType>? modifyAction = null) : FixedPropertyData<SkillAttributeBase>
{
    public override VFixedPoint this[int index]
    {
        get => values[index];
        set
        {
            // Writing 5 over 5 stops here; otherwise the callback already reads the new value.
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
}
