using DravGame;
using Engine.Basics;
using Xunit;

namespace Game.Tests.Presentation.Cues;

/// <summary>Apart from the other tests of cues, which would see what some remember of their last play.</summary>
public sealed class EveryCueTests(CueStage stage) : IClassFixture<CueStage>
{
    /// <summary>With the templates that are made for them: each has what its class looks for.</summary>
    [Fact]
    public void EveryClassPlaysAndEnds()
    {
        stage.Run.Expect("result == null");
        CinematicInfo info = stage.AtEnemy with
        {
            BuffCaster = stage.Enemy,
            SkillInfo = stage.Hero.GetSkillBySlot(1),
            StartDir = Vec3.Forward,
        };
        foreach (string name in CueCatalogue.Names)
        {
            ListedCue cue = stage.Play(name["Cmt_".Length..], info);
            stage.Run.Frames(4, 0.5f);
            if (!cue.IsInitialized()) continue;
            cue.End();
            stage.Run.Frames(4, 0.5f);
            Assert.False(cue.IsInitialized(), name);
        }
        Assert.Equal(0, stage.Player.GetCmtCount());
    }
}
