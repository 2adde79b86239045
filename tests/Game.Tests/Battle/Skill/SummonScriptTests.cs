using System.Collections.Generic;
using System.Linq;
using DravGame;
using DravGame.CharacterScript;
using DravGame.Skill;
using Engine.Basics;
using Xunit;

namespace Game.Tests.Battle.Skill;

/// <summary>Skills that summon mines, robots, walls and other units.</summary>
public sealed class SummonScriptTests
{
    const string Throw = " SelectType=3 FixAngle=T ThrowAngle=45 MaxRange=10 AimMaxLimit=10";

    [Theory]
    [InlineData("BuildItemMine1", 10058, "ItemMine1", 12301403)]
    [InlineData("BuildItemBoomMine1", 10066, "ItemBoomMine1", 12302703)]
    public void FiveMinesOfAKindLieAtATime(string skill, int unit, string kind, int buff)
    {
        using var trial = Start(skill, unit, kind, buff + "x0");
        for (int i = 1; i <= 6; i++) trial.Cast($"0 {i}");
        Assert.Equal(Enumerable.Range(2, 5).Select(z => $"0 {z}: {buff}"), Standing(trial, unit));
        Assert.All(trial.Caster.GetSummons(), static mine => Assert.True(mine.IsStatsActive(CharacterStateType.Untargettable)));
    }

    [Fact]
    public void ACastLaysOneBananaPeel()
    {
        using var trial = Start("Banana AtkFrm1=0.1 Duration=1", 10016, "BananaPeel", "");
        trial.Cast("3 4");
        Assert.Equal(["3 4: "], Standing(trial, 10016));
        Assert.Same(trial.Caster, trial.Match.Engine.GetBegin(CharacterType.Monster) is BananaPeel peel ? peel.Owner : null);
        Assert.True(trial.Caster.IsStatsActive(CharacterStateType.CannotRotate));
    }

    [Theory]
    [InlineData("", "58 59")]
    [InlineData("811100", "811101 811103")]
    [InlineData("811100 811200", "811101 811103 811201 811204")]
    public void AHealingAreaCarriesTheBuffsOfItsTalents(string talents, string expected)
    {
        using var trial = Start("CureAreaBuild ScriptArg0=2" + Throw, 10020, "CureArea", "58x0 59x0 811101x0 811103x0 811201x0 811204x0 " + talents, "1");
        trial.Cast("0 5");
        Assert.Equal(["0 5: " + expected], Standing(trial, 10020));
        trial.Match.Step(25);
        Assert.Empty(Standing(trial, 10020));
    }

    [Fact]
    public void HealingRobotsStandTwoAtATime()
    {
        using var trial = Start("CureRobotBuild ScriptArg0=9 ScriptArg1=2 ScriptArg2=7 ProjectileId=1" + Throw, 10037, "CureRobot", "7x0", "1!");
        foreach (int z in new[] { 3, 4, 6 }) trial.Cast($"0 {z}", frames: 40);
        Assert.Equal(["0 4: 7", "0 6: 7"], Standing(trial, 10037));
    }

