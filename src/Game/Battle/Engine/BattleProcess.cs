namespace DravGame;

/// <summary>Plays the ceremonies of a match at their times.</summary>
public sealed partial class BattleProcess : BattleSystemBase
{
    /// <summary>The match's time in seconds.</summary>
    public VFixedPoint EngineTime => VFixedPoint.Create(Engine.Ticks) * Engine.Dt;

    /// <summary>Plays one at once.</summary>
    public void PlayCeremony(int id) { }
}
