using System;
using Engine.Ui;

namespace DravGame;

/// <summary>Shows whether it is day or night, with a half ring that empties until the next change.</summary>
public sealed class UIDayNightMonitor : BattlePanel
{
    public SceneObject DayObj = null!, NightObj = null!;
    public Image DayCd = null!, NightCd = null!;
    public SceneObject EffectDayToNight = null!, EffectNightToDay = null!;

    /// <summary>Seconds before the change of day and night at which the effect for it plays.</summary>
    public float SwitchEffectPreTime = 0.5f;

    DayAndNight? dayAndNight;

    /// <summary>Whether the effect for the next change of day and night has already been played.</summary>
    bool hasSwitched;

    protected override EventHandlers Heard => field ??= new(this)
    {
        { BattleEvents.InBattleDayNightSwitch, _ => hasSwitched = false },
    };

    public override void OnCreated()
    {
        base.OnCreated();
        EffectDayToNight.Active = EffectNightToDay.Active = hasSwitched = false;
    }

    public override void OnFrame()
    {
        dayAndNight = dayAndNight.Live() ?? MapDataHolder.Instance.Live()?.GetMapEvent<DayAndNight>(EventType.DayAndNight);
        if (dayAndNight is not { } time) return;
        bool isNight = time.CurDayOrNight == DayAndNight.DayOrNight.Night;
        DayObj.Active = !isNight;
        NightObj.Active = isNight;
        (isNight ? NightCd : DayCd).FillAmount = Math.Clamp(1 - time.CurSubScale.ToFloat, 0, 1) * 0.5f;
        if (hasSwitched || time.CurSubLeftTime.ToFloat >= SwitchEffectPreTime) return;
        PlaySwitchEffect(!isNight);
        hasSwitched = true;
    }

    /// <param name="dayOrNight">True when the day ends, false when the night ends.</param>
    public void PlaySwitchEffect(bool dayOrNight)
    {
        EffectDayToNight.Active = dayOrNight;
        EffectNightToDay.Active = !dayOrNight;
    }
}
