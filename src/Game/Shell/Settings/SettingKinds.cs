using System;
using DravGame.Framework;
using Engine.Platform;
using Engine.Running;
using Engine.Visuals;
using Kessbar;

namespace DravGame;

/// <summary>A volume.</summary>
public sealed class BGMSettingInfo(eSettingType type, MusicManager.eAudioType m_kType) : SettingInfo(type)
{
    public override void SetValue(int _iValue)
    {
        base.SetValue(_iValue);
        LuaHelper.GetMusicManager()?.SetVolume(m_kType, _iValue switch { 0 => 0.001f, 1 => 0.2f, 2 => 0.6f, _ => 1 });
    }
}

/// <summary>Half the frames leave a phone cool.</summary>
public sealed class FPSRateSettingInfo() : SettingInfo(eSettingType.ST_FPS_RATE)
{
    public override void SetValue(int _iValue)
    {
        base.SetValue(_iValue);
        Quality.FramesASecond = _iValue == 1 ? 30 : 60;
    }
}

/// <summary>Fewer pixels where the screen has more than the device can fill.</summary>
public sealed class HDSettingInfo() : SettingInfo(eSettingType.ST_HDMODE)
{
    internal const int LimitScreenWidth = 1280;

    /// <summary>Devices with this in their model's name always keep their size.</summary>
    public static string IgnoredModel = "";

    int defaultWidth, defaultHeight;
    float fScale = 1;

    public float GetScale() => fScale;

    public override void SetValue(int _iValue)
    {
        base.SetValue(_iValue);
        if (defaultWidth == 0 || defaultHeight == 0) (defaultWidth, defaultHeight) = (Screen.Width, Screen.Height);
        int width = _iValue == 0 ? Math.Min(LimitScreenWidth, defaultWidth) : defaultWidth;
        int height = defaultHeight * width / defaultWidth;
        fScale = width / (float)defaultWidth;
        if ((width, height) == (Screen.Width, Screen.Height) || IsHDIgnoreDevice(Loop.BackEnd.Facts.Model)) return;
        Loop.BackEnd.Ask(new HostRequest(HostWish.FullScreen, Width: width, Height: height));
    }

    public static bool IsHDIgnoreDevice(string deviceModel) => IgnoredModel != "" && deviceModel.Contains(IgnoredModel);
}

/// <summary>No device that the client runs on has it.</summary>
public sealed class TapicSettingInfo : SettingInfo
{
    public TapicSettingInfo() : base(eSettingType.ST_TAPIC) => m_iDefault = m_iSupport = 0;
}

public sealed class ShootSettingInfo : SettingInfo
{
    const int MostAhead = 4;

    public ShootSettingInfo() : base(eSettingType.ST_SHOOT) => m_iValue = MostAhead;
}
