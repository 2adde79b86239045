using Engine.Ui;

namespace DravGame;

/// <summary>The stone of a level with talents. The panel that shows it lights it once the level is awake.</summary>
public sealed class UITalentBrief : SceneComponent
{
    public Image? Icon;
    public SceneObject? FxLocked, FxUnlocked, FxSelected;
    public KeyButton? BtnSelect;
}
