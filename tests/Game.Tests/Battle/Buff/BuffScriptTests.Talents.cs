using System.Linq;
using DravGame;
using DravGame.Skill;
using Xunit;
using static DravGame.CharacterPropertyType;

namespace Game.Tests.Battle.Buff;

// Scripts of talents, items and stances.
public sealed partial class BuffScriptTests
{
    [Theory]
    [InlineData(2, "GS211A 0.3 1.5", "", "221", "0/-150")]
    [InlineData(2, "GS211A 0.2 1.5", "", "221", "0/-100")]
    [InlineData(2, "GS211B 0.2 1.5", "", "221", "0/-150")]
    [InlineData(2, "GS215A 1.5", "hidden", "221", "0/-150")]
    [InlineData(2, "SGS_Sniper_Purple_1 0.2 0.5", "", "221", "0/-150")]
    [InlineData(2, "SGS_Sniper_Purple_2 0.2 0.5", "", "221", "0/-100")]
    [InlineData(2, "SGS_Sniper_Red_1 0.5", "", "221s", "0/-150")]
    [InlineData(2, "SGS_Sniper_Blue_2 13", "", "221v", "0/-100 other:13")]
    [InlineData(2, "SGS_Sniper_Red_2 13", "", "<121", "-100/0 own:13")]
    [InlineData(3, "GS311B 1.5", "other:3022", "321", "0/-150")]
    [InlineData(3, "GS315A 0.5", "", "321", "50/-100")]
    [InlineData(3, "SGS_Assassin_Red_2 0.3 0.5", "", "321", "0/-100")]
    [InlineData(3, "SGS_Assassin_Red_2 0.3 0.5", "other:weak", "321", "0/-150")]
    [InlineData(3, "SGS_Assassin_Yellow_2 13 0.5", "own:13", "321", "0/-150 own:-13")]
    [InlineData(5, "GS511B 20 13 3", "other:3", "<121", "-80/0")]
    [InlineData(5, "GS511B 20 13 3", "", "<121", "-100/0")]
    [InlineData(6, "GS607B 0.5", "", "621", "0/-115")]
    [InlineData(6, "GS611B 0.9 0.5", "", "601", "0/-136")]
    [InlineData(7, "GS711A1 1.5", "other:11", "701", "0/-150")]
    [InlineData(7, "GS715A3 13", "", "1001001", "0/-100 own:13")]
    [InlineData(7, "SGS_Engineer_Red_2_c 0.5 13", "other:13", "701", "0/-150")]
    [InlineData(8, "SGS_Nurse_Yellow_1 13", "", "801", "0/-100 other:13")]
    [InlineData(9, "SGS_Spider_Blue_1 0.5", "other:85", "921", "0/-150")]
    [InlineData(10, "GS1015B 0.5", "", "1041", "50/-100")]
    [InlineData(10, "SGS_ShieldCat_Red_1 0.5", "other:weak", "1021", "0/-150")]
    [InlineData(10, "SGS_ShieldCat_Red_1 0.5", "own:weak", "1021", "0/-100")]
    [InlineData(11, "GS1111A 0.5 2", "", "1101", "0/-200")]
    [InlineData(11, "GS1111B 0.5 2", "", "1101", "0/-100")]
    [InlineData(13, "GS1315B 0.5", "", "1303", "50/-100")]
    [InlineData(14, "GS1411A 2", "own:14031", "1401", "0/-200")]
    [InlineData(14, "SGS_TianYuan_Yellow_2 13", "", "1401s", "0/-100 own:13")]
    [InlineData(16, "GS1615B 2", "own:16011", "1601", "0/-200")]
    [InlineData(18, "GS1815B 13 3", "", "1821", "0/-100 own:3 other:13")]
    [InlineData(20, "GS2015A 0.2 0.5", "", "2001", "20/-100")]
    [InlineData(21, "GS2115B 4 0.5", "other:below", "2102", "0/-125")]
    [InlineData(21, "GS2115B 4 0.5", "other:above", "2102", "0/-100")]
    [InlineData(21, "GS2115B 4 0.5", "other:above", "2101", "0/-75")]
    [InlineData(22, "GS2215B", "", "2221v", "0/-100 other:2215201")]
    [InlineData(24, "SGS_Mia_Yellow_1", "", "2401v", "100/-100")]
    [InlineData(4, "EventDamageReduce", "", "<121o", "-50/0")]
    [InlineData(4, "EventDamageReduce", "", "<121", "-100/0")]
    [InlineData(4, "BuffWhenTakeDamage 13", "", "<121", "-100/0 own:13")]
    [InlineData(4, "HPBottleBuff", "", "<121", "-100/0 own:-1")]
    [InlineData(4, "ItemHpHeal 13", "", "<121o", "-100/0")]
    [InlineData(4, "ItemHpHeal 13", "", "<121", "-100/0 own:-1")]
    [InlineData(4, "ItemHpHeal 13", "own:13", "<121", "-100/0")]
    public void TalentsChangeAHit(int hero, string script, string before, string hit, string expected) =>
        BuffsChangeAHit(hero, script, before, hit, expected);

