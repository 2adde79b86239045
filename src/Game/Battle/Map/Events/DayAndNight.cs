namespace DravGame;

/// <summary>Divides a match into days and nights. All characters see less at night.</summary>
public sealed partial class DayAndNight : BaseMapEvent
{
    public enum DayOrNight { Day, Night, Num }

    const int DefaultDuration = 60;

    /// <summary>Seconds that a day lasts.</summary>
    public float DayDuration;

    /// <summary>Seconds that a night lasts.</summary>
    public float NightDuration;

    /// <summary>Seconds of the first day that are over when the match begins.</summary>
    public float StartTime;

    /// <summary>Factor for the characters' range of sight at night.</summary>
    public float NightVRangeScale = 1;

    /// <summary>Factor for the monsters' range of sight at night.</summary>
    public float MonsterNightVRangeScale = 1;

    /// <summary>Seconds for which monsters that attack only when provoked wait at night before they strike back.</summary>
    public float MonsterNightAttackDelay;

    BattleEngine engine = null!;
    VFixedPoint dayDuration, nightDuration, startTime;
    VFixedPoint nightVRangeScale = VFixedPoint.One, monsterNightVRangeScale = VFixedPoint.One;

    /// <summary>Whether it is day or night. <see cref="DayOrNight.Num"/> before the first logic frame; characters then see only as far as at night.</summary>
    public DayOrNight CurDayOrNight { get; private set; } = DayOrNight.Num;

    /// <summary>Number of pairs of day and night that are over.</summary>
    public int CurDayCount { get; private set; }

    /// <summary>Seconds since the current day or night began.</summary>
    public VFixedPoint CurSubTime { get; private set; }

    /// <summary>Seconds left of the current day or night.</summary>
    public VFixedPoint CurSubLeftTime => CurDuration - CurSubTime;

    public VFixedPoint CurSubScale => CurSubTime / CurDuration;

    public VFixedPoint VRangeScale => CurDayOrNight == DayOrNight.Day ? VFixedPoint.One : nightVRangeScale;
    public VFixedPoint MonsterVRangeScale => CurDayOrNight == DayOrNight.Day ? VFixedPoint.One : monsterNightVRangeScale;
    public VFixedPoint MonsterAttackDelayInNight { get; private set; }

    VFixedPoint CurDuration => CurDayOrNight == DayOrNight.Day ? dayDuration : nightDuration;

    public override EventType GetEventType() => EventType.DayAndNight;

    public override void Init(BattleEngine engine)
    {
        this.engine = engine;
        dayDuration = Checked(DayDuration, DayDuration > 0, "DayDurationTime", DefaultDuration);
        nightDuration = Checked(NightDuration, NightDuration > 0, "NightDurationTime", DefaultDuration);
        startTime = Checked(StartTime, StartTime >= 0, "StartTime", 0);
        nightVRangeScale = VFixedPoint.Create(NightVRangeScale);
        monsterNightVRangeScale = VFixedPoint.Create(MonsterNightVRangeScale);
        MonsterAttackDelayInNight = VFixedPoint.Create(MonsterNightAttackDelay);
        (CurDayOrNight, CurDayCount, CurSubTime) = (DayOrNight.Num, 0, VFixedPoint.Zero);
    }

    public override void Tick(VFixedPoint dt)
    {
        DayOrNight before = CurDayOrNight;
        CalCurTime(dt * engine.Ticks, out int dayCount, out DayOrNight dayOrNight, out VFixedPoint subTime);
        (CurDayCount, CurDayOrNight, CurSubTime) = (dayCount, dayOrNight, subTime);
        if (dayOrNight == before) return;
        BattleEvents.InBattleDayNightSwitch.Trigger((int)dayOrNight);
        BattleEvents.InBattleGenerateGoldFire.Trigger();
    }

    /// <param name="time">Seconds since the match began.</param>
    public void CalCurTime(VFixedPoint time, out int dayCount, out DayOrNight dayOrNight, out VFixedPoint subTime)
    {
        VFixedPoint passed = time + startTime, cycle = dayDuration + nightDuration;
        dayCount = (int)(passed / cycle).ToInt;
        passed -= cycle * dayCount;
        dayOrNight = passed <= dayDuration ? DayOrNight.Day : DayOrNight.Night;
        subTime = dayOrNight == DayOrNight.Day ? passed : passed - dayDuration;
    }

    static VFixedPoint Checked(float value, bool isGood, string name, int instead)
    {
        if (isGood) return VFixedPoint.Create(value);
        MDebug.LogError($"DayAndNight Config {name} [{value}] error!!");
        return VFixedPoint.Create(instead);
    }
}
