using System;
using System.Linq;
using DravGame;
using Engine.Content;
using Engine.Scenes;
using Engine.Visuals;
using Xunit;

namespace Game.Tests.Presentation;

public class CampPaintTests
{
    [Fact]
    public void WhoeverIsWatchedStandsOnBlueGround()
    {
        using var arena = new PlayedArena(map: 1);
        int[] BlueSides() => [.. World.All<MeshView>().Where(static view => view.IsOn && view.Colour == Palette.Get("blue") && view.Mesh?.Name == "Still part")
            .Select(static view => Math.Sign(view.Mesh!.Centre.X)).Distinct()];
        Assert.Equal([-1], BlueSides());
        BattleEvents.InBattleMainPlayerSwitch.Trigger(arena.Engine.GetCharactersByCamp(2)![0].PlayerIndex);
        arena.Run.Frames();
        Assert.Equal([1], BlueSides());
    }
}
