using System.Collections.Generic;

namespace DravGame;

/// <summary>A door that opens at given times of the match.</summary>
public sealed partial class TimeTrigDoorArea : TrigDoorArea
{
    /// <summary>Number of frames until the next opening, for a door that does not open again.</summary>
    const long Never = 999999;

    /// <summary>Times at which the door opens, in seconds from the start of the match.</summary>
    public int[] KeyTimes = [];

    readonly List<long> keyTicks = [];
    bool isKeyTick;

    public override bool IsCanTrig() => isKeyTick;
    public override AreaType GetAreaType() => AreaType.TimeTrigDoor;

    public override void Init(BattleEngine engine)
    {
        base.Init(engine);
        InitKeyTime(engine.Dt);
    }

    public void InitKeyTime(VFixedPoint dt)
    {
        if (keyTicks.Count == KeyTimes.Length) return;
        keyTicks.Clear();
        VFixedPoint ticksPerSecond = VFixedPoint.One / dt;
        foreach (int time in KeyTimes) keyTicks.Add((ticksPerSecond * time).ToInt);
    }

    public override void Tick(VFixedPoint dt)
    {
        long left = TicksToKey(Engine?.Ticks ?? 0);
        isKeyTick = left == 0;
        base.Tick(dt);
        this.CallSafely(static (door, dt, left) => door.Swing(dt, left), dt, isKeyTick ? Never : left);
    }

    /// <summary>Returns the ticks until the door opens at the next of its listed times.</summary>
    long TicksToKey(long now)
    {
        for (int i = 0; i < keyTicks.Count; i++)
        {
            if (now <= keyTicks[i]) return keyTicks[i] - now;
        }
        return Never;
    }
}
