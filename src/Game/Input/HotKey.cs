using Engine.Input;
using Engine.Ui;

namespace DravGame;

/// <summary>Presses the button on the same object by a keyboard shortcut, and shows the shortcut's letter on the button.</summary>
public sealed class HotKey : SceneComponent
{
    public Key Letter;

    /// <summary>Label that shows the letter of the keyboard shortcut. Null: the child "Cap/Text" is used.</summary>
    public Text? Cap;

    double pressedTime = double.NegativeInfinity;

    public bool IsDown { get; private set; }

    public override void OnCreated()
    {
        if ((Cap ?? Placement.Find("Cap/Text")?.Object.Get<Text>()) is { } cap)
            cap.Content = Letter is >= Key.D0 and <= Key.D9 ? $"{Letter - Key.D0}" : Letter.ToString();
        // The plate behind the letter sticks out of the button. Presses there count for the button, too.
        if (Placement.Find("Cap")?.Object.Get<Image>() is { } plate) plate.TakesHits = true;
    }

    /// <summary>A key that is already held when the button appears does not press it.</summary>
    public override void OnEnabled() => IsDown = Controls.IsHeld(Letter);

    public override void OnFrame()
    {
        bool wasDown = IsDown;
        IsDown = Controls.IsHeld(Letter);
        if (IsDown && !wasDown && MouseAndKeys.IsKeyHeld(Letter, Letter) && Object.Get<Button>() is { IsLocked: false } button) Press(button);
    }

    /// <summary>Presses the button, unless it has got another purpose since a press shortly before, such as one that now stops what that press has begun.</summary>
    void Press(Button button)
    {
        bool isFast = Clock.RealSeconds - pressedTime < MenuKeys.FastPress;
        pressedTime = Clock.RealSeconds;
        if (isFast && Pointers.PressedByKey is null) return;
        Pointers.PressedByKey = Object;
        button.OnPointerClick(new PointerEvent());
    }
}
