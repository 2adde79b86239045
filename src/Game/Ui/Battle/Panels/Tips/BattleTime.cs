using System;
using System.Globalization;
using Engine.Motion;
using Engine.Ui;

namespace DravGame;

/// <summary>The clock of the match. It counts up, or down if the map says so.</summary>
public sealed class BattleTime : BattlePanel
{
    const int EarlyWarning = 2808, LastWarning = 2809, LastSeconds = 31;

    static readonly Colour WarnGradientColor = new(1, 0, 0), GradientColor = Colour.White;

    public Text Text_Time = null!;
    public Text? Text_ExtraTime, Text_WarningTime, Text_WarningTime02;
    public SceneObject? WarningTimePanel;

    /// <summary>Animation of the clock that plays in each of the last seconds of the match.</summary>
    public ClipPlayer? CountdownAnim;

    BattleEngine? engine;
    int tickTime = -1;

    public override Action[] Rehearsal => [() => TimerOn(107), () => TimerOn(59), PlayCountdown];

    public override void OnCreated()
    {
        base.OnCreated();
        engine = Match;
        if (Text_ExtraTime is not null) Text_ExtraTime.Object.Active = false;
    }

    public override void OnDestroyed()
    {
        base.OnDestroyed();
        engine = null;
    }

    public override void OnFrame()
    {
        if (engine is null) return;
        int elapsed = (int)(engine.Dt * engine.Ticks).ToInt;
        if (elapsed == tickTime) return;
        tickTime = elapsed;
        if (engine.MapScript.MapUIConfig is not { IsCountDown: true })
        {
            TimerOn(elapsed);
            return;
        }
        int left = (int)engine.MapScript.GetLeftTime();
        TimerOn(left);
        if (left <= engine.MapConfig.CountDownEffStart) PlayCountdown();
    }

    public void TimerOn(int time)
    {
        string shown = string.Create(CultureInfo.InvariantCulture, $"{time / 60:D2}:{time % 60:D2}");
        Text_Time.Content = shown;
        if (engine is not { Mode: LevelMode.IO or LevelMode.Rank }) return;
        if (time is >= 117 and <= 120 or >= 57 and <= 60) Warn(Fill(EarlyWarning, shown), "");
        else if (time < LastSeconds)
        {
            Warn("", Fill(LastWarning, shown));
            Text_Time.Colour = WarnGradientColor;
        }
        else
        {
            if (WarningTimePanel is not null) WarningTimePanel.Active = false;
            Text_Time.Colour = GradientColor;
        }
    }

    void PlayCountdown()
    {
        if (CountdownAnim.Live() is not { } animation) return;
        animation.IsEnabled = true;
        animation.Object.Restart();
    }

    static string Fill(int text, string time) => StringMgr.GetStrByID(eStringTypeEnum.UI, text).Replace("#Time#", time);

    void Warn(string early, string last)
    {
        if (WarningTimePanel is not null) WarningTimePanel.Active = true;
        if (Text_WarningTime is not null) Text_WarningTime.Content = early;
        if (Text_WarningTime02 is not null) Text_WarningTime02.Content = last;
    }
}
