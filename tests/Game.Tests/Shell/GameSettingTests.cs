using System;
using DravGame;
using DravGame.Framework;
using Engine.Platform;
using Engine.Running;
using Engine.Visuals;
using Xunit;

namespace Game.Tests.Shell;

public sealed class GameSettingTests : IDisposable
{
    readonly Headless run;

    public GameSettingTests()
    {
        StaticState.Reset();
        run = Headless.Start(width: 2560, height: 1440);
        TableDeviceBaseSetScriptable.Use(Row(3, "Render", 1), Row(5, "HD", 1), Row(7, "Tapic", 1), Row(8, "Shoot", 2), Row(12, "Drag", 1));
    }

    public void Dispose()
    {
        StaticState.Reset();
        run.Dispose();
    }

    static TableDeviceBaseSet Row(int id, string name, int first) => new() { ID = id, Type = name, Android012 = first, Android123 = 9, Android234 = 9 };

    [Fact]
    public void SavedSettingsComeBackAndOthersFollowTheDevice()
    {
        GameSetting settings = GameSetting.Instance;
        Assert.Equal(4, settings.IShoot);
        settings.LoadConfig();
        Assert.Equal((2, 1, 0, 0), (settings.IShoot, settings.IDragSensibility, settings.ITapic, settings.ITapicSupport));
        settings.IShoot = 1;
        settings.SaveConfig();
        settings.IShoot = 4;
        settings.LoadConfig();
        Assert.Equal(1, settings.IShoot);
        Assert.Equal(1, Preferences.GetInt("dravShoot"));
        settings.ResetConfig();
        Assert.Equal((2, 2), (settings.IShoot, Preferences.GetInt("dravShoot")));
    }

    /// <summary>This device has no shadows and so counts as a weak one, whatever else it has.</summary>
    [Fact]
    public void TheDeviceAndThePlayerDecideWhatIsDrawn()
    {
        GameSetting settings = GameSetting.Instance;
        settings.IRenderLevel = 0;
        Assert.Equal((0, 1, false), (settings.IRealRenderLevel, Quality.FinestModel, PopupText.EnablePopupText));
        settings.IRenderLevel = 2;
        Assert.Equal((2, 0, true), (settings.IRealRenderLevel, Quality.FinestModel, PopupText.EnablePopupText));
        settings.IRealRenderLevel = 4;
        Assert.Equal((2, 2, true), (settings.IRenderLevel, Quality.Preset, MapDataPresentation.ShowDecorations));
        run.Expect("out of range");
        run.Expect("Out of range");
        settings.IRenderLevel = 7;
        settings.IRealRenderLevel = 5;
        Assert.Equal((0, 2), (settings.IRenderLevel, settings.IRealRenderLevel));

        settings.IFPSRate = 1;
        Assert.Equal(30, Quality.FramesASecond);
        settings.IHDMode = 0;
        Assert.Equal(0.5f, settings.IScreenScale);
        settings.IHDMode = 1;
        Assert.Equal(1, settings.IScreenScale);
    }

    [Fact]
    public void ModelsGetCoarserWhileTheDeviceCannotKeepUp()
    {
        GameSetting settings = GameSetting.Instance;
        for (int i = 1; i <= 5; i++)
        {
            Assert.Equal(0, Quality.FinestModel);
            settings.Update(1.2f, 15);
        }
        Assert.Equal(1, Quality.FinestModel);
        // The update that made the models coarser also counts toward the time after which they become finer.
        for (int i = 0; i < 11; i++) settings.Update(1.2f, 40);
        Assert.Equal(1, Quality.FinestModel);
        settings.Update(1.2f, 40);
        Assert.Equal(0, Quality.FinestModel);
    }
}
