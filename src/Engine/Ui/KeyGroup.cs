using System.Collections.Generic;
using Engine.Content;

namespace Engine.Ui;

/// <summary>A group of buttons of which one is chosen, such as tabs. A click on a button chooses it.</summary>
public sealed class KeyGroup : SceneComponent
{
    public List<KeyButton> Keys = new();
    public Listeners<int> OnChanged = new();

    [Saved] int value;

    /// <summary>Index of the chosen button. Setting it calls <see cref="OnChanged"/>; <see cref="SetQuietly"/> does not.</summary>
    public int Value
    {
        get => value;
        set
        {
            if (value == this.value) return;
            SetQuietly(value);
            OnChanged.Call(value);
        }
    }

    public void SetQuietly(int value)
    {
        this.value = value;
        for (int i = 0; i < Keys.Count; i++) Keys[i].IsChosen = i == value;
    }

    public override void OnCreated()
    {
        for (int i = 0; i < Keys.Count; i++)
        {
            int number = i;
            Keys[i].OnClick.Add(() => Value = number);
        }
        SetQuietly(value);
    }
}
