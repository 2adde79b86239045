using System;

namespace DravGame;

/// <summary>
/// Plays the ceremonies of a match at their times: a start effect, a countdown and an end effect. All clients reach a stage in
/// the same frame, but ceremonies never touch the simulation: this class only raises events for a panel.
/// </summary>
public sealed partial class BattleProcess : BattleSystemBase
{
    /// <summary>Timers of the ceremonies, separate from those of the match, which must run alike on clients that show no ceremony.</summary>
    readonly FixedTimerMgr timers = new();

    /// <summary>Match time in seconds.</summary>
    public VFixedPoint EngineTime => VFixedPoint.Create(Engine.Ticks) * Engine.Dt;

    public override void OnInit(BattleEngine engine)
    {
        base.OnInit(engine);
        InitBattleCeremony();
    }

    public override void OnUpdate(VFixedPoint dt) => timers.OnUpdate(dt);

    /// <summary>Sets a timer for each ceremony (start effect, countdown and end effect) that the mode's table row lists.</summary>
    public void InitBattleCeremony()
    {
        int mode = Engine.MapConfig?.MapMode ?? 0;
        if (TableMapUIScriptable.Get()?.GetData(mode) is not { } rules)
        {
            MDebug.LogError("Error MapUI ID : " + mode);
            return;
        }
        for (int i = 0; i < Math.Min(rules.Ceremony_List.Length, rules.Ceremony_Time.Length); i++)
        {
            if (rules.Ceremony_List[i] > 0) Schedule(CreateCeremony(rules.Ceremony_List[i], rules.Ceremony_Time[i]));
        }
    }

    /// <summary>Plays a ceremony (start effect, countdown and end effect) at once.</summary>
    public void PlayCeremony(int id) => Begin(CreateCeremony(id, 0));

    static CeremonyCfgItem CreateCeremony(int id, int startTime)
    {
        var ceremony = new CeremonyCfgItem { CfgID = id, startTime = startTime };
        if (TableMapCeremonyScriptable.Get()?.GetData(id) is not { } row)
        {
            MDebug.LogError("can not fount CeremonyCfg : " + id);
            return ceremony;
        }
        ceremony.startEffect = new EffectItem { audioPath = row.Start_AudioPath, duration = row.Start_Duration };
        ceremony.countDown = new CountDownItem { duration = row.CountDown_Duration };
        ceremony.endEffect = new EffectItem { audioPath = row.End_AudioPath, duration = row.End_Duration };
        return ceremony;
    }

    /// <summary>Sets the timer that starts a ceremony. Ceremonies whose time has passed are skipped.</summary>
    void Schedule(CeremonyCfgItem ceremony)
    {
        VFixedPoint delay = VFixedPoint.Create(ceremony.startTime) - EngineTime;
        if (delay >= VFixedPoint.Zero) timers.SetTimer(delay, () => Begin(ceremony));
    }

    void Begin(CeremonyCfgItem ceremony)
    {
        Announce(CeremonyMsgType.Init, ceremony);
        if (ceremony.isInitUI) PlayStartEffect(ceremony);
    }

    void PlayStartEffect(CeremonyCfgItem ceremony)
    {
        if (!ceremony.startEffect.IsValid)
        {
            CountDown(ceremony);
            return;
        }
        Announce(CeremonyMsgType.Open_StartEffect, ceremony);
        ceremony.timer = timers.SetTimer(VFixedPoint.Create(ceremony.startEffect.duration), () =>
        {
            Announce(CeremonyMsgType.Close_StartEffect, ceremony);
            CountDown(ceremony);
        });
    }

    void CountDown(CeremonyCfgItem ceremony)
    {
        if (ceremony.countDown.duration < 1)
        {
            PlayEndEffect(ceremony);
            return;
        }
        ceremony.countDown.curTime = ceremony.countDown.duration;
        Announce(CeremonyMsgType.UpdateCountDown, ceremony);
        ceremony.timer = timers.SetTimer(VFixedPoint.One, () => CountOn(ceremony), VFixedPoint.One, true);
    }

    /// <summary>Called every second of a ceremony's countdown. When it reaches 0, the ceremony's end effect starts.</summary>
    void CountOn(CeremonyCfgItem ceremony)
    {
        if (--ceremony.countDown.curTime >= 0) Announce(CeremonyMsgType.UpdateCountDown, ceremony);
        if (ceremony.countDown.curTime >= 1) return;
        timers.Clear(ref ceremony.timer);
        PlayEndEffect(ceremony);
    }

    void PlayEndEffect(CeremonyCfgItem ceremony)
    {
        if (!ceremony.endEffect.IsValid) return;
        Announce(CeremonyMsgType.Open_EndEffect, ceremony);
        ceremony.timer = timers.SetTimer(VFixedPoint.Create(ceremony.endEffect.duration),
            () => Announce(CeremonyMsgType.Close_EndEffect, ceremony));
    }

    static void Announce(CeremonyMsgType stage, CeremonyCfgItem ceremony) =>
        BattleEvents.PlayBattleCeremony.Trigger(stage, ceremony);
}
