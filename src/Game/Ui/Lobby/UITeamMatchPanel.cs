using System;
using System.Globalization;
using Engine.Ui;

namespace DravGame;

/// <summary>Shows the time that is left until 18:00 of the next day.</summary>
public sealed class UITeamMatchPanel : SceneComponent
{
    const int Evening = 18;

    public Text Text_CountTime = null!;

    DateTime targetTime;
    DelayedCall? counting;

    /// <summary>Returns the local time. Tests replace this.</summary>
    internal Func<DateTime> Now { get; set; } = static () => DateTime.Now;

    public override void OnEnabled()
    {
        targetTime = Now().Date.AddDays(1).AddHours(Evening);
        Count();
        counting = Later(1, Count, 1);
    }

    public override void OnDisabled() => counting?.Cancel();

    void Count()
    {
        TimeSpan left = targetTime - Now();
        Text_CountTime.Content = string.Create(CultureInfo.InvariantCulture, $"{left.Hours + left.Days * 24:D2}:{left.Minutes:D2}:{left.Seconds:D2}");
    }
}
