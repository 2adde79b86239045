using Engine.Ui;

namespace DravGame;

/// <summary>After each click its button rests for a while.</summary>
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
        if (button.Live() is not null) button!.IsEnabled = true;
    }
}
