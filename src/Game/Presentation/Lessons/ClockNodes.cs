using Engine.Ui;

namespace DravGame;

// Steps of lessons that wait for the clock or for the interface.

/// <summary>Lets the lesson wait some seconds, which the clock of the HUD can count down.</summary>
public sealed class Waiting : ConditionActionNode
{
    public bool showCountdown = true;
    public float time;

    BattleTime? ui;
    VFixedPoint internalTime;

    public override void OnEnter()
    {
        ui = showCountdown ? DravUIManager.Instance.m_BattleMainUI.Live()?.TimeUi : null;
        if (ui.Live() is { } clock) clock.Object.Active = true;
        internalTime = VFixedPoint.Create(time);
    }

    public override bool Tick(VFixedPoint dt)
    {
        ui.Live()?.TimerOn((int)internalTime.ToInt);
        internalTime -= dt;
        return internalTime <= VFixedPoint.Zero;
    }

    public override void OnExit()
    {
        if (ui.Live() is { } clock) clock.Object.Active = false;
        ui = null;
    }
}

/// <summary>Waits until a button of the HUD is pressed. A button that does not exist counts as pressed.</summary>
public sealed class WaitingForClicked : ConditionActionNode
{
    /// <summary>Path, below the HUD, of the button that must be pressed.</summary>
    public string buttonPath = "";

    Button? button;
    bool isClicked;

    public override void OnEnter()
    {
        button = HudNode.Find(buttonPath)?.Get<Button>();
        button?.OnClick.Add(OnClick);
    }

    public override bool Tick(VFixedPoint dt) => isClicked || button.Live() is null;
    public override void OnExit() => button.Live()?.OnClick.Remove(OnClick);

    void OnClick() => isClicked = true;
}

/// <summary>Tells whether a button was pressed since the last check.</summary>
public sealed class ButtonClickedTrigger : SceneComponent, ITrigger
{
    public Button? target;

    bool isClicked;

    public override void OnCreated() => target?.OnClick.Add(() => isClicked = true);

    public bool Check()
    {
        bool wasClicked = isClicked;
        isClicked = false;
        return wasClicked;
    }
}
