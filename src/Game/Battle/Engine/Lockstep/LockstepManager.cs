namespace DravGame;

/// <summary>Drives the match of the battle scene from rendered frame to rendered frame.</summary>
public partial class LockstepManager : SceneComponent
{
    /// <summary>Nothing while no battle scene is loaded.</summary>
    public static LockstepManager? Instance { get; set; }

    readonly BattleEngine battleEngine = null!;
    readonly BattleLogger? logger = null;

    public static BattleEngine? GetBattleEngine() => Instance?.battleEngine;

    /// <summary>Kept in debug matches only.</summary>
    public static BattleLogger? GetLogger() => Instance?.logger;
}