    // The rows hold: a hero, a buff script with its arguments, skills that the hero casts ("k": an enemy that it kills, "a": one that it
    // helps to kill), and the buffs that come.
    [Theory]
    [InlineData(3, "SGS_Assassin_Yellow_2 13 0.5", "302", "own:13")]
    [InlineData(3, "SGS_Assassin_Purple_2 13", "k", "own:13")]
    [InlineData(5, "SGS_Flamethrower_Red_1 503 13", "503", "own:13")]
    [InlineData(6, "SGS_Archer_Yellow_2 13", "603", "own:13")]
    [InlineData(6, "SGS_Archer_Yellow_2 13", "603 601", "")]
    [InlineData(11, "SGS_Bayonetta_Yellow_1 13", "1101", "")]
    [InlineData(13, "SGS_Andrey_Red_1 13 3", "1302", "own:13 own:3")]
    [InlineData(15, "SGS_DDT_Yellow_1 13", "1502", "own:13")]
    [InlineData(18, "SGS_Kamalu_Purple_2 5", "1802", "")]
    [InlineData(18, "SGS_Kamalu_Purple_2 6", "1802", "own:15180421")]
    [InlineData(20, "SGS_ChainSaw_Yellow_1 13", "k", "own:13")]
    [InlineData(20, "SGS_ChainSaw_Yellow_1 13", "a", "own:13")]
    [InlineData(24, "GS2407A", "2402", "own:2407101")]
    [InlineData(26, "GS2613A", "2603", "own:26013")]
    public void CastsAndTakedownsBringBuffs(int hero, string script, string happening, string expected)
    {
        Meet(hero, script);
        string story = Watch(() =>
        {
            foreach (string what in happening.Split(' '))
            {
                if (what == "k") match.Engine.BuffMgr.FireBuffEvents(carrier, BuffMgr.EventKill, other);
                else if (what == "a") match.Engine.BuffMgr.FireBuffEvents(carrier, BuffMgr.EventAssist, other, other);
                else Cast(int.Parse(what));
            }
        });
        Assert.Equal(("0/0 " + expected).Trim(), story);
    }

    // The rows hold: a hero, a buff script with its arguments, hits and shots of the main weapon ("shot"), and what the last of them changes.
    [Theory]
    [InlineData(13, "SGS_Andrey_Yellow_2 13", "1301 shot", "0/0 own:13")]
    [InlineData(13, "SGS_Andrey_Yellow_2 13", "1301 shot shot", "0/0 own:-13")]
    [InlineData(16, "SGS_Valentine_Yellow_1 0.5", "1601 1601 1601 1601 1601v", "0/-150")]
    [InlineData(16, "SGS_Valentine_Yellow_1 0.5", "1601 1601 1601 1601v", "0/-100")]
    public void ASeriesOfHitsIsRewarded(int hero, string script, string series, string expected)
    {
        Meet(hero, script);
        string change = "";
        foreach (string what in series.Split(' '))
        {
            change = Watch(() =>
            {
                if (what == "shot") carrier.GetSkillBySlot(Character.MainSkillSlot)!.Ammo!.Consume(VFixedPoint.One);
                else Hit(what);
            });
        }
        Assert.Equal(expected, change);
    }

