namespace DravGame;

/// <summary>Rewards those who strike unseen.</summary>
public partial class GameLogicSneak : GameLogicBase
{
    /// <summary>The buff of whoever strikes unseen.</summary>
    public int SneakBuffId;

    public bool CanSneak(Character caster, Character victim) => false;
}
