using System;
using Engine.Ui;

namespace DravGame;

/// <summary>Turns the hero in the lobby while the player drags sideways. A tap plays the hero's animation.</summary>
public sealed class UISelectPanel : SceneComponent, IDrag
{
    /// <summary>Pixels that the pointer must move sideways before a press counts as a drag instead of a tap.</summary>
    const float ShortestDrag = 0.5f;

    public bool CanbeDrag = true, CanbeClick = true;

    InputHandler? input;
    bool hasDrag;

    /// <summary>Adds the handler for taps when the panel is first shown, but only once.</summary>
    public override void OnEnabled()
    {
        if (!CanbeClick || input is not null) return;
        input = Object.Get<InputHandler>() ?? Object.Add<InputHandler>();
        input.RegistUpEvent((_, _) => Tap());
    }

    public void OnDrag(PointerEvent e)
    {
        if (!CanbeDrag) return;
        hasDrag |= MathF.Abs(e.Delta.X) > ShortestDrag;
        DravUIManager.Instance.RotateModel(-e.Delta.X);
    }

    void Tap()
    {
        if (!hasDrag) UI3DCameraController.Instance?.PlayModelAnim();
        hasDrag = false;
    }
}