    // The rows hold: a hero, a buff script with its arguments, a hit, a skill, and the seconds by which the hit shortens the reload of that skill:
    // first when a round is missing, then with a full magazine.
    [Theory]
    [InlineData(9, "SGS_Spider_Purple_1 2 1", "921", 903, 2, 0)]
    [InlineData(13, "GS1315A 2", "1301c", 1302, 2, 2)]
    [InlineData(13, "GS1315A 2", "1301v", 1302, 0, 0)]
    [InlineData(13, "SGS_Andrey_Yellow_1 2 1", "1301v", 1302, 2, 0)]
    [InlineData(14, "SGS_TianYuan_Red_1 2 1", "1401", 1403, 2, 0)]
    [InlineData(15, "GS1515A 2", "1501", 1503, 2, 2)]
    [InlineData(15, "SGS_DDT_Red_2 2 1", "1501", 1502, 2, 0)]
    [InlineData(20, "SGS_ChainSaw_Red_1 32", "<121", 2002, 2, 0)]
    [InlineData(22, "GS2211B 2 2202", "2221", 2202, 2, 2)]
    public void SkillsComeBackSooner(int hero, string script, string hit, int skill, int whenEmpty, int whenFull)
    {
        Meet(hero, script);
        Ammo ammo = carrier.GetSkillByID(skill)!.Ammo!;
        Assert.Equal(whenFull, Saved());
        ammo.Consume(VFixedPoint.One);
        Assert.Equal(whenEmpty, Saved());

        int Saved()
        {
            VFixedPoint before = ammo.LeftRegainTime;
            Hit(hit);
            return (int)(before - ammo.LeftRegainTime).Round().ToInt;
        }
    }

    // The rows hold: a buff script with its arguments, and what its first interval changes: health, resistance and pace (as a factor).
    // An enemy stands five units away, no friend is near, and the carrier has 80 % of its health.
    [Theory]
    [InlineData("GS1311A 6 100", 100, 0, 1)]
    [InlineData("GS1311B 6 100", 0, 0, 1)]
    [InlineData("IOGS1311A 6 100", 0, 0, 1)]
    [InlineData("IOGS1311A 5 100", 100, 0, 1)]
    [InlineData("GS1211A 20 0.9", 0, 20, 1)]
    [InlineData("GS1211B 1.5 0.9", 0, 0, 1.5)]
    [InlineData("GS515B 1.5 100 0.9", 100, 0, 1.5)]
    [InlineData("football_DashBuff 0.5 0.25", 0, 0, 1.25)]
    [InlineData("Commondo_DashBuff 0.5 0.25", 0, 0, 1.25)]
    public void IntervalsOfABuffChangeItsCarrier(string script, int health, int resistance, double speed)
    {
        Meet(4, script, interval: 1, isHurt: true);
        Assert.Equal(health, (int)(carrier.CurrHP - carrier.MaxHP * Heroes.Fixed(0.8)).Round().ToInt);
        Assert.Equal(resistance, carrier.Info[RS].ToInt);
        Assert.Equal(speed, (carrier.Info[SPD] / carrier.Info.Base[SPD]).ToFloat, 0.01);
        match.Engine.BuffMgr.RemoveBuff(carrier, 1);
        Assert.Equal((0, carrier.Info.Base[SPD]), (carrier.Info[RS].ToInt, carrier.Info[SPD]));
    }

    /// <summary>The talent's buff 13 makes the Marksman hard to see. The rows hold a hit that she takes after four seconds, and how far she walks in each step.</summary>
    [Theory]
    [InlineData(null, 0, true), InlineData(null, 0.1, false), InlineData("<121", 0, false)]
    public void AMarksmanHidesWhileSheStandsStillOutsideOfFights(string? hit, double walked, bool isHidden)
    {
        match.Setup.Mode = LevelMode.Survival;
        Meet(2, "SGS_Sniper_Yellow_1 13", interval: 0.5);
        for (int i = 0; i < 120; i++)
        {
            if (hit is not null && i == 60) Hit(hit);
            carrier.SetPosition(carrier.Position + new VInt3(VFixedPoint.Zero, VFixedPoint.Zero, Heroes.Fixed(walked)));
            match.Step();
        }
        Assert.Equal(isHidden, match.Engine.BuffMgr.IsCharacterHasBuff(carrier, 13));
    }

