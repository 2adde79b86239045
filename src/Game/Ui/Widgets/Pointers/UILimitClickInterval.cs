/*
 * Hooks into the clicks of the button on its own object, disables it at a click and enables it
 * again through a delayed call.
 */
using Engine.Ui;

namespace DravGame;

/// <summary>Disables its button for a moment after each click.</summary>
public sealed class UILimitClickInterval : SceneComponent
{
    public float clickInterval = 0.5f;

    Button? button;

    public override void OnFirstFrame()
    {
        button = Object.Get<Button>();
        button?.OnClick.Add(() =>
        {
            button.IsEnabled = false;
            Later(clickInterval, EnableButtonClick);
        });
    }

    public void EnableButtonClick()
    {
        // The button may have been destroyed during the delay.
        if (button.Live() is not null) button!.IsEnabled = true;
    }
}
