using Engine.Ui;
using Engine.Visuals;

namespace DravGame;

/// <summary>A button that triggers the switch of the map which the hero can reach, with a line to that switch.</summary>
public sealed class TriggerButtonWithLine : SceneComponent
{
    public LineView? UIButtonLine;
    public Button? TriggerButton;
    public Image? ButtonImage;

    /// <summary>Arrow on the button that turns towards the switch of the map.</summary>
    public SceneObject? ArrayObject;

    public ButtonLineEffect? LineEffect;

    LineView? Line => (UIButtonLine ??= ButtonLine.Find()).Live();

    public void SetIcon(Sprite icon)
    {
        if (ButtonImage is not null) ButtonImage.Sprite = icon;
    }

    public void SetActive(bool setOn) => Object.Active = setOn;

    public override void OnDisabled() => Line?.IsEnabled = false;

    public override void OnLateFrame()
    {
        if (DravUIManager.Instance.m_BattleMainUI.Live() is not null && BattleEngine.Current?.GetFocusedCharacter()?.ControllingTrigger is { } area)
            ButtonLine.Lay(Object, (area.LinePostion.Live() ?? area.Placement).Position, Line, ArrayObject);
    }
}
