using System.Globalization;
using Engine.Ui;

namespace DravGame;

/// <summary>A label with a number that counts up to its final value.</summary>
public sealed class UIAutoGrowNum : SceneComponent
{
    /// <summary>Number of times in a second that the shown number grows by 1.</summary>
    public int speed = 10;

    /// <summary>Format of the label, with {0} for the number. Empty shows the number alone.</summary>
    public string format = "";

    public int targetVal, curVal;

    /// <summary>Label that shows the number; null for the one of this object.</summary>
    public Text? textUI;

    readonly TimerMgr timerMgr = new();

    public override void OnFrame()
    {
        if (timerMgr.GetCount() > 0) timerMgr.OnUpdate(Clock.FrameTime);
    }

    public void SetTargetVal(int target) => SetTargetVal(target, curVal, speed, format);
    public void ReBaseTarget(int target) => SetTargetVal(target, targetVal, speed, format);

    /// <param name="speed">Number of times in a second that the shown number grows by 1; 0 or less keeps the current speed.</param>
    public void SetTargetVal(int target, int start, int speed, string format)
    {
        textUI ??= Object.Get<Text>();
        if (textUI is null)
        {
            MDebug.LogError($"{Object.Name} don't have a Text Component!!");
            return;
        }
        if (speed > 0) this.speed = speed;
        (this.format, targetVal, curVal) = (format, target, start);
        Show();
        timerMgr.Clear();
        timerMgr.Wait(0, -1, 1f / this.speed, Grow);
    }

    void Grow()
    {
        if (curVal < targetVal) curVal++;
        if (curVal >= targetVal) timerMgr.Clear();
        Show();
    }

    void Show() => textUI!.Content = string.Format(CultureInfo.InvariantCulture, format == "" ? "{0}" : format, curVal);
}
