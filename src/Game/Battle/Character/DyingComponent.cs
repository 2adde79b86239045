namespace DravGame;

/// <summary>A downed hero, who bleeds out unless a team-mate comes.</summary>
public partial class DyingComponent(Character owner) : CharComponent(owner, CharComponent.ComponentType.OutOfBattleCheck)
{
    public void StopBeRevive(bool isFinished) { }
}