    // The rows hold: a skill, the id and script of its summons, buffs, and the summons that stand after three casts at 1, 2 and 3 units ahead.
    // In the first row two robots stand at (0, 2) and (0, 3), each with the buff 7021.
    [Theory]
    [InlineData("EngineerRobotBuild ScriptArg0=2", 10010, "EngineerRobot", "7021x0", "0 2: 7021, 0 3: 7021")]
    [InlineData("PulsedFieldBuild", 10011, "PulsedField", "", "0 1: , 0 2: , 0 3: ")]
    [InlineData("ItemCureRobotBuild ScriptArg0=9 ScriptArg1=2 ScriptArg2=7", 10071, "ItemCureRobot", "7x0", "0 0: 7, 0 0: 7")]
    [InlineData("Item_Eye ScriptArg0=9", 10074, "ItemEye", "12303901x0", "0 0: 12303901, 0 0: 12303901, 0 0: 12303901")]
    [InlineData("Item_Eye ScriptArg0=1", 10074, "ItemEye", "12303901x0", "0 0: 12303901")]
    [InlineData("FlameBarrelBuild", 10018, "FlameBarrel", "", "0 0: , 0 0: , 0 0: ")]
    [InlineData("Substitude ScriptArg0=2 ScriptArg1=1", 10014, "SubstitudeAssassin", "19x0", "0 0: , 0 1: ")]
    [InlineData("PoisonGasBuild ProjectileId=1" + Throw, 10034, "PoisonGas", "15091x0 15093x0", "0 0: 15091 15093, 0 1: 15091 15093, 0 2: 15091 15093")]
    [InlineData("SpiderWebBuild ProjectileId=1" + Throw, 10013, "SpiderWeb", "84x0 907101x0 907200 907201x0", "0 0: 84 907201, 0 1: 84 907201, 0 3: 84 907201")]
    [InlineData("SprayGun ProjectileId=1" + Throw, 10085, "CureArea", "15013x0", "0 0: 15013, 0 1: 15013, 0 3: 15013")]
    [InlineData("FuelBomb ScriptArg0=9" + Throw, 10103, "Fuel", "76x0 77x0", "0 1: 76, 0 2: 76, 0 3: 76")]
    [InlineData("FuelBomb ScriptArg0=9" + Throw, 10103, "Fuel", "76x0 77x0 511100", "0 1: 77, 0 2: 77, 0 3: 77")]
    public void ThreeCastsLeaveTheirSummons(string skill, int unit, string kind, string buffs, string expected)
    {
        using var trial = Start(skill, unit, kind, buffs, "1!");
        for (int z = 1; z <= 3; z++) trial.Cast($"0 {z}");
        Assert.Equal(expected, string.Join(", ", Standing(trial, unit)));
    }

    /// <summary>The wall is as high as the deck of a ship. A hero whom a hook pulled to a decoy in there could not get out again.</summary>
    [Theory]
    [InlineData(LayerManager.ID.OpaqueCollider)]
    [InlineData(LayerManager.ID.OnlyBlockMove)]
    public void DecoysDoNotStandInWalls(int layer)
    {
        using var trial = Start("Substitude ScriptArg0=3 ScriptArg1=1", 10014, "SubstitudeAssassin", "19x0", "1!");
        SolidBox.Put(new Vec3(0, 0.6f, 2), new Vec3(4, 1.2f, 1.5f), layer: layer);
        trial.Cast("0 1");
        Assert.Equal(["0 0: ", "0 0: ", "0 1: "], Standing(trial, 10014).Order());
    }

    /// <summary>Up on a ramp, and below the deck on which the hero stands. A trap does not notice enemies who are half a unit higher or lower.</summary>
    [Theory]
    [InlineData(0, 0.8f), InlineData(1.2f, 0)]
    public void WhatIsSetUpStandsOnTheGround(float from, float expected)
    {
        using var trial = Start("PulsedFieldBuild", 10011, "PulsedField", "");
        SolidBox.Put(new Vec3(0, expected - 0.5f, 3), new Vec3(4, 1, 2));
        trial.Caster.SetPosition(new VInt3(VFixedPoint.Zero, VFixedPoint.Create(from), VFixedPoint.Zero));
        trial.Cast("0 3", frames: 1);
        Assert.Equal(expected, trial.Caster.GetSummons().Single().Position.y.ToFloat, 0.05);
    }

    [Fact]
    public void ARobotThatGoesGivesBackAPartOfTheSkill()
    {
        using var trial = Start("EngineerRobotBuild ID=702 MaxCount=9 AmmoPerAtk=1 RegainTime=10", 10010, "EngineerRobot", "15070420");
        trial.Cast(frames: 1);
        Assert.Equal(3, trial.Skill.Ammo!.LeftRegainTime.ToFloat, 0.2);
    }

    [Fact]
    public void AllRobotsAreStrengthened()
    {
        using var trial = Start("StrengthenRobot", 10010, "EngineerRobot", "16x0 7092x0");
        for (int i = 0; i < 2; i++) trial.Caster.CreateSummon<EngineerRobot>(10010, CharacterType.Summon, false);
        Assert.Equal("7092x2", trial.Cast());
        Assert.Equal(["0 0: 16", "0 0: 16"], Standing(trial, 10010));
    }

