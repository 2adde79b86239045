using System;
using DravGame.Framework;
using Engine.Running;

namespace DravGame;

/// <summary>Detects devices whose screen has a notch.</summary>
public static class PlatformInfo
{
    public enum PlatformType { Undifine, IphoneX }

    public static readonly string[] IphoneXNames = ["iPhone10,6", "iPhone10,3"];

    static PlatformInfo() => StaticState.OnReset(static () => curPlatType = PlatformType.Undifine);

    public static PlatformType curPlatType { get; private set; }
    public static bool isIphoneX => curPlatType == PlatformType.IphoneX;

    public static void Init()
    {
        if (Array.Exists(IphoneXNames, Loop.BackEnd.Facts.Model.Contains)) curPlatType = PlatformType.IphoneX;
    }
}
