using DravGame.Framework;
using Engine.Platform;
using Engine.Running;
using Engine.Visuals;

namespace DravGame;

/// <summary>Most have a row among the device settings, which count from 1.</summary>
public enum eSettingType
{
    ST_BGM,
    ST_SE,
    ST_RENDER,
    ST_FPS_RATE,
    ST_HDMODE,
    ST_VIBRATE,
    ST_TAPIC,
    ST_SHOOT,
    ST_ASSIST_AIM_OPEN,
    ST_JOYSTICK_POS,
    ST_ISAIM_NOHERO,
    ST_DRAG_SENSIBILITY,
}

/// <summary>
/// What the player has set. It takes effect at once, and stays once it is saved. A new setting needs a line in <see cref="eSettingType"/> and in
/// settingInfos, and a row with a <see cref="SettingRow"/> in the template of a menu, such as BattleSettingPanel.xml.
/// </summary>
public sealed partial class GameSetting : Singleton<GameSetting>
{
    const int EnoughMegabytes = 2048;

    // Seconds over which the frame rate is looked at, and the rates that call for coarser and for finer models.
    const float LOW_TIME = 5, LOW_FPS = 20, HEIGH_TIME = 15, HIGHT_FPS = 25;

    /// <summary>By <see cref="eSettingType"/>.</summary>
    readonly SettingInfo[] settingInfos =
    [
        new BGMSettingInfo(),
        new SESettingInfo(),
        new RenderSettingInfo(),
        new FPSRateSettingInfo(),
        new HDSettingInfo(),
        new SettingInfo(eSettingType.ST_VIBRATE),
        new TapicSettingInfo(),
        new ShootSettingInfo(),
        new AssistAimOpenSettingInfo(),
        new JoystickPosSettingInfo(),
        new IsAimNoHeroSettingInfo(),
        new DragSensibilitySettingInfo(),
    ];

    RateWindow low, high;

    public bool IsDeviceTooLow { get; set; }

    /// <summary>Cameras keep how far away everything is.</summary>
    public bool RenderDepth;

    /// <summary>Volumes: 0 hardly anything, 3 full.</summary>
    public int IBGM { get => Get(eSettingType.ST_BGM); set => Set(eSettingType.ST_BGM, value); }
    public int ISE { get => Get(eSettingType.ST_SE); set => Set(eSettingType.ST_SE, value); }

    /// <summary>0 to 2, on top of what the device can do.</summary>
    public int IRenderLevel { get => Get(eSettingType.ST_RENDER); set => Set(eSettingType.ST_RENDER, value); }

    /// <summary>1: half the frames.</summary>
    public int IFPSRate { get => Get(eSettingType.ST_FPS_RATE); set => Set(eSettingType.ST_FPS_RATE, value); }

    /// <summary>0: fewer pixels.</summary>
    public int IHDMode { get => Get(eSettingType.ST_HDMODE); set => Set(eSettingType.ST_HDMODE, value); }

    /// <summary>Fewer would be drawn with <see cref="IHDMode"/> at 0.</summary>
    public bool HasSparePixels => IHDMode != 0 && Screen.Width > HDSettingInfo.LimitScreenWidth;

    public int IVibrate { get => Get(eSettingType.ST_VIBRATE); set => Set(eSettingType.ST_VIBRATE, value); }
    public int ITapic { get => Get(eSettingType.ST_TAPIC); set => Set(eSettingType.ST_TAPIC, value); }

    /// <summary>By what a tap chooses its target: 1 nearest, 2 lowest health, 4 most nearly ahead.</summary>
    public int IShoot { get => Get(eSettingType.ST_SHOOT); set => Set(eSettingType.ST_SHOOT, value); }

    public int IAssistAimOpen { get => Get(eSettingType.ST_ASSIST_AIM_OPEN); set => Set(eSettingType.ST_ASSIST_AIM_OPEN, value); }

    /// <summary>0: the weapon's stick comes to the finger. 1: it stays.</summary>
    public int IJoystickPos { get => Get(eSettingType.ST_JOYSTICK_POS); set => Set(eSettingType.ST_JOYSTICK_POS, value); }

    /// <summary>1: a tap aims at players alone.</summary>
    public int IIsAimNoHero { get => Get(eSettingType.ST_ISAIM_NOHERO); set => Set(eSettingType.ST_ISAIM_NOHERO, value); }

    public int IDragSensibility { get => Get(eSettingType.ST_DRAG_SENSIBILITY); set => Set(eSettingType.ST_DRAG_SENSIBILITY, value); }

    /// <summary>What is drawn now, 0 to 4. Set here, it leaves the player's choice as it is.</summary>
    public int IRealRenderLevel { get => Render.GetRealRenderLevel(); set => Render.SetRealRenderLevel(value); }

    public float IScreenScale => ((HDSettingInfo)settingInfos[(int)eSettingType.ST_HDMODE]).GetScale();
    public int ITapicSupport => settingInfos[(int)eSettingType.ST_TAPIC].GetSupportValue();

    RenderSettingInfo Render => (RenderSettingInfo)settingInfos[(int)eSettingType.ST_RENDER];

    /// <summary>Called once in each run of the client.</summary>
    public void ApplicationSettings()
    {
        IsDeviceTooLow = Loop.BackEnd.Facts.MemoryMegabytes < EnoughMegabytes;
        LoadConfig();
        Clock.Scale = 1;
        // Of a panel that is still open then.
        Loop.Ending -= SaveConfig;
        Loop.Ending += SaveConfig;
    }

    public void LoadConfig()
    {
        foreach (SettingInfo setting in settingInfos) setting.Load();
    }

    public void SaveConfig()
    {
        foreach (SettingInfo setting in settingInfos) setting.Save();
        Preferences.Flush();
    }

    public void ResetConfig()
    {
        foreach (SettingInfo setting in settingInfos) setting.Reset();
        Preferences.Flush();
    }

    /// <summary>Coarser models while the device cannot keep up, finer ones when it can again.</summary>
    /// <param name="deltaTime">Real seconds since the last call.</param>
    /// <param name="framesPerSecond">Over these.</param>
    public void Update(float deltaTime, float framesPerSecond)
    {
        if (Quality.FinestModel == 0 && low.Add(deltaTime, framesPerSecond, LOW_TIME) < LOW_FPS) UseFinestModel(1);
        if (Quality.FinestModel == 1 && high.Add(deltaTime, framesPerSecond, HEIGH_TIME) > HIGHT_FPS) UseFinestModel(0);
    }

    /// <summary>Where everything is drawn, hair and cloth of the plainer models stand still as well.</summary>
    void UseFinestModel(int finest)
    {
        Quality.FinestModel = finest;
        if (IRealRenderLevel == RenderSettingInfo.Highest) ClothManager.LowPolyActorEnabled = finest == 0;
    }

    public int Get(eSettingType type) => settingInfos[(int)type].GetValue();
    public void Set(eSettingType type, int value) => settingInfos[(int)type].SetValue(value);

    struct RateWindow
    {
        float time, sum;
        int count;

        /// <summary>The average once the window is full, which begins a new one. Null before that.</summary>
        public float? Add(float seconds, float rate, float length)
        {
            time += seconds;
            sum += rate;
            count++;
            if (time <= length) return null;
            float average = sum / count;
            this = default;
            return average;
        }
    }
}
