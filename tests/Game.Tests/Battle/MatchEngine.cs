using DravGame;

namespace Game.Tests.Battle;

/// <summary>An engine whose systems a test can replace by overriding <see cref="Exchange"/>.</summary>
public class MatchEngine : BattleEngine
{
    /// <summary>Rules to use in place of those of the map's mode. Null: the mode's own.</summary>
    public BaseMapScript? Rules { get; set; }

    protected sealed override void AddSubSystem(IBattleSystem? system)
    {
        // The engine passes null in place of the rules when the map has no mode.
        if (system is null or BaseMapScript)
        {
            system = MapScript = Rules ?? MapScript ?? new EmptyMapScript();
            MapScript.SpawnLogic ??= new GameLogicCharacterSpawner(this);
        }
        base.AddSubSystem(Exchange(system));
    }

    protected virtual IBattleSystem Exchange(IBattleSystem system) => system;
}
