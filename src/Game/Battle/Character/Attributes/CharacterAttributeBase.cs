using System;

namespace DravGame;

/// <summary>One part of a character's attributes, such as those that buffs add. Raises an event with the old value when a value changes.</summary>
[FixedPropertyMeta(typeof(CharacterPropertyType))]
public class CharacterAttributeBase(Action<int, VFixedPoint>? onPropertyChange = null) : FixedPropertyData<CharacterAttributeBase>
{
    public event Action<int, VFixedPoint>? OnPropertyChanged = onPropertyChange;

    public override VFixedPoint this[int index]
    {
        get => values[index];
        set
        {
            VFixedPoint old = values[index];
            if (value == old) return;
            values[index] = value;
            OnPropertyChanged?.Invoke(index, old);
        }
    }

    public VFixedPoint this[CharacterPropertyType type]
    {
        get => this[(int)type];
        set => this[(int)type] = value;
    }
}
