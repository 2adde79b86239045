using DravGame.Framework;
using Engine.Platform;
using Engine.Running;
using Engine.Visuals;

namespace DravGame;

/// <summary>Settings of the player. The table of device settings has a row for most of them, with the value here plus 1 as id.</summary>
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
/// The player's settings. Changes take effect at once, but are stored only by <see cref="SaveConfig"/>. A new setting needs a line in
/// <see cref="eSettingType"/> and in settingInfos, and a row with a <see cref="SettingRow"/> in the template of a menu, such as
/// BattleSettingPanel.xml.
/// </summary>
public sealed partial class GameSetting : Singleton<GameSetting>
{
    const int EnoughMegabytes = 2048;

    /// <summary>Seconds over which the frame rate is averaged while the finest models are in use.</summary>
    const float LOW_TIME = 5;

    /// <summary>Average frame rate below which coarser models are used.</summary>
    const float LOW_FPS = 20;

    /// <summary>Seconds over which the frame rate is averaged while coarser models are in use.</summary>
    const float HEIGH_TIME = 15;

    /// <summary>Average frame rate above which the finest models are used again.</summary>
    const float HIGHT_FPS = 25;

    /// <summary>The settings, indexed by <see cref="eSettingType"/>.</summary>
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

    /// <summary>Whether cameras keep a depth texture.</summary>
    public bool RenderDepth;

    /// <summary>Volume of the music, from 0, almost silent, to 3.</summary>
    public int IBGM { get => Get(eSettingType.ST_BGM); set => Set(eSettingType.ST_BGM, value); }

    /// <summary>Volume of the sound effects, from 0, almost silent, to 3.</summary>
    public int ISE { get => Get(eSettingType.ST_SE); set => Set(eSettingType.ST_SE, value); }

    /// <summary>Render quality that the player has chosen, 0 to 2; added to the performance level of the device.</summary>
    public int IRenderLevel { get => Get(eSettingType.ST_RENDER); set => Set(eSettingType.ST_RENDER, value); }

    /// <summary>Frame rate: 1 for 30 frames per second, else 60.</summary>
    public int IFPSRate { get => Get(eSettingType.ST_FPS_RATE); set => Set(eSettingType.ST_FPS_RATE, value); }

    /// <summary>Resolution: 0 limits the width in which the world is drawn, other values do not.</summary>
    public int IHDMode { get => Get(eSettingType.ST_HDMODE); set => Set(eSettingType.ST_HDMODE, value); }

    /// <summary>True when setting <see cref="IHDMode"/> to 0 would lower the resolution.</summary>
    public bool HasSparePixels => IHDMode != 0 && Screen.Width > HDSettingInfo.LimitScreenWidth;

    public int IVibrate { get => Get(eSettingType.ST_VIBRATE); set => Set(eSettingType.ST_VIBRATE, value); }
    public int ITapic { get => Get(eSettingType.ST_TAPIC); set => Set(eSettingType.ST_TAPIC, value); }

    /// <summary>How a tap on a weapon stick chooses its target: 1 the nearest, 2 the one with the lowest health, 4 the one most nearly ahead.</summary>
    public int IShoot { get => Get(eSettingType.ST_SHOOT); set => Set(eSettingType.ST_SHOOT, value); }

    public int IAssistAimOpen { get => Get(eSettingType.ST_ASSIST_AIM_OPEN); set => Set(eSettingType.ST_ASSIST_AIM_OPEN, value); }

    /// <summary>Position of the weapon stick: 0 appears under the finger, 1 is fixed.</summary>
    public int IJoystickPos { get => Get(eSettingType.ST_JOYSTICK_POS); set => Set(eSettingType.ST_JOYSTICK_POS, value); }

    /// <summary>Characters that a tap on a weapon stick can choose as its target: 1 for players only, other values for all.</summary>
    public int IIsAimNoHero { get => Get(eSettingType.ST_ISAIM_NOHERO); set => Set(eSettingType.ST_ISAIM_NOHERO, value); }

    public int IDragSensibility { get => Get(eSettingType.ST_DRAG_SENSIBILITY); set => Set(eSettingType.ST_DRAG_SENSIBILITY, value); }

    /// <summary>Render quality in use, 0 to 4. Setting it does not change the player's choice in <see cref="IRenderLevel"/>.</summary>
    public int IRealRenderLevel { get => Render.GetRealRenderLevel(); set => Render.SetRealRenderLevel(value); }

    public float IScreenScale => ((HDSettingInfo)settingInfos[(int)eSettingType.ST_HDMODE]).GetScale();
    public int ITapicSupport => settingInfos[(int)eSettingType.ST_TAPIC].GetSupportValue();

    RenderSettingInfo Render => (RenderSettingInfo)settingInfos[(int)eSettingType.ST_RENDER];

    /// <summary>Loads and applies the settings when the client starts.</summary>
    public void ApplicationSettings()
    {
        IsDeviceTooLow = Loop.BackEnd.Facts.MemoryMegabytes < EnoughMegabytes;
        LoadConfig();
        Clock.Scale = 1;
        // Saves the changes of a settings panel that is still open when the client quits.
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

    /// <summary>Switches to coarser models when the frame rate is low, and back when it has recovered.</summary>
    /// <param name="deltaTime">Real seconds since the last call.</param>
    /// <param name="framesPerSecond">Average frame rate since the last call.</param>
    public void Update(float deltaTime, float framesPerSecond)
    {
        if (Quality.FinestModel == 0 && low.Add(deltaTime, framesPerSecond, LOW_TIME) < LOW_FPS) UseFinestModel(1);
        if (Quality.FinestModel == 1 && high.Add(deltaTime, framesPerSecond, HEIGH_TIME) > HIGHT_FPS) UseFinestModel(0);
    }

    /// <summary>Sets the finest model detail in use. At the highest quality, this also switches the cloth of the simpler models on or off.</summary>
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

        /// <summary>Adds a measured frame rate. Returns the average when enough seconds have been measured, and begins anew; else null.</summary>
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
