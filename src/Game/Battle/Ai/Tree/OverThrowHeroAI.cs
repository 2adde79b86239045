namespace DravGame;

/// <summary>Hunts enemies whom nobody sees as well.</summary>
public sealed class OverThrowHeroAI : TeamBattleHeroAI
{
    public OverThrowHeroAI(Character owner) : base(owner) => SearchPathTarget.SetUseView(false);
}
