using DravGame;
using DravGame.Skill;
using Engine.Basics;
using Xunit;

namespace Game.Tests.Battle.Skill;

/// <summary>Skills that move their caster: where he ends, and what he hits. Pushes last whole frames, so the distances are not round.</summary>
public sealed class MoveScriptTests
{
    const string TwoFrames = " AtkFrm1=0.1 r=1", FiveUnits = " Location=Blink AimMinLimit=0 AimMaxLimit=5 MaxRange=5";

    [Theory]
    [InlineData("ArcherLeap", 0, "9.2 0.0", "")]
    [InlineData("ArcherLeap", 9, "0.0 0.0", "")]
    [InlineData("AssasinDash" + TwoFrames, 0, "8.1 0.0", "hit:100")]
    [InlineData("BoxingFight" + TwoFrames, 0, "0.5 0.0", "hit:100")]
    [InlineData("Blink" + FiveUnits, 0, "5.0 0.0", "")]
    [InlineData("Assassination OpenAssistSystem=T MaxAssistAngle=180 MaxRange=9", 0, "0.0 0.5", "hit:100")]
    [InlineData("Assassination", 0, "0.0 0.0", "")]
    [InlineData("QuickDraw", 0, "5.8 0.0", "")]
    [InlineData("PushDash r=1", 0, "2.8 0.0", "hit:100")]
    [InlineData("PushDash r=1", 9, "0.0 0.0", "")]
    [InlineData("SkateRush r=1", 0, "6.6 0.0", "hit:100")]
    [InlineData("SlaughterRush" + TwoFrames, 0, "6.6 0.0", "hit:100")]
    [InlineData("Vault", 0, "8.4 0.0", "")]
    [InlineData("Spring", 0, "9.2 0.0", "")]
    [InlineData("JetJump", 0, "4.0 0.0", "hit:100")]
    [InlineData("ItemBoost", 0, "2.0 0.0", "hit:100")]
    [InlineData("StBlink" + FiveUnits, 0, "5.0 0.0", "")]
    [InlineData("StBlink", 0, "5.0 0.0", "")]
    [InlineData("StBlink", 9, "0.0 0.0", "")]
    [InlineData("PushJetBomb AtkFrm1=0.1", 0, "-6.3 0.0", "hit:100")]
    [InlineData("JetCrash AtkFrm1=0.2 AtkFrm2=0.5 AtkFrm3=0.6", 0, "6.5 0.0", "hit:100")]
    [InlineData("ShotgunnerCollide", 0, "9.2 0.0", "")]
    [InlineData("ShotgunnerCollide", 9, "0.0 0.0", "")]
    public void AMoveEndsAtObstaclesAndTargets(string skill, int height, string place, string hits)
    {
        using var trial = new SkillTrial(skill, "0 0.5");
        trial.Caster.SetPosition(new VInt3(0, height, 0));
        trial.Caster.IsOnGround = height == 0;
        Assert.Equal(hits, trial.Cast("5 0"));
        VInt3 end = trial.Caster.Position;
        Assert.Equal(place, $"{end.x.ToFloat:0.0} {end.z.ToFloat:0.0}");
    }

    [Fact]
    public void APunchInTheAirStrikesWhereItsCasterIs()
    {
        using var trial = new SkillTrial("BoxingFight" + TwoFrames, "20 0.5");
        trial.Caster.SetPosition(new VInt3(20, 2, 0));
        trial.Caster.IsOnGround = false;
        Assert.Equal("hit:100", trial.Cast());
    }

    [Theory]
    [InlineData("5 0", "24021"), InlineData("0 5", "")]
    public void OnlyALeapTowardsAnEnemyBringsABuff(string aim, string buffs)
    {
        using var trial = new SkillTrial("Vault", "9 0", "24021x0");
        Assert.Equal(buffs, trial.Cast(aim));
    }

    /// <summary>The aim at a near enemy on a roof points almost straight up.</summary>
    [Fact]
    public void ADashAtAnEnemyHigherUpStaysOnTheGround()
    {
        using var trial = new SkillTrial("AssasinDash");
        trial.Match.Use(0, 1, InputType.Up, new VInt3(1, 9, 0));
        for (int frame = 0; frame < 10; frame++)
        {
            trial.Match.Step();
            Assert.Equal(0, trial.Caster.Position.y.ToFloat, 0.1);
        }
        Assert.Equal(8.1, trial.Caster.Position.x.ToFloat, 0.5);
    }

    // The rows hold: cells of the hook, the enemy's place, x of the caster's end, and the buff that a talent gives. A hook pulls its caster to an enemy,
    // or to the place where the hook comes down, but not to where its time runs out.
    [Theory]
    [InlineData("ID=1", "5 0", 5, "2513201")]
    [InlineData("ID=2504", "0 5", 12, "")]
    [InlineData("ProjectileTime=0.3", "0 5", 0, "")]
    public void AHookPullsItsCasterToWhatItStrikes(string cells, string enemy, int end, string buffs)
    {
        using var trial = new SkillTrial($"Hook {cells} SelectType=1 FixThrowSpeed=T InitThrowSpeed=30", enemy, "2513200 2513201x0", "2504!");
        Assert.Equal(buffs, trial.Cast("5 0", frames: 30));
        Assert.Equal(end, trial.Caster.Position.x.ToFloat, 0.5);
    }

    [Fact]
    public void AHookUnderARoofDoesNotPullItsCasterOntoIt()
    {
        using var trial = new SkillTrial("Hook ID=2504 SelectType=1 FixThrowSpeed=T InitThrowSpeed=30", "0 5", shots: "2504!");
        SolidBox.Put(new Vec3(6, 1.8f, 0), new Vec3(4, 0.2f, 4));
        SolidBox.Put(new Vec3(8, 1, 0), new Vec3(1, 2, 4));
        trial.Cast("5 0", frames: 30);
        Assert.Equal(7, trial.Caster.Position.x.ToFloat, 0.5);
        Assert.Equal(0, trial.Caster.Position.y.ToFloat, 0.5);
    }

    [Fact]
    public void ABeaconLeadsBack()
    {
        const int trap = 10058;
        using var trial = new SkillTrial("Translocator" + FiveUnits, buffs: "26031x0", skills: ["ID=2 WeaponScript=TranslocatorBack"]);
        foreach (int id in new[] { trap, 10078 })
            TableCharacterScriptable.Get()!.Add(new TableCharacter { ID = id, CharacterScript = "CureArea", OriginalSkinID = 1, HPMax = VFixedPoint.One });
        trial.Caster.CreateSummon<Summon>(trap, CharacterType.Summon, false);
        trial.Cast("5 0");
        Assert.Equal("26031x2", trial.Cast("5 0"));
        Assert.Equal((10, 2), (trial.Caster.Position.x.ToInt, trial.Caster.GetSummons().Count));

        var back = (SkillScriptBase)trial.Caster.GetSkillByID(2)!.Script;
        Assert.Equal("-26031x2", trial.Watch(() => back.OnBeforeAttackFrame(0)));
        Assert.Equal((5, trap), (trial.Caster.Position.x.ToInt, Assert.Single(trial.Caster.GetSummons()).CharacterID));
    }

    [Fact]
    public void ABladeTurnsToTheFirstItHits()
    {
        using var trial = new SkillTrial("AssassinAtk03 r=3", "-2 0");
        trial.Cast();
        Assert.Equal(-VInt3.right, trial.Caster.FaceDirection);
    }
}