    [Fact]
    public void TheSecondWallGoesWhenTheFirstHasHadItsTime()
    {
        using var trial = Start("JellyWallBuild ScriptArg0=10102 ProjectileId=1" + Throw, 10102, "Shield", "19021x0", "1!");
        trial.Cast("0 3", frames: 39);
        trial.Cast("0 6", frames: 29);
        Assert.Equal(2, trial.Caster.GetSummonCount<Shield>());
        trial.Match.Step(20);
        Assert.Equal(3, trial.Caster.GetSummons().Single().Position.z.ToFloat, 0.5);
    }

    [Fact]
    public void AShieldIsCarriedUntilItsAmmunitionIsGone()
    {
        using var trial = new SkillTrial("ShieldBuild ScriptArg0=5 ScriptArg1=2 MaxCount=30 RegainTime=-1", skills: ["ID=9"], slot: 2);
        TableCharacterScriptable.Get()!.Add(new TableCharacter { ID = 5, CharacterScript = "Shield", OriginalSkinID = 1, HPMax = VFixedPoint.One });
        trial.Cast();
        trial.Caster.SetPosition(new VInt3(0, 0, 7));
        trial.Match.Step();
        Shield shield = trial.Caster.GetSummon<Shield>(0)!;
        Assert.Equal((0, 9), (shield.Position.x.ToInt, shield.Position.z.ToInt));

        var hit = new Damage { Amount = VFixedPoint.Create(50), Caster = trial.Enemy };
        shield.TakeDamage(hit);
        Assert.Equal((20, 0, false), (hit.Amount.ToInt, trial.Skill.Ammo!.CurAmmo.ToInt, shield.Alive));
    }

    /// <summary>A drone that an invisible block keeps from the ground hovers above the block, and its time runs out there, too.</summary>
    [Theory]
    [InlineData(0, 3, 50), InlineData(7, 7, 27)]
    public void ADroneHoversWhereThePlayerAims(float blockedUpTo, float height, float health)
    {
        using var trial = Start("ScoutDroneLauncher ScriptArg0=2", 10002, "ScoutDrone", "");
        SolidBox.Put(new Vec3(0, blockedUpTo - 1, 9), new Vec3(4, 2, 4), layer: LayerManager.ID.OnlyBlockMove);
        TableCharacter row = TableCharacterScriptable.Get()!.GetData(10002)!;
        (row.HPMax, row.MoveSpeed, row.PhysicsEffect, row.IsCanMove) = (VFixedPoint.Create(100), VFixedPoint.Create(6), true, true);
        trial.Cast("0 9");
        var drone = trial.Caster.GetSummon<ScoutDrone>(0)!;
        trial.Match.Step(64);
        Assert.Equal((0, 9), (drone.Position.x.ToInt, drone.Position.z.ToInt));
        Assert.Equal(height, drone.Position.y.ToFloat, 0.2);
        Assert.Equal(health, drone.CurrHP.ToFloat, 5.0);
        trial.Match.Step(20);
        Assert.False(drone.Alive);
    }

    static SkillTrial Start(string skill, int unit, string kind, string buffs, string shots = "")
    {
        var trial = new SkillTrial(skill, "50 50", buffs, shots);
        TableCharacterScriptable.Get()!.Add(new TableCharacter { ID = unit, CharacterScript = kind, OriginalSkinID = 1, HPMax = VFixedPoint.One });
        return trial;
    }

    /// <summary>Returns the living characters with the given id, the oldest first, each as "x z: buffs".</summary>
    static List<string> Standing(SkillTrial trial, int unit)
    {
        var all = new List<string>();
        foreach (Character c in trial.Match.Engine.GetCharacters(CharacterType.All))
        {
            if (c.CharacterID != unit || !c.Alive) continue;
            IEnumerable<int> buffs = c.SkillComp.GetAttachedBuffs().OfType<BuffInstance>().Select(static buff => buff.Info.ID);
            all.Insert(0, $"{c.Position.x.ToFloat:0} {c.Position.z.ToFloat:0}: {string.Join(' ', buffs)}");
        }
        return all;
    }
}
