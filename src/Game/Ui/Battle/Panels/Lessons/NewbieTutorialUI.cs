namespace DravGame;

/// <summary>The sticks of the first lesson, which give way to the real ones.</summary>
public partial class NewbieTutorialUI : SceneComponent
{
    public void SwitchToRealLeftStick() { }
    public void SwitchToRealSkill0() { }
    public void SwitchToRealSkill1() { }
    public void SwitchToRealSkill2() { }
    public void SwitchToRealSkill3() { }
}