    /// <summary>While the stance lasts, the hero cannot walk and carries the buffs 13 and 3.</summary>
    [Fact]
    public void ABastionStandsPlantedUntilHisStanceEnds()
    {
        Meet(14, "GS9BaseBuff 13 3");
        TableSkillBuff stance = BuffRows.Row(2, -1);
        stance.BuffScript = "FortTransStateBuff";
        BuffRows.Use([stance, .. buffs.Select(static id => BuffRows.Row(id, 99))]);
        for (int i = 0; i < 2; i++)
        {
            Assert.Equal("0/0 own:2 own:13 own:3", Watch(() => match.Engine.BuffMgr.AddBuff(carrier, carrier, 2, 0, false)));
            Assert.True(carrier.IsStatsActive(CharacterStateType.Crippled) && carrier.IsLockDirection);
            Assert.Equal("0/0 own:-2 own:-13 own:-3", Watch(() => match.Engine.BuffMgr.RemoveBuff(carrier, 2)));
            Assert.False(carrier.IsStatsActive(CharacterStateType.Crippled) || carrier.IsLockDirection);
        }
    }

    /// <summary>Only the skill 109 can kill the carrier of the buff. A deadly hit with any other skill heals the carrier instead.</summary>
    [Fact]
    public void ABuffCanLetOnlyOneSkillKill()
    {
        Meet(4, "CanOnlyKillByCertainSkill 109");
        carrier.CurrHP = VFixedPoint.One;
        Hit("<121");
        Assert.Equal(carrier.MaxHP, carrier.CurrHP);
        carrier.CurrHP = VFixedPoint.One;
        Hit("<109");
        Assert.False(carrier.Alive);
    }

    /// <summary>While the script's buff lasts, the skill 1502 gives the buffs 13 and 3 instead of its own.</summary>
    [Fact]
    public void ASkillBringsOtherBuffsForAWhile()
    {
        Meet(15, "ReplaceSkillBuffs 1502 13 0 3");
        SkillInfo bucket = carrier.GetSkillByID(1502)!.Info;
        Assert.Equal([13, 3], bucket.BuffIDs);
        match.Engine.BuffMgr.RemoveBuff(carrier, 1);
        Assert.Equal(bucket.Define.BuffID, bucket.BuffIDs);
    }

    [Fact]
    public void ABouquetBurstsOnceItIsComplete()
    {
        Meet(4, "ValentineShootBuff");
        TableSkillBuffScriptable.Get()!.GetData(1)!.MaxStackTimes = 3;
        // Until now a single flower was complete.
        match.Engine.BuffMgr.RemoveBuff(carrier, 16012);
        Assert.Equal(["0/0 own:1", "0/0", "0/0 own:-1 own:16012"],
            Enumerable.Range(0, 3).Select(_ => Watch(() => match.Engine.BuffMgr.AddBuff(carrier, carrier, 1, 0, false))));
    }

    /// <summary>The buff 13 comes when the carrier has less than 90 % of its health, and again after a pause of two seconds.</summary>
    [Fact]
    public void ABuffBringsAnotherWhenHealthIsLow()
    {
        Meet(4, "AddOtherBuff_HpCondition 0.9 13 2", interval: 1, isHurt: true);
        Assert.True(match.Engine.BuffMgr.IsCharacterHasBuff(carrier, 13));
        match.Engine.BuffMgr.RemoveBuff(carrier, 13);
        match.Step(20);
        Assert.False(match.Engine.BuffMgr.IsCharacterHasBuff(carrier, 13));
        match.Step(15);
        Assert.True(match.Engine.BuffMgr.IsCharacterHasBuff(carrier, 13));
    }
}
