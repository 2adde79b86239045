using System.Collections.Generic;
using Engine.Content;

namespace Engine.Ui;

/// <summary>A switch that is on or off. It may belong to a group of which at most one is on.</summary>
public class Toggle : SceneComponent, IPointerClick
{
    public Listeners<bool> OnChanged = new();

    /// <summary>Widget that is shown while the toggle is on.</summary>
    public Widget? Mark;

    public bool IsLocked;

    [Saved] ToggleGroup? group;
    [Saved] bool value;

    /// <summary>Whether the toggle is on. Setting it calls <see cref="OnChanged"/>; <see cref="SetQuietly"/> does not.</summary>
    public bool Value
    {
        get => value;
        set => Set(value, true);
    }

    public ToggleGroup? Group
    {
        get => group.Live();
        set
        {
            Group?.Leave(this);
            group = value;
            if (IsOn) Group?.Join(this);
        }
    }

    public void SetQuietly(bool value) => Set(value, false);

    public override void OnEnabled()
    {
        Group?.Join(this);
        Show();
    }

    public override void OnDisabled() => Group?.Leave(this);

    public virtual void OnPointerClick(PointerEvent e)
    {
        if (IsLocked || value && Group is { AllowsNone: false }) return;
        Value = !value;
    }

    void Set(bool now, bool tells)
    {
        if (now == value) return;
        value = now;
        Show();
        if (now && IsOn) Group?.TurnOffOthers(this, tells);
        if (tells) OnChanged.Call(now);
    }

    void Show()
    {
        if (Mark.Live() is { } mark) mark.Draws = value;
    }
}

/// <summary>A group of toggles of which at most one is on.</summary>
public class ToggleGroup : SceneComponent
{
    readonly List<Toggle> toggles = new();

    /// <summary>Whether a click can switch off the toggle that is on.</summary>
    public bool AllowsNone;

    public Toggle? Active => toggles.Find(static t => t.Value);

    internal void Join(Toggle toggle)
    {
        if (!toggles.Contains(toggle)) toggles.Add(toggle);
        if (toggle.Value) TurnOffOthers(toggle, true);
    }

    internal void Leave(Toggle toggle) => toggles.Remove(toggle);

    internal void TurnOffOthers(Toggle toggle, bool tells)
    {
        for (int i = 0; i < toggles.Count; i++)
        {
            if (toggles[i] == toggle || !toggles[i].Value) continue;
            if (tells) toggles[i].Value = false;
            else toggles[i].SetQuietly(false);
        }
    }
}
