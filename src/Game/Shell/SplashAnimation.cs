using System;
using DravGame.Framework;
using Engine.Ui;

namespace DravGame;

/// <summary>Fades in the logo of the distribution channel, once in each run.</summary>
public sealed class SplashAnimation : SceneComponent
{
    static bool isInitialised;

    public Image? FirstChannelLogoImage, SecondChannelLogoImage, ThirdChannelLogoImage;
    public float StartScale = 1, EndScale = 1;

    /// <summary>Seconds until the logo of the distribution channel has faded in.</summary>
    public float TweenSec = 2;

    /// <summary>Seconds until the logo of the distribution channel disappears.</summary>
    public float TotalSec = 10;

    Image? LogoImage;
    float startTime = -1;

    static SplashAnimation() => StaticState.OnReset(static () => isInitialised = IsOver = false);

    /// <summary>True when the logo of the distribution channel has been shown, or there is none, and the start can go on.</summary>
    public static bool IsOver { get; private set; }

    public override void OnCreated()
    {
        if (isInitialised || FindLogo() is not { } logo)
        {
            isInitialised = true;
            Finish();
            return;
        }
        isInitialised = true;
        if (FirstChannelLogoImage is { } first) first.Placement.LocalScale = Vec3.One * StartScale;
        logo.Object.Active = true;
        LogoImage = logo;
    }

    public override void OnFrame()
    {
        if (LogoImage is null) return;
        if (startTime < 0)
        {
            startTime = Clock.RealTime;
            return;
        }
        float elapsed = Clock.RealTime - startTime;
        LogoImage.Colour = Colour.White.WithAlpha(Math.Clamp(elapsed / TweenSec, 0, 1));
        if (elapsed >= TotalSec) Finish();
    }

    Image? FindLogo()
    {
        string[] channels = Deployment.Current.ChannelsWithLogo;
        Image?[] logos = [FirstChannelLogoImage, SecondChannelLogoImage, ThirdChannelLogoImage];
        int found = Array.FindIndex(channels, SDK.Instance.CheckChannel);
        return found >= 0 && found < logos.Length ? logos[found] : null;
    }

    void Finish()
    {
        Object.Active = false;
        IsOver = true;
    }
}
