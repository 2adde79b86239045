using Engine.Ui;

namespace DravGame;

/// <summary>Dragging on it turns the hero that the lobby shows.</summary>
public sealed class ModelTurner : SceneComponent, IDrag, IPointerClick
{
    const float DegreesAPixel = 0.5f;

    public void OnDrag(PointerEvent e) => DravUIManager.Ins.RotateModel(-e.Delta.X * DegreesAPixel);
    public void OnPointerClick(PointerEvent e) => UI3DCameraController.GetInst()?.PlayModelAnim();
}
