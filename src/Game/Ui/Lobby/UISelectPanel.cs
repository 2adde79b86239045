using System;
using Engine.Ui;

namespace DravGame;

/// <summary>Dragging on it turns the hero that the lobby shows; a tap makes the hero move.</summary>
public sealed class UISelectPanel : SceneComponent, IDrag
{
    /// <summary>Less is a tap with an unsteady hand.</summary>
    const float ShortestDrag = 0.5f;

    public bool CanbeDrag = true, CanbeClick = true;

    InputHandler? input;
    bool hasDrag;

    /// <summary>Listens from the first showing on, only once however often it is shown.</summary>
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
