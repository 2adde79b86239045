using System;
using System.IO;
using ClientDataBase;
using DravGame;
using DravGame.Framework;
using Xunit;

namespace Game.Tests.Shell;

public sealed class DeploymentTests : IDisposable
{
    readonly string folder = Directory.CreateTempSubdirectory("settings").FullName;

    public void Dispose()
    {
        StaticState.Reset();
        Directory.Delete(folder, true);
    }

    [Fact]
    public void AMisspeltSettingIsTold()
    {
        File.WriteAllText(Path.Combine(folder, "settings.json"), """{ "ServerHost": ["10.0.0.5"], "AppId": "drav" }""");
        TableContent.Current = new TableContent(folder);
        using var log = new LogLines();
        Assert.Equal("drav", Deployment.Current.AppId);
        Assert.Equal(["settings.json: there is no setting \"ServerHost\""], log);
    }
}
