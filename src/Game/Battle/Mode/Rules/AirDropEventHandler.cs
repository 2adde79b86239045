namespace DravGame;

/// <summary>Drops crates at the times that the map lists.</summary>
public sealed class AirDropEventHandler : GameLogicBase
{
    public AirDropEventHandler(BattleEngine engine) => Engine = engine;
}
