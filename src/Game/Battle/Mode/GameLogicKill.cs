namespace DravGame;

/// <summary>Counts who has killed whom.</summary>
public partial class GameLogicKill : GameLogicBase
{
    /// <summary>Of heroes by heroes, in the whole match.</summary>
    public int m_TotalKillCount { get; private set; }
}
