namespace DravGame;

/// <summary>AI of computer heroes in matches with three camps. They also hunt enemies out of sight.</summary>
public sealed class OverThrowHeroAI : TeamBattleHeroAI
{
    public OverThrowHeroAI(Character owner) : base(owner) => SearchPathTarget.SetUseView(false);
}
