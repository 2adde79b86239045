using System;
using DravGame.Framework;
using Engine.Running;
using Engine.Visuals;
using Kessbar;

namespace DravGame;

/// <summary>Volume of the music, or of another kind of sound.</summary>
public class BGMSettingInfo(eSettingType type = eSettingType.ST_BGM, MusicManager.eAudioType audio = MusicManager.eAudioType.AT_BGM)
    : SettingInfo(type)
{
    public override void SetValue(int value)
    {
        base.SetValue(value);
        LuaHelper.GetMusicManager()?.SetVolume(audio, value switch { 0 => 0.001f, 1 => 0.2f, 2 => 0.6f, _ => 1 });
    }
}

public sealed class SESettingInfo() : BGMSettingInfo(eSettingType.ST_SE, MusicManager.eAudioType.AT_SE);

/// <summary>Frame rate: 60 or 30 frames per second. The lower one keeps a phone cool.</summary>
public sealed class FPSRateSettingInfo() : SettingInfo(eSettingType.ST_FPS_RATE)
{
    public override void SetValue(int value)
    {
        base.SetValue(value);
        Quality.FramesASecond = value == 1 ? 30 : 60;
    }
}

/// <summary>Resolution of the world: can be limited for windows with more pixels than the device can draw quickly.</summary>
public sealed class HDSettingInfo() : SettingInfo(eSettingType.ST_HDMODE)
{
    internal const int LimitScreenWidth = 1280;

    /// <summary>Part of the model name of devices that always draw in full resolution; empty for none.</summary>
    public static string IgnoredModel = "";

    public float GetScale() => Math.Min(1, (float)Quality.WidestWorld / Screen.Width);

    public override void SetValue(int value)
    {
        base.SetValue(value);
        Quality.WidestWorld = value == 0 && !IsHDIgnoreDevice(Loop.BackEnd.Facts.Model) ? LimitScreenWidth : int.MaxValue;
    }

    public static bool IsHDIgnoreDevice(string deviceModel) => IgnoredModel != "" && deviceModel.Contains(IgnoredModel);
}

/// <summary>Vibration for shots. No device that the client runs on supports it.</summary>
public sealed class TapicSettingInfo : SettingInfo
{
    public TapicSettingInfo() : base(eSettingType.ST_TAPIC) => defaultValue = supportValue = 0;
}

public sealed class ShootSettingInfo : SettingInfo
{
    const int MostAhead = 4;

    public ShootSettingInfo() : base(eSettingType.ST_SHOOT) => value = MostAhead;
}

public sealed class AssistAimOpenSettingInfo() : SettingInfo(eSettingType.ST_ASSIST_AIM_OPEN);

public sealed class JoystickPosSettingInfo() : SettingInfo(eSettingType.ST_JOYSTICK_POS);

public sealed class IsAimNoHeroSettingInfo() : SettingInfo(eSettingType.ST_ISAIM_NOHERO);

public sealed class DragSensibilitySettingInfo() : SettingInfo(eSettingType.ST_DRAG_SENSIBILITY);
