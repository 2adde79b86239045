using Engine.Ui;

namespace DravGame;

/// <summary>The stone of a level with talents. Its panel lights the stone when the talents of that level are awake.</summary>
public sealed class UITalentBrief : SceneComponent
{
    public Image? Icon;
    public SceneObject? FxLocked, FxUnlocked, FxSelected;
    public KeyButton? BtnSelect;
}
