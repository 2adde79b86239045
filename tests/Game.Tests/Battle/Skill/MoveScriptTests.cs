using DravGame;
using Xunit;

namespace Game.Tests.Battle;

/// <summary>Skills that move their caster: where he ends, and whom he hits. Pushes last whole frames.</summary>
public sealed class MoveScriptTests
{
    const string TwoFrames = " AtkFrm1=0.1 r=1";

    [Theory]
    [InlineData("ArcherLeap", 0, "9.2 0.0", "")]
    [InlineData("ArcherLeap", 9, "0.0 0.0", "")]
    [InlineData("AssasinDash" + TwoFrames, 0, "8.1 0.0", "hit:100")]
    [InlineData("BoxingFight" + TwoFrames, 0, "0.5 0.0", "hit:100")]
    [InlineData("Blink", 0, "5.0 0.0", "")]
    [InlineData("Assassination OpenAssistSystem=T MaxAssistAngle=180 MaxRange=9", 0, "0.0 0.5", "hit:100")]
    [InlineData("Assassination", 0, "0.0 0.0", "")]
    [InlineData("QuickDraw", 0, "5.8 0.0", "")]
    public void WhereItEnds(string skill, int height, string place, string hits)
    {
        using var trial = new SkillTrial(skill, "0 0.5");
        trial.Caster.SetPosition(new VInt3(0, height, 0));
        trial.Caster.IsOnGround = height == 0;
        Assert.Equal(hits, trial.Cast("5 0"));
        VInt3 end = trial.Caster.Position;
        Assert.Equal(place, $"{end.x.ToFloat:0.0} {end.z.ToFloat:0.0}");
    }

    [Fact]
    public void ABladeTurnsToTheFirstItHits()
    {
        using var trial = new SkillTrial("AssassinAtk03 r=3", "-2 0");
        trial.Cast();
        Assert.Equal(-VInt3.right, trial.Caster.FaceDirection);
    }
}
