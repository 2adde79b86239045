using System;
using ClientDataBase;
using DravGame;
using DravGame.Framework;
using Engine.Basics;
using Engine.Content;
using Engine.Motion;
using Engine.Running;
using Engine.Scenes;
using Game.Tests.Content;
using Xunit;

namespace Game.Tests.Ui.Framework;

/// <summary>Checks the animations of a hero's model in the lobby.</summary>
public sealed class ShownHeroTests : IDisposable
{
    const int Boxer = 10;

    readonly Headless run;

    public ShownHeroTests()
    {
        StaticState.Reset();
        run = Headless.Start(ContentFolder.Path);
        TableContent.Current = new TableContent(ContentFolder.Path);
    }

    public void Dispose()
    {
        StaticState.Reset();
        run.Dispose();
    }

    [Fact]
    public void AHeroGreetsAndMovesWhenItIsClicked()
    {
        Show(greets: true);
        Assert.True(IsDoing("Show"));
        run.Frames(8);
        Assert.Contains("Head/Snow", run.Picture.ToText());
        run.Frames(20);
        Assert.True(IsDoing("Idle"));

        UI3DCameraController.Instance!.PlayModelAnim();
        run.Frames(3);
        Assert.True(IsDoing("Click"));
        Assert.Contains("Root/Ring", run.Picture.ToText());

        Show(greets: false);
        Assert.True(IsDoing("Idle"));
    }

    [Fact]
    public void ASceneCanGoDuringAGreeting()
    {
        new SceneObject("MainLoop") { KeptAcrossScenes = true }.Add<SceneLoader>();
        for (int i = 0; i < 2; i++)
        {
            Show(greets: true);
            run.Frames(8);
            Assert.Contains("Head/Snow", run.Picture.ToText());
            SceneChange.Request("Loading");
            run.Frames();
        }
    }

    [Fact]
    public void TheHeroIsGoneWhileTheBagIsOpen()
    {
        Show(greets: false);
        DravUIManager.Instance.OpenPanel("Bag");
        Assert.Null(World.Find("UI3DCamRoot"));
        DravUIManager.Instance.ClosePanel("BagPanel");
        Assert.NotNull(World.Find("UI3DCamRoot"));
    }

    void Show(bool greets)
    {
        DravUIManager.Instance.CreateUIModel(Boxer, Vec3.Zero, Vec3.Zero, false, playAnim: greets);
        run.Frames(5);
    }

    static bool IsDoing(string state) => World.Find("UI3DCamRoot/Boxer")?.Get<StateAnimator>()?.Current().IsNamed(state) == true;
}
