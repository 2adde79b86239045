namespace DravGame;

/// <summary>Opens a page of advice in the world before the player's own hero.</summary>
public sealed partial class ScreenGuideTriggerArea : BaseArea
{
    public override AreaType GetAreaType() => AreaType.ScreenGuideTrig;

    public override void OnEnter(Character character)
    {
        if (character.PlayerIndex == character.Engine.MyPlayerIndex) this.CallSafely(static area => area.OpenGuide());
    }

    public override void OnExit(Character character)
    {
        if (character.PlayerIndex == character.Engine.MyPlayerIndex) this.CallSafely(static area => area.CloseGuide());
    }
}
