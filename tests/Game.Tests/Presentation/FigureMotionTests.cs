using System;
using System.Linq;
using DravGame;
using DravGame.CharacterScript;
using Engine.Basics;
using Engine.Running;
using Engine.Scenes;
using Engine.Visuals;
using Game.Tests.Content;
using Pellmar;
using Xunit;

namespace Game.Tests.Presentation;

public sealed class FigureMotionTests
{
    const float Frame = 1 / 60f;

    /// <summary>Who walks backward has the other foot in the air, or would slide over the ground.</summary>
    [Theory]
    [InlineData(1)]
    [InlineData(-1)]
    public void TheLowerFootHardlySlides(int way)
    {
        using var run = Headless.Start(ContentFolder.Path);
        var figure = TemplateHelper.InstantiateAndReset("Prefabs/Character/Ranger", null)!.Get<FigureMotion>()!;
        Vec3 step = new(0, 0, way * 4 * Frame);
        float slid = 0;
        for (int i = 0; i < 120; i++)
        {
            Placement lower = figure.LegL.ToWorld(-Vec3.Up).Y < figure.LegR.ToWorld(-Vec3.Up).Y ? figure.LegL : figure.LegR;
            Vec3 sole = new(0, -0.5f, 0), before = lower.ToWorld(sole);
            figure.Placement.Position += step;
            run.Frames(1, Frame);
            if (i >= 60) slid += MathF.Abs(lower.ToWorld(sole).Z - before.Z);
        }
        Assert.InRange(slid / (60 * step.Length), 0, 0.6f);
    }

    [Fact]
    public void APushedFigureDoesNotFoldInTwo()
    {
        using var run = Headless.Start(ContentFolder.Path);
        var figure = TemplateHelper.InstantiateAndReset("Prefabs/Character/Ranger", null)!.Get<FigureMotion>()!;
        float least = 1;
        for (int i = 0; i < 40; i++)
        {
            if (i < 20) figure.Placement.Position += new Vec3(0, 0, 40 * Frame);
            run.Frames(1, Frame);
            least = MathF.Min(least, figure.Body.Up.Y);
        }
        Assert.InRange(least, 0.7f, 1);
    }

    /// <summary>A smaller shadow would lie hidden under the figure, which would then seem to hover.</summary>
    [Theory]
    [InlineData("Grumble")]
    [InlineData("Brask")]
    [InlineData("SupplyChest")]
    [InlineData("Mast")]
    [InlineData("Lookout")]
    public void TheShadowOfABroadFigureIsWiderThanTheFigure(string name)
    {
        using var run = Headless.Start(ContentFolder.Path);
        SceneObject thing = TemplateHelper.InstantiateAndReset("Prefabs/Character/" + name, null)!;
        run.Frames(2);
        var shadow = thing.Below<GroundShadow>()!.Object.Get<SpriteView>()!;
        float figure = thing.Below<FigureView>()!.Figure!.Mesh.Points.Max(static point => MathF.Abs(point.X));
        Assert.InRange(shadow.Size.X * shadow.Placement.LocalScale.X / 2, figure * 1.1f, figure * 3);
    }

    /// <summary>The weapon of a hero who kneels until a team-mate comes lies before them. Held as in a walk, it would stick in the ground.</summary>
    [Fact]
    public void AKneelingFigureHoldsItsWeaponLevel()
    {
        using var stage = new Stage(mode: LevelMode.Survival);
        stage.Own.DyingComp!.StartDying(null);
        stage.Play(15);
        Assert.InRange(stage.Own.Actor!.Object.Get<FigureMotion>()!.Hands.Forward.Y, -0.3f, 0.3f);
    }

    /// <summary>The flash of a shot moves with the weapon. The Ranger's belongs to the flight of the bullet, the Confectioner's to the weapon's start.</summary>
    [Theory]
    [InlineData(1)]
    [InlineData(19)]
    public void TheFirstShotOfARetreatingFigurePointsAtItsTarget(int hero)
    {
        using var stage = new Stage(hero);
        stage.Match.Walk(0, -VInt3.forward);
        stage.Play(10);
        stage.Match.Walk(0, -VInt3.forward);
        stage.Match.Use(0, 1, InputType.Down, new VInt3(0, 0, 5));
        stage.Match.Step();
        stage.Show();
        Assert.InRange(stage.Own.Actor!.Object.Get<FigureMotion>()!.Model.Forward.Z, 0.99f, 1);
    }

    /// <summary>Heroes who retreat look at the target from the release of these skills until the throw is over, though the projectile leaves later.</summary>
    [Theory]
    [InlineData(6, 2)]
    [InlineData(24, 3)]
    [InlineData(25, 3)]
    public void ARetreatingFigureLooksWhereItThrows(int hero, int slot)
    {
        using var stage = new Stage(hero);
        if (hero == 25) stage.Own.SkillComp.ExchangeSkill(3, stage.Own.GetSkillByID(2504)!.Slot);
        Send(InputType.Down, 4);
        Send(InputType.Up, 1);
        float least = 1;
        for (int i = 0; i < 20; i++)
        {
            least = MathF.Min(least, stage.Own.Actor!.Placement.Forward.Z);
            stage.Show();
            if (i % 4 == 3) stage.Match.Step();
        }
        Assert.InRange(least, 0.99f, 1);

        void Send(InputType phase, int frames)
        {
            stage.Match.Walk(0, -VInt3.forward);
            stage.Match.Use(0, slot, phase, new VInt3(0, 0, 5));
            stage.Play(frames);
        }
    }

    /// <summary>The Puppeteer retreats, and his puppet flies with him. The flash of its shots points where it looks.</summary>
    [Fact]
    public void APuppetLooksAtItsTargetAsItFlies()
    {
        using var stage = new Stage(17);
        stage.Match.Use(0, 1, InputType.Down, new VInt3(3, 0, 0));
        stage.Play(15);
        CharacterActor puppet = stage.Own.GetSummon<PuppetMainRobot>(0)!.Actor!;
        float least = 1;
        for (int i = 0; i < 20; i++)
        {
            stage.Match.Walk(0, -VInt3.right);
            stage.Play();
            least = MathF.Min(least, puppet.Placement.Forward.X);
        }
        Assert.InRange(least, 0.9f, 1);
    }

    /// <summary>The weapon stays on its target when a cast ends while the player aims. Without an aim the figure turns back to where it walks, but not at once.</summary>
    [Fact]
    public void AFigureNeverFlipsRound()
    {
        using var stage = new Stage();
        Placement figure = stage.Own.Actor!.Object.Get<FigureMotion>()!.Model;
        CharAnimationCtrl control = stage.Own.AnimComp.AnimCtrl!;
        stage.Match.Use(0, 2, InputType.Drag, new VInt3(0, 0, 5));
        stage.Match.Walk(0, -VInt3.forward);
        stage.Play(10);
        control.SetTrigger((int)ANIM_PARAM.TriSkill);
        float[] aimed = [.. Enumerable.Range(0, 60).Select(_ => Next())];
        Assert.InRange(aimed.Min(), 0.99f, 1);

        stage.Match.Use(0, 2, InputType.Up, new VInt3(0, 0, 5));
        stage.Match.Walk(0, -VInt3.forward);
        stage.Match.Step();
        float[] turned = [.. Enumerable.Range(0, 60).Select(_ => Next())];
        Assert.Contains(turned, ahead => ahead is > -0.7f and < 0.7f);
        Assert.Equal(-1, turned[^1], 0.01f);

        float Next()
        {
            stage.Show();
            return figure.Forward.Z;
        }
    }
}
