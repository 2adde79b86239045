using System;
using System.Globalization;
using System.Text;
using Engine.Running;
using Engine.Ui;
using Kessbar;

namespace DravGame;

/// <summary>
/// A label that scripts use in one of two ways: as a clock in whole seconds, or to show the delay of the connection to the server in milliseconds, with a
/// picture of its quality.
/// </summary>
public sealed class UILuaTimer : SceneComponent
{
    const int LastSeconds = 10, Hour = 3600, Good = 100, Fair = 200;
    const float ClickPause = 5;
    const string Tick = "event:/UI/UI_counting down";

    static readonly Colour red = new(1, 0, 0);

    readonly StringBuilder time = new();
    DelayedCall? refresh, unlock;
    Image? Image_Button;
    float timeStamp;

    public Text Text_Time = null!;
    public Image Image_Ping_Dot = null!, Image_Ping_Line1 = null!, Image_Ping_Line2 = null!, Image_Ping_Line3 = null!;

    /// <summary>Pictures of a fair, a good, a missing and a bad connection, in this order. Each consists of four parts.</summary>
    public SceneObject[] wifiIcon = [];

    [NotSaved] public int TimerValue;

    /// <summary>Whether the clock counts up instead of down.</summary>
    [NotSaved] public bool ClockWise;

    [NotSaved] public bool begin, inClickCD;

    public override void OnFirstFrame() => Image_Button = Object.Get<Image>();

    public void StartClockTimer(int time, bool wise) => (TimerValue, ClockWise, begin) = (time, wise, true);

    /// <summary>Moves the clock by one second whenever at least one second has passed. A longer pause counts as one second, too.</summary>
    public override void OnFrame()
    {
        if (!begin || (timeStamp += Clock.FrameTime) < 1) return;
        timeStamp = 0;
        TimerValue = Math.Max(0, TimerValue + (ClockWise ? 1 : -1));
        time.Clear();
        if (TimerValue >= Hour) time.Append(CultureInfo.InvariantCulture, $"{TimerValue / Hour:D2}:");
        Text_Time.Content = time.Append(CultureInfo.InvariantCulture, $"{TimerValue % Hour / 60:D2}:{TimerValue % 60:D2}").ToString();
        if (!ClockWise) CountDown();
    }

    public void StartTCPPingMode() => refresh ??= Later(0, RefreshPing, every: 1);

    public void RefreshPing()
    {
        int ping = Math.Min(DravNetworkManager.Instance.TcpPing, GameConst.MaxPingObserved);
        bool isCutOff = !Loop.BackEnd.Facts.IsOnline && Deployment.Current.NeedsNetwork;
        var (colour, icon) = isCutOff ? ("ffffff", 2) : ping < Good ? ("6ed03b", 1) : ping < Fair ? ("f0d255", 0) : ("ff5b5b", 3);
        if (isCutOff) ping = GameConst.MaxPingObserved;
        Text_Time.Content = $"<color=#{colour}>{ping}ms</color>";
        if (icon < wifiIcon.Length) OnRefreshWifiStatus(wifiIcon[icon]);
    }

    public void OnRefreshWifiStatus(SceneObject obj)
    {
        Copy("Dot", Image_Ping_Dot);
        Copy("Line1", Image_Ping_Line1);
        Copy("Line2", Image_Ping_Line2);
        Copy("Line3", Image_Ping_Line3);

        void Copy(string part, Image to)
        {
            if (obj.Placement.Find(part)?.Object.Get<Image>() is { } from) to.Sprite = from.Sprite;
        }
    }

    public void ItemPopupPanel() => Util.CallMethod("ItemPopupCtrl", "RefreshLevelUpItem", []);

    /// <summary>Blocks further clicks on the clock for some seconds. Scripts check <see cref="inClickCD"/> before they react to a click.</summary>
    public void OnClickInCD()
    {
        inClickCD = true;
        if (unlock is not { IsPending: true }) unlock = Later(ClickPause, UnlockClickCD);
    }

    public void UnlockClickCD() => inClickCD = false;

    void CountDown()
    {
        if (TimerValue == LastSeconds)
        {
            Text_Time.Colour = red;
            if (Image_Button.Live() is { } ground) ground.Colour = red;
        }
        if (TimerValue is > 0 and <= LastSeconds) LuaHelper.GetMusicManager()?.PlayMusic(Tick, false);
        else if (TimerValue == 0) begin = false;
    }
}
