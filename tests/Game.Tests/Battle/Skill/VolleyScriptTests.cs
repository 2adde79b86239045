using System.Linq;
using DravGame;
using Xunit;

namespace Game.Tests.Battle.Skill;

/// <summary>Skills whose scripts choose the projectiles and their directions.</summary>
public sealed class VolleyScriptTests
{
    const string Burst = "QuickShot ID=2303 AtkFrm1=0.1 AtkFrm2=0.2 AtkFrm3=0.3 AtkFrm4=0.4 AtkFrm5=0.5 ScriptArg0=10 ScriptArg1=5 ScriptArg2=2 ScriptArg3=3";

    [Theory]
    [InlineData(3, 10, "shot:9@-10 shot:9@0 shot:9@10")]
    [InlineData(4, 5, "shot:9@-7 shot:9@-2 shot:9@3 shot:9@8")]
    [InlineData(0, 5, "")]
    public void AFanOfArrows(int arrows, int step, string expected)
    {
        using var trial = new SkillTrial($"ElectroArrow ScriptArg0={arrows} ScriptArg1={step} ScriptArg2=9", shots: "9");
        Assert.Equal(expected, trial.Cast());
    }

    [Fact]
    public void TheDroneDropsThreeBombsSideBySideAndThreeMore()
    {
        using var trial = new SkillTrial("ScoutDroneBomb ScriptArg0=10 AtkFrm1=0.1", shots: "2109 21092");
        Assert.Equal("shot:2109@-10 shot:2109@0 shot:2109@10 shot:21092@-10 shot:21092@0 shot:21092@10", trial.Cast());
    }

    [Theory]
    [InlineData(1, "hit:100 shot:150102@0")]
    [InlineData(2, "hit:100")]
    public void ASprayCanIsThrownAfterItsLastShot(int drops, string expected)
    {
        using var trial = new SkillTrial($"SprayGun ID=1501 AmmoPerAtk=1 MaxCount={drops} RegainTime=-1", shots: "150102");
        Assert.Equal(expected, trial.Cast());
    }

    [Fact]
    public void ASecondArrowHitsTheMarkedDifferently()
    {
        using var trial = new SkillTrial("ElectroArrow ScriptArg0=1 ScriptArg2=9 ScriptArg3=0.4", "0 1", "24031x0", "9!");
        Assert.Equal(["hit:100 enemy:24031", "hit:40 enemy:24031x2"], [trial.Cast(), trial.Cast()]);
    }

    // The rows hold: the rounds in the revolver, buffs, the shots of a burst, and the rounds that are left.
    [Theory]
    [InlineData(3, "", "shot:2302@0 shot:2302@10 shot:2302@20", 0)]
    [InlineData(3, "2309200", "shot:2302@0 shot:2302@5 shot:2302@10", 0)]
    [InlineData(7, "", "shot:2302@0 shot:2302@10 shot:2302@20 shot:2302@30 shot:2302@40 shot:2302@50", 1)]
    public void ABurstFiresTheWholeMagazine(int rounds, string buffs, string expected, int left)
    {
        using var trial = new SkillTrial(Burst, buffs: buffs, shots: "2302", skills: [$"ID=2301 MaxCount={rounds} RegainTime=-1"]);
        Assert.Equal((expected, left), (trial.Cast(), trial.Caster.GetSkillByID(2301)!.Ammo!.CurAmmo.ToInt));
    }

    [Theory]
    [InlineData(4, "2307100 2307200", "hit:130")]
    [InlineData(3, "2307100 2307200", "hit:118")]
    [InlineData(3, "2307100", "hit:100")]
    [InlineData(3, "2315200 23011x3", "hit:100")]
    [InlineData(3, "2315200 23011x4", "hit:200!")]
    [InlineData(3, "2315200 23011x6", "hit:300!")]
    [InlineData(3, "23011x6", "hit:100")]
    public void HowHardABurstHits(int rounds, string buffs, string first)
    {
        using var trial = new SkillTrial(Burst, "0 1", buffs, "2302!", [$"ID=2301 MaxCount={rounds} RegainTime=-1"]);
        Assert.Equal(first, trial.Cast().Split(' ')[0]);
    }

    // The rows hold: the caster's height, the kinds of shells, of which only the one with "!" can hit, and the hit.
    [Theory]
    [InlineData(0, "1! 10", "hit:100")]
    [InlineData(6, "1 10!", "hit:200!")]
    public void AShellFromAboveIsOfAnotherKind(int height, string kinds, string expected)
    {
        using var trial = new SkillTrial("FarCannon SelectType=3 FixThrowSpeed=T InitThrowSpeed=10 MaxThrowAngle=45 MaxRange=9 "
            + "ProjectileId=1 ScriptArg0=2 ScriptArg1=10 ScriptArg2=4", shots: kinds);
        trial.Caster.SetPosition(new VInt3(0, height, 0));
        Assert.Equal(expected, trial.Cast(frames: 40));
    }

    [Fact]
    public void BombsOfThreeKindsFlyWhereTheyLike()
    {
        using var trial = new SkillTrial("CrazySugarBomb AtkFrm1=0.1 AtkFrm2=0.2 AtkFrm3=0.3 ScriptArg5=7", buffs: "7x0", shots: "1909 19092 19093");
        string[][] story = [.. trial.Cast().Split(' ').Select(static word => word.Split(':', '@'))];
        Assert.Equal(["7", "1909", "19092", "19093", "1909"], story.Select(static word => word.Length > 1 ? word[1] : word[0]));
        int[] degrees = [.. story.Skip(1).Select(static word => int.Parse(word[2]))];
        Assert.Equal(4, degrees.Distinct().Count());
        Assert.All(degrees, static angle => Assert.InRange(angle, -20, 20));
    }

    [Fact]
    public void ASpearTakesAlongWhomItStrikesAndPinsHim()
    {
        using var trial = new SkillTrial("StMauriceSpear ID=9 ProjectileId=9 InitialPosY=1.5 SelectType=1 FixThrowSpeed=T InitThrowSpeed=20",
            "0 3", "22092x0", "9!");
        TableSkillProjectileScriptable.Get()!.GetData(9)!.DestroyAfterImpact = false;
        Assert.EndsWith("hit:100 enemy:22092", trial.Cast(frames: 20));
        Assert.InRange(trial.Enemy.Position.z.ToFloat, 10, 20);

        // The next spear pins nobody whom it has not struck.
        trial.Match.Engine.BuffMgr.RemoveBuff(trial.Enemy, 22092);
        trial.Enemy.SetPosition(new VInt3(99, 0, 0));
        Assert.Equal("", trial.Cast(frames: 20));
    }

    [Fact]
    public void ASpearCountsItsWayFromWhereItWasThrown()
    {
        using var trial = new SkillTrial("SpearShot ScriptArg0=10 ProjectileId=9 SelectType=1 FixThrowSpeed=T InitThrowSpeed=10", shots: "9!");
        trial.Cast(frames: 1);
        trial.Caster.SetPosition(new VInt3(0, 0, -20));
        Assert.Equal("hit:60", trial.Watch(() => trial.Match.Step(10)));
    }
}
