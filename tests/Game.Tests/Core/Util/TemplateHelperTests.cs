using System;
using DravGame;
using DravGame.Framework;
using Engine.Basics;
using Engine.Content;
using Engine.Running;
using Engine.Scenes;
using Engine.Ui;
using Pellmar;
using Xunit;

namespace Game.Tests.Core.Util;

public sealed class TemplateHelperTests : IDisposable
{
    readonly Headless run = Headless.Start();

    public void Dispose()
    {
        run.Dispose();
        StaticState.Reset();
    }

    [Fact]
    public void ACopyHasNameAndPlacementOfItsTemplate()
    {
        SceneObject template;
        using (Dormancy.Hold()) template = new SceneObject("Crate");
        template.Placement.LocalPosition = new Vec3(1, 2, 3);
        var parent = new SceneObject("Parent");
        parent.Placement.Position = new Vec3(10, 0, 0);

        SceneObject copy = TemplateHelper.InstantiateAndReset(template, parent.Placement)!;
        Assert.Equal(("Crate", new Vec3(11, 2, 3)), (copy.Name, copy.Placement.Position));
        SceneObject stays = TemplateHelper.InstantiateAndReset([template], parent.Placement, false)!;
        Assert.Equal(new Vec3(1, 2, 3), stays.Placement.Position);
        Assert.Null(TemplateHelper.InstantiateAndReset(Array.Empty<SceneObject>(), null));
    }

    [Fact]
    public void ResourcesAreAskedForWithTheSuffixOfTemplates()
    {
        run.Expect("is Null !!");
        using var log = new LogLines();
        Store.AddMaker("UI", name => new SceneObject(name));
        SceneObject cached = new("Cached");
        ResManager.Instance.AddResource("UI/Cached.prefab", EResType.NORMAL, cached);

        SceneObject template = TemplateHelper.RMResourcesLoad<SceneObject>("UI/Crate")!;
        Assert.Equal(("Crate", false), (template.Name, template.ActiveInScene));
        Assert.Same(template.Placement, TemplateHelper.RMResourcesLoad<Placement>("UI/Crate.prefab"));
        Assert.Same(cached, TemplateHelper.RMResourcesLoad<SceneObject>("ui/cached"));
        Assert.Empty(log);

        Assert.Null(TemplateHelper.RMResourcesLoad<TaskRunner>("UI/Crate"));
        Assert.Null(TemplateHelper.RMResourcesLoad<SceneObject>("Nothing"));
        Assert.Matches(@"^loadGo == null : .*\[UI/Crate.prefab\] is Null !!$", log[0]);
        Assert.Matches(@"^go == null : .*\[Nothing.prefab\] is Null !!$", log[1]);
    }

    [Fact]
    public void ARectangleHangsOnItsParentAsItsModelDoes()
    {
        var model = new RectPlacement { AnchorMin = Vec2.Zero, AnchorMax = Vec2.One, Pivot = Vec2.One };
        new SceneObject("Model", model);
        model.Fill(1, 2, 3, 4);
        var rect = new RectPlacement();
        new SceneObject("Rect", rect);
        rect.ResetAs(model);
        Assert.Equal((model.OffsetMin, model.OffsetMax, Vec2.One), (rect.OffsetMin, rect.OffsetMax, rect.Pivot));
    }

    [Fact]
    public void ANodeIsStretchedBetweenTwoPoints()
    {
        Placement node = new SceneObject("Line").Placement;
        node.JoinTwoPoint(Vec3.Zero, new Vec3(3, 4, 0), 0);
        Assert.Equal(Vec3.One, node.LocalScale);
        node.JoinTwoPoint(Vec3.One, new Vec3(4, 5, 1), 5);
        Assert.Equal((Vec3.One, Vec3.One), (node.LocalPosition, node.LocalScale));
        Assert.True(Vec3.Distance(node.Right, new Vec3(0.6f, 0.8f, 0)) < 0.0001f);
    }

    [Fact]
    public void ADelayedSwitchWaitsForTheNextFrame()
    {
        var host = new SceneObject("Host");
        var target = new SceneObject("Target");
        host.Placement.Run(TemplateHelper.SetActiveDelay(target, false, 0));
        Assert.True(target.Active);
        run.Frames(1, 0.1f);
        Assert.False(target.Active);
    }
}
