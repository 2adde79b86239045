using DravGame;
using Engine.Basics;
using Xunit;

namespace Game.Tests.Presentation.Cues;

/// <summary>This class has a stage of its own: some cues remember their last play, which the other tests of cues would see.</summary>
public sealed class EveryCueTests(CueStage stage) : IClassFixture<CueStage>
{
    /// <summary>Plays every cue of the catalogue with its template, which has all pieces that the cue looks for.</summary>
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
