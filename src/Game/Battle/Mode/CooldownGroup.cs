namespace DravGame;

/// <summary>A cool-down in logic frames. A new object counts as finished.</summary>
public sealed class CooldownGroup
{
    public int ExpireTick, StartTick;

    /// <param name="cooldownTime">Length of the cool-down in seconds.</param>
    public void Reset(BattleEngine engine, VFixedPoint cooldownTime)
    {
        StartTick = engine.Ticks;
        ExpireTick = StartTick + (int)(cooldownTime / engine.Dt).ToInt;
    }

    public bool IsCooldownFinish(BattleEngine engine) => engine.Ticks >= ExpireTick;

    /// <summary>
    /// Returns the share of the cool-down that is left, from 1 down to 0, for display. Returns 0 in the very frame in which the cool-down starts.
    /// </summary>
    public float GetNormalizedCooldown(BattleEngine engine) => engine.Ticks >= ExpireTick || engine.Ticks <= StartTick
        ? 0
        : 1 - (engine.Ticks - StartTick) / (float)(ExpireTick - StartTick);
}
