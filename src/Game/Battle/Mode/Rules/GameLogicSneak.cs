namespace DravGame;

/// <summary>Rewards those who strike unseen.</summary>
public partial class GameLogicSneak : GameLogicBase
{
    public bool CanSneak(Character caster, Character victim) => false;
}
