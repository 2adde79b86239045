using Engine.Input;
using Engine.Ui;

namespace DravGame;

/// <summary>A key of the keyboard that presses the button of its object. It writes its letter on the key cap.</summary>
public sealed class HotKey : SceneComponent
{
    public Key Letter;

    /// <summary>The text of the cap, where that is not a child of the button.</summary>
    public Text? Cap;

    public bool IsDown { get; private set; }

    public override void OnCreated()
    {
        if ((Cap ?? Placement.Find("Cap/Text")?.Object.Get<Text>()) is { } cap)
            cap.Content = Letter is >= Key.D0 and <= Key.D9 ? $"{Letter - Key.D0}" : Letter.ToString();
    }

    /// <summary>The key press that has brought up a button does not press it too.</summary>
    public override void OnEnabled() => IsDown = Controls.IsHeld(Letter);

    public override void OnFrame()
    {
        bool wasDown = IsDown;
        IsDown = Controls.IsHeld(Letter);
        if (IsDown && !wasDown && MouseAndKeys.IsKeyHeld(Letter, Letter) && Object.Get<Button>() is { IsLocked: false } button) button.OnClick.Call();
    }
}
