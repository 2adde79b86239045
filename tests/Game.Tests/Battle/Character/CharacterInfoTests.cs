using System.Collections.Generic;
using System.Linq;
using DravGame;
using Xunit;

namespace Game.Tests.Battle;

public sealed class CharacterInfoTests
{
    [Fact]
    public void AnAttributeFollowsTheOneThatFeedsIt()
    {
        using var match = new Match(withContent: false);
        TableCharacterAttributesScriptable.Use(new TableCharacterAttributes { Name = "HPMax", IsINT = true, MaxValue = VFixedPoint.Create(2000) });
        PropertyDefine.Reload();
        TableSkinScriptable.Use(new TableSkin { ID = 1 });
        TableCharacterScriptable.Use(new TableCharacter
        {
            ID = 1, OriginalSkinID = 1, HPMax = VFixedPoint.Create(1000), AffectAttribute1 = "HPMax", PlusAttribute1 = "VIT",
            PlusRatio1 = VFixedPoint.Create(10),
        });
        CharacterInfo info = CharacterInfo.Create(1, null)!;
        var changes = new List<(CharacterPropertyType, long)>();
        info.OnPropertyChanged += (index, old) => changes.Add(((CharacterPropertyType)index, old.ToInt));

        info.Mod[CharacterPropertyType.VIT] = VFixedPoint.Create(5);
        info.Mod[CharacterPropertyType.VIT] = VFixedPoint.Create(5);
        Assert.Equal(1500, info[CharacterPropertyType.HPMax].ToInt);
        Assert.Equal([(CharacterPropertyType.VIT, 0L), (CharacterPropertyType.HPMax, 1000L)], changes);

        info.Buff.SetPropertyValue("hpmax", VFixedPoint.Create(-1000) + Heroes.Fixed(1.5));
        Assert.Equal(VFixedPoint.Create(2), info[CharacterPropertyType.HPMax]);
        info.Buff[CharacterPropertyType.HPMax] = VFixedPoint.Create(9000);
        Assert.Equal(2000, info[CharacterPropertyType.HPMax].ToInt);
    }

    [Fact]
    public void AHeroBringsTheBuffsOfItsRowTalentsAndSkin()
    {
        using var match = new Match(withContent: false);
        TableSkinScriptable.Use(new TableSkin { ID = 1, AddBuff = 30 });
        TableIOVariableBalanceScriptable.Use(new TableIOVariableBalance());
        TableTalentNewScriptable.Use(new TableTalentNew { ID = 101, BuffID = 20 });
        TableCharacterScriptable.Use(new TableCharacter { ID = 1, OriginalSkinID = 1, PassiveBuffs = [10, 10] });
        Assert.Equal([10, 10, 20, 30], CharacterInfo.Create(1, new PlayerInfo { skinID = 77, GeniusList = [101, 102] })!.PassiveBuffs);
    }

    /// <summary>Heroes are balanced for the growth mode by buffs that no other mode has.</summary>
    [Theory]
    [InlineData(LevelMode.IO, 40), InlineData(LevelMode.Team)]
    public void TheGrowthModeBalancesHeroes(LevelMode mode, params int[] buffs)
    {
        using var match = Heroes.Match(mode, 1).Start();
        TableIOVariableBalanceScriptable.Use(new TableIOVariableBalance { AddBuffId = 40 });
        Assert.Equal(buffs, CharacterInfo.Create(Heroes.Hero, new PlayerInfo())!.PassiveBuffs.Where(static buff => buff > 0));
    }

    [Fact]
    public void ExperienceLiftsAndLowersTheLevel()
    {
        using var match = Heroes.Match(LevelMode.Team, 1).Start(new MatchEngine { Rules = new FourLevels() });
        Character hero = Heroes.Of(match, 0);
        int levelUps = 0;
        BattleEvents.CharacterLevelUp.Register(_ => levelUps++);
        Assert.Equal((1, 10), (hero.Level, hero.GetIOExp()));

        hero.Info.Base[CharacterPropertyType.EXP_Coef] = Heroes.Fixed(1.5);
        hero.AddExp(3, false);
        Assert.Equal(14, hero.GetIOExp());
        hero.CurrHP = VFixedPoint.Create(50);
        hero.AddExp(20, false);
        Assert.Equal((4, 3, 4, 50), (hero.Level, levelUps, hero.Info[CharacterPropertyType.VIT].ToInt, hero.CurrHP.ToInt));
        Assert.Equal(8, hero.Info[CharacterPropertyType.AD].ToInt);

        hero.Info.Base[CharacterPropertyType.EXP_Coef] = VFixedPoint.One;
        hero.Info.Base[CharacterPropertyType.LevelExpCoef] = VFixedPoint.Two;
        Assert.Equal((4, 80), (hero.Level, hero.GetIOExp()));
        hero.SetIOExp(0);
        Assert.Equal((1, 20, 1), (hero.Level, hero.GetIOExp(), hero.Info[CharacterPropertyType.VIT].ToInt));
    }

    /// <summary>Rules with four levels, ten points of experience apart.</summary>
    sealed class FourLevels : EmptyMapScript
    {
        public override void OnInit(BattleEngine engine)
        {
            base.OnInit(engine);
            TableInBattleExp = new TableIOExpScriptable();
            for (int level = 1; level <= 4; level++)
            {
                TableInBattleExp.Add(new TableIOExp
                { ID = 1000 + level, SumExp = level * 10, VIT = VFixedPoint.Create(level), AD = VFixedPoint.Create(level * 2) });
            }
        }
    }
}
