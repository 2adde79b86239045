namespace DravGame;

/// <summary>Points out a stick or button until the player has used it, with any device.</summary>
public sealed class ControlHint : SceneComponent
{
    /// <summary>Slot of the skill whose control is pointed out; 0 for the stick for walking.</summary>
    public int slot;

    /// <summary>On a touch screen, touching the stick or button is enough to end the hint.</summary>
    public override void OnEnabled() => Object.Get<ShowNewbieUI>()?.ShowUI((ShowNewbieUI.NewbieUIType)slot);

    public override void OnFrame()
    {
        if (BattleEngine.Current?.GetFocusedCharacter() is not { } hero || NewbieTutorialUI.instance.Live() is not { } lesson) return;
        if (slot == 0 ? !hero.MoveComp.IsWalking : hero.CurrentSkill?.Slot != slot) return;
        switch (slot)
        {
            case 0: lesson.SwitchToRealLeftStick(); break;
            case 1: lesson.SwitchToRealSkill0(); break;
            case 2: lesson.SwitchToRealSkill1(); break;
            case 3: lesson.SwitchToRealSkill2(); break;
            default: lesson.SwitchToRealSkill3(); break;
        }
    }
}
