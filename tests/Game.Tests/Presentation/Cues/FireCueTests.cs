using DravGame;
using Engine.Scenes;
using Xunit;

namespace Game.Tests.Presentation.Cues;

public sealed class FireCueTests
{
    /// <summary>While a client catches up with its match, such as after a return, it shows nothing.</summary>
    [Fact]
    public void AFlameThatBeganWhileTheClientCaughtUpIsSeenAfterwards()
    {
        const int Furnace = 5, Flame = 50101;
        using var stage = new Stage(enemy: Furnace);
        stage.Match.Engine.RunWithScene = false;
        stage.Match.Use(1, Character.MainSkillSlot, InputType.Down, VInt3.right);
        stage.Play(8);
        stage.Match.Engine.RunWithScene = true;
        stage.Play(8);
        Assert.Single(World.All<Cinematic>(), static cue => cue.IsInitialized() && cue.Info.ID == Flame);
    }

    /// <summary>Water that began anew with each splash would get louder for as long as the can is held.</summary>
    [Fact]
    public void WaterFlowsOnceWhileTheCanIsHeld()
    {
        const int Medic = 8, Water = 80101;
        using var stage = new Stage(enemy: Medic);
        stage.Match.Use(1, Character.MainSkillSlot, InputType.Down, VInt3.right);
        stage.Play(30);
        Assert.Single(World.All<Cinematic>(), static cue => cue.IsInitialized() && cue.Info.ID == Water);
    }
}
