using Engine.Ui;

namespace DravGame;

/// <summary>Icon for a level with talents. The panel that contains the icon lights it when the talents of that level are awake.</summary>
public sealed class UITalentBrief : SceneComponent
{
    public Image? Icon;
    public SceneObject? FxLocked, FxUnlocked, FxSelected;
    public KeyButton? BtnSelect;
}
