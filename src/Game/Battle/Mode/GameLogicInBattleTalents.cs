namespace DravGame;

/// <summary>The talents that a player chooses from in a match.</summary>
public partial class GameLogicInBattleTalents
{
    public bool IsUnlocked(int playerIndex, int level) => false;
    public void AttachTalent(Character target, int level, int buffID) { }
}
