using DravGame;

namespace Game.Tests.Battle;

/// <summary>An engine whose systems a test can exchange on their way in.</summary>
public class MatchEngine : BattleEngine
{
    /// <summary>Instead of those of the map's mode.</summary>
    public BaseMapScript? Rules { get; set; }

    protected sealed override void AddSubSystem(IBattleSystem? system)
    {
        // Only the rules may be missing: a bare map names no mode.
        if (system is null or BaseMapScript)
        {
            system = MapScript = Rules ?? MapScript ?? new EmptyMapScript();
            MapScript.SpawnLogic ??= new GameLogicCharacterSpawner(this);
        }
        base.AddSubSystem(Exchange(system));
    }

    protected virtual IBattleSystem Exchange(IBattleSystem system) => system;
}
