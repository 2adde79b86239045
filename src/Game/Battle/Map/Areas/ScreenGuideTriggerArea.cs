namespace DravGame;

/// <summary>Area that opens a page of advice in the world when the player's own hero enters.</summary>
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
