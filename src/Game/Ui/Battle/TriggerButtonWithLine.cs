using Engine.Visuals;

namespace DravGame;

/// <summary>Fires the switch that the hero controls, and draws a line to it.</summary>
public sealed partial class TriggerButtonWithLine : SceneComponent
{
    public void SetIcon(Sprite icon) { }
    public void SetActive(bool setOn) { }
}
