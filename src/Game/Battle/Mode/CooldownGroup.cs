namespace DravGame;

/// <summary>A cool-down in logic frames. A new one is over.</summary>
public sealed class CooldownGroup
{
    public int ExpireTick, StartTick;

    /// <param name="cooldownTime">Seconds.</param>
    public void Reset(BattleEngine engine, VFixedPoint cooldownTime)
    {
        StartTick = engine.Ticks;
        ExpireTick = StartTick + (int)(cooldownTime / engine.Dt).ToInt;
    }

    public bool IsCooldownFinish(BattleEngine engine) => engine.Ticks >= ExpireTick;

    /// <summary>For display: what is left, 1 to 0. In the frame of the reset it is 0 too.</summary>
    public float GetNormalizedCooldown(BattleEngine engine) => engine.Ticks >= ExpireTick || engine.Ticks <= StartTick
        ? 0
        : 1 - (engine.Ticks - StartTick) / (float)(ExpireTick - StartTick);
}
