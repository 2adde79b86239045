using System;
using DravGame;
using Engine.Basics;
using Engine.Running;
using Engine.Scenes;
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
}
