using DravGame;
using Xunit;

namespace Game.Tests.Battle.Skill;

/// <summary>Skill scripts that choose the damage of a hit by the enemy's place and by the buffs of enemy and caster.</summary>
public sealed class HitScriptTests
{
    [Theory]
    [InlineData("M4 ScriptArg0=5 ScriptArg1=2", "0 4.9", "", "hit:100")]
    [InlineData("M4 ScriptArg0=5 ScriptArg1=2", "0 5", "", "hit:200!")]
    [InlineData("FortGun", "0 5", "", "hit:100!")]
    [InlineData("Pistol", "0 5", "", "hit:100")]
    [InlineData("Pistol", "0 15", "", "hit:200!")]
    [InlineData("ShotgunAttack ScriptArg0=4 ScriptArg1=1.4 ScriptArg5=7", "0 4", "7x0", "hit:140! 7")]
    [InlineData("ShotgunAttack ScriptArg0=4 ScriptArg1=1.4", "0 4.1", "", "hit:100")]
    [InlineData("RockyShot ScriptArg0=4 ScriptArg1=1.4 ScriptArg5=7", "0 4", "7x0", "hit:140! 7")]
    [InlineData("RockyShot ScriptArg0=4 ScriptArg1=1.4", "0 4.1", "", "hit:100")]
    [InlineData("FlameThrower ScriptArg3=30 ScriptArg4=2", "1.3 5", "599430", "hit:220!")]
    [InlineData("FlameThrower ScriptArg3=30 ScriptArg4=2", "1.4 5", "599430", "hit:100")]
    [InlineData("FlameThrower ScriptArg0=43 ScriptArg1=44 ScriptArg2=45", "5 5", "enemy:43 44x0 45x0 50151 8x0", "hit:100 enemy:8 enemy:44")]
    [InlineData("FlameThrower ScriptArg0=43 ScriptArg1=44 ScriptArg2=45", "5 5", "enemy:43 44x0 45x0 14005011", "hit:100 enemy:45")]
    [InlineData("PowerShot Shape=Rect a=9 b=1 r=0.5", "0 1.5", "", "hit:60")]
    [InlineData("PowerShot Shape=Rect a=9 b=1 r=0.5", "0 3", "", "hit:100")]
    [InlineData("PowerShot Shape=Rect a=9 b=1 r=0.5", "0 0.5", "", "")]
    [InlineData("PowerShot Shape=Rect a=9 b=1 r=1.5", "0 3", "", "hit:100")]
    [InlineData("SpearShot ScriptArg0=10", "0 5", "", "hit:60")]
    [InlineData("SpearShotLeft ScriptArg0=10", "0 10", "", "hit:100!")]
    [InlineData("BackStab", "0 5", "2607101x0", "hit:150")]
    [InlineData("BackStab", "0 5", "2607100 2607101x0 2607200", "hit:150 enemy:2607101")]
    [InlineData("BackStab", "0 5", "2607200", "hit:200")]
    [InlineData("AssassinAtk03 r=3 ScriptArg0=2 ScriptArg1=1", "0 2", "", "hit:200!")]
    [InlineData("AssassinAtk03 r=3 ScriptArg0=2 ScriptArg1=1", "0 1.9", "", "hit:100")]
    [InlineData("Chainsaw ScriptArg0=2", "0 2", "20013x0 20011*4 20012*1", "hit:100 20011x5 20013")]
    [InlineData("Chainsaw ScriptArg0=2", "0 2", "20011*5 20091 2015200 2015201x0", "hit:200! 20011x7 2015201")]
    [InlineData("Chainsaw ScriptArg0=2", "0 2", "20012*2", "hit:200!")]
    [InlineData("BoxingNew r=2 ScriptArg0=7", "0 3", "7x0", "")]
    [InlineData("BoxingNew r=2 ScriptArg0=7 ID=1041", "0 3", "7x0", "hit:100! enemy:7")]
    [InlineData("DoublePulse ScriptArg1=2 AmmoPerAtk=1 MaxCount=5", "0 5", "", "hit:100")]
    [InlineData("DoublePulse ScriptArg1=2 AmmoPerAtk=1 MaxCount=5", "0 5", "1109100", "hit:200!")]
    [InlineData("DoublePulse ScriptArg1=2 AmmoPerAtk=1 MaxCount=4", "0 5", "", "hit:200!")]
    [InlineData("Revolver ScriptArg0=2 ScriptArg1=3", "0 5", "23011x3 23012x0", "hit:100 23011x4 23012")]
    [InlineData("Revolver ScriptArg0=2 ScriptArg1=3", "0 5", "23011x4", "hit:200! 23011x5")]
    [InlineData("Revolver ScriptArg0=2 ScriptArg1=3", "0 5", "23011x6", "hit:300! 23011x7")]
    [InlineData("LightningWand", "0 5", "", "hit:100")]
    [InlineData("LightningWand", "0 5", "273", "hit:100!")]
    [InlineData("MultiLightningWand", "0 5", "18032", "hit:100!")]
    [InlineData("TracingBomb ScriptArg5=7", "0 5", "7x0", "hit:100 7")]
    [InlineData("TracingBomb ScriptArg5=7", "0 5", "7x0 1215100", "hit:100")]
    [InlineData("SprayGun ScriptArg0=7 ScriptArg1=2 ScriptArg2=3", "0 5", "enemy:7*3", "hit:100")]
    [InlineData("SprayGun ScriptArg0=7 ScriptArg1=2 ScriptArg2=3", "0 5", "enemy:7*4", "hit:200!")]
    [InlineData("SprayGun ScriptArg0=7 ScriptArg1=2 ScriptArg2=3", "0 5", "enemy:7*4 1515200", "hit:100")]
    [InlineData("UmbrellaShot ScriptArg0=7 ScriptArg1=2", "0 5", "7x2 16013x0", "hit:100")]
    [InlineData("UmbrellaShot ScriptArg0=7 ScriptArg1=2", "0 5", "7x3 16013x0", "hit:100 16013")]
    [InlineData("UmbrellaShot ScriptArg0=7 ScriptArg1=2", "0 5", "7x4 16013 16012x0", "hit:200! -7x4 -16013 enemy:16012")]
    [InlineData("StMauriceSpear", "0 5", "enemy:22091", "")]
    [InlineData("TractionBomb", "0 5", "807200 807201x0", "hit:100 enemy:807201")]
    public void SkillScriptsChooseTheDamage(string skill, string enemy, string buffs, string expected)
    {
        using var trial = new SkillTrial(skill, enemy, buffs);
        Assert.Equal(expected, trial.Cast());
    }

