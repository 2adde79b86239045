using Engine.Input;
using Engine.Ui;

namespace DravGame;

/// <summary>A key of the keyboard that presses the button of its object.</summary>
public sealed class HotKey : SceneComponent
{
    public Key Letter;

    bool isDown;

    public override void OnFrame()
    {
        bool wasDown = isDown;
        isDown = MouseAndKeys.IsKeyHeld(Letter, Letter);
        if (isDown && !wasDown && Object.Get<Button>() is { IsLocked: false } button) button.OnClick.Call();
    }
}
