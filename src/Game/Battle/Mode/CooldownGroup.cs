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

    /// <summary>Returns the part of the cool-down that is left, from 1 to 0, for display. In the frame in which the cool-down starts it is 0, too.</summary>
    public float GetNormalizedCooldown(BattleEngine engine) => engine.Ticks >= ExpireTick || engine.Ticks <= StartTick
        ? 0
        : 1 - (engine.Ticks - StartTick) / (float)(ExpireTick - StartTick);
}