    [Theory]
    [InlineData(1, "", "hit:20", 10)]
    [InlineData(8, "", "hit:42", 14.6)]
    [InlineData(20, "", "hit:100!", 20)]
    [InlineData(20, "615200", "hit:130!", 20)]
    public void ABowIsDrawn(int frames, string buffs, string expected, double reach)
    {
        using var trial = new SkillTrial("ArcherAttack ScriptArg0=0.2 ScriptArg1=0.5 HasAimState=T MaxChargeTime=1 NeedMod=T MaxRange=20", buffs: buffs);
        trial.Match.Use(0, 1, InputType.Down, VInt3.forward);
        trial.Match.Step(frames);
        Assert.Equal(reach, trial.Skill.Info.MaxRange.ToFloat, 0.1);
        Assert.Equal(expected, trial.Cast(held: 0));
        Assert.Equal(4.1, trial.Skill.Info.MaxRange.ToFloat, 0.1);
    }

    [Theory]
    [InlineData("TracingBomb ScriptArg0=2", CharacterStateType.Crippled, "hit:200!")]
    [InlineData("MultiLightningWand", CharacterStateType.Transparent, "")]
    public void TheStateOfTheEnemyCounts(string skill, CharacterStateType state, string expected)
    {
        using var trial = new SkillTrial(skill);
        trial.Enemy.TurnOnState(state, VFixedPoint.One);
        Assert.Equal(expected, trial.Cast());
    }

    [Theory]
    [InlineData(5, "hit:25")]
    [InlineData(20, "hit:100")]
    public void HalfOfTheChargeIsAQuarterOfTheHit(int frames, string expected)
    {
        using var trial = new SkillTrial("FlashArrow HasAimState=T MaxChargeTime=0.66");
        Assert.Equal(expected, trial.Cast(held: frames));
    }

    // The rows hold: the places of enemy and friend, buffs, and what a beam with a reach of five units does.
    [Theory]
    [InlineData("0 3", "0 4", "", "heal:25 hit:100")]
    [InlineData("0 9", "0 4", "", "heal:50!")]
    [InlineData("0 3", "0 9", "", "hit:200!")]
    [InlineData("0 9", "0 4", "899430", "heal:2 heal:50!")]
    public void ABeamHealsFriends(string enemy, string friend, string buffs, string expected)
    {
        using var trial = new SkillTrial("CureLine r=5 AffectedCamp=0 ScriptArg0=0.25 ScriptArg1=2", enemy, buffs);
        trial.Friend.SetPosition(SkillTrial.Place(friend));
        trial.Friend.CurrHP = trial.Caster.CurrHP = VFixedPoint.Create(500);
        Assert.Equal(expected, trial.Cast());
    }

    [Theory]
    [InlineData("0 9", "", "hit:150! enemy:7")]
    [InlineData("0 9", "friend:15170210 friend:15170310", "hit:180! enemy:7")]
    [InlineData("0 11", "", "hit:100")]
    [InlineData("0 11", "friend:15170620", "hit:150! enemy:7")]
    public void ARobotHitsHarderWithItsOwnerAtHand(string owner, string buffs, string expected)
    {
        using var trial = new SkillTrial("MainRobotShot ScriptArg0=5 ScriptArg1=1.5 ScriptArg2=7", buffs: "7x0 " + buffs);
        trial.Caster.SummonOwner = trial.Friend;
        trial.Friend.SetPosition(SkillTrial.Place(owner));
        Assert.Equal(expected, trial.Cast());
        trial.Friend.Die(null, null, Character.DieType.normal);
        Assert.Equal("hit:100", trial.Cast());
    }
}
