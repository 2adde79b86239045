namespace DravGame;

/// <summary>One match.</summary>
public partial class BattleEngine
{
    /// <summary>The one source of chance in the tick.</summary>
    public Random RandomGenerator { get; internal set; } = null!;
}
