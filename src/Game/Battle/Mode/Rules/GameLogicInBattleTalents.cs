namespace DravGame;

/// <summary>The talents that a player chooses from in a match.</summary>
public partial class GameLogicInBattleTalents : GameLogicBase
{
    /// <summary>By level.</summary>
    public TalentRecord?[]? GetTalents(int playerIndex) => null;

    public bool IsUnlocked(int playerIndex, int level) => false;
    public void AttachTalent(Character target, int level, int buffID) { }
}
