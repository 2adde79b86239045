using System.Linq;
using DravGame;
using DravNet;
using Engine.Platform;
using Xunit;

namespace Game.Tests.Net;

public class SocketPlayerTests
{
    const int Hero = 3;

    readonly SocketPlayer player = new(1, "Ada", 1, 1, 0, 0, 0, 0, 0, 0, 0, 0, 0, 0);

    public SocketPlayerTests()
    {
        Preferences.DeleteAll();
        TableTalentNewScriptable.Use(
            new TableTalentNew { ID = 301, CharacterLevel = 1, TalentGroupID = 1, TalentID = 1 },
            new TableTalentNew { ID = 302, CharacterLevel = 2, TalentGroupID = 1, TalentID = 2 },
            new TableTalentNew { ID = 303, CharacterLevel = 3, TalentGroupID = 4, TalentID = 1 });
    }

    CharacterGrowthAttribute Growth => player.CharacterGrowthInfo[Hero];

    static pb_character_info At(int level) => new()
    {
        character_id = Hero,
        level = level,
        skin_id = 31,
        sheet_list =
        {
            new() { name = "", talent = new() { talent1 = 302, talent2 = 999 } },
            new() { name = "B", talent = new() },
        },
        skin_list = { new() { skin_id = 31 }, new() { skin_id = 32, effective_time = 5 } },
    };

    [Fact]
    public void AHeroThatRisesOpensTalentsAndLeavesMarks()
    {
        player.ResetCharacterGrowth([At(2)]);
        Assert.Equal([Hero], player.character_list);
        Assert.Equal([1, 1, 0], Growth.GeniusList[..3]);
        Assert.Equal(["我的天赋1", "B"], Growth.GeniusSheetName[..2]);
        Assert.Equal([302, 0, 0, 0], Growth.GeniusSchemeDic[1]);
        Assert.Equal(0, Preferences.GetInt("103"));

        player.UpdateCharacter(At(3));
        Assert.Equal([302, 0, 0, 303], Growth.GeniusSchemeDic[1]);
        Assert.Equal([0, 0, 0, 303], Growth.GeniusSchemeDic[2]);
        Assert.Equal((1, 1), (Preferences.GetInt("103"), Preferences.GetInt("10303")));

        using var log = new LogLines();
        player.UpdateCharacter(At(4));
        Assert.Equal(["英雄天赋没有配置 ID：3"], log);
        Assert.Equal(4, Growth.Level);
        Assert.Equal([Hero], player.character_list);
    }

    /// <summary>Several players may use the same machine, which stores the last hero of each. The third one's is no longer in the game.</summary>
    [Fact]
    public void EachPlayerComesBackWithTheirHero()
    {
        TableCharacterScriptable.Use(new TableCharacter { ID = Hero, Type = (int)CharacterType.Player });
        player.ChooseHero(Hero);
        Assert.Equal(Hero, player.heroID);
        Player(3).ChooseHero(27);
        Assert.Equal([Hero, SocketPlayer.FirstHero, SocketPlayer.FirstHero], new[] { 1, 2, 3 }.Select(static id =>
        {
            SocketPlayer back = Player(id);
            back.TakeFormerHero();
            return back.heroID;
        }));

        static SocketPlayer Player(int id) => new(id, "Ada", 1, 1, 0, 0, 0, 0, 0, 0, 0, 0, 0, 0);
    }

    /// <summary>The server sends a hero without talents, and with a talent sheet that has no name.</summary>
    [Fact]
    public void AnIncompleteHeroHidesNoOther()
    {
        player.ResetCharacterGrowth([new() { character_id = 4, sheet_list = { new() } }, At(1)]);
        Assert.Equal([4, Hero], player.character_list);
        Assert.Equal([0, 0, 0, 0], player.CharacterGrowthInfo[4].GeniusSchemeDic[1]);
    }

    [Fact]
    public void HeroesAndSkinsCountAsOwnedUntilTheyExpire()
    {
        player.UpdateCharacter(At(1));
        player.UpdateCharacter(new() { character_id = 4, effective_time = -2 });
        Assert.Equal((true, false), (player.HaveCharacterById(Hero), player.HaveCharacterById(4)));
        Assert.Equal((true, false), (player.HaveSkinByID(31, Hero), player.HaveSkinByID(32, Hero)));
        Assert.Equal((1, 1), (player.GetHeroCount(), player.GetSkinCount()));
        Assert.Equal((31, -1), (player.GetCurSkinIDByCharID(Hero), player.GetCurSkinIDByCharID(9)));

        player.UpdateFreeHero([Hero, 9]);
        Assert.True(player.isEffectiveHero(Hero));
        player.UpdateFreeHero([]);
        Assert.False(player.isEffectiveHero(Hero));

        player.DelCharacter(Hero);
        Assert.Equal((false, false), (player.HaveCharacterById(Hero), player.isRealHave(Hero)));
    }

    [Fact]
    public void TalentSheetsCloseUpAfterOneIsDeleted()
    {
        player.UpdateCharacter(new() { character_id = Hero });
        for (int sheet = 1; sheet <= 3; sheet++)
        {
            Assert.Equal(sheet, player.AddTalentSheet(Hero));
            player.UpdateCharacterGenius(Hero, sheet, "ABC"[sheet - 1].ToString(), new() { talent1 = 300 + sheet, talent2 = 999 });
        }
        player.DelTalentSheet(Hero, 2);
        Assert.Equal(["A", "C", "", "", ""], Growth.GeniusSheetName);
        Assert.Equal([1, 2], Growth.GeniusSchemeDic.Keys.Order());
        Assert.Equal([303, 0, 0, 0], Growth.GeniusSchemeDic[2]);

        player.UpdateCharacterGenius(Hero, 2, "", new());
        Assert.Equal("我的天赋2", Growth.GeniusSheetName[1]);
        Assert.Equal([3, 4, 5, 6, 6], Enumerable.Range(0, 5).Select(_ => player.AddTalentSheet(Hero)));
        Assert.Equal(5, Growth.GeniusSchemeDic.Count);
    }

    [Fact]
    public void BitSets()
    {
        player.AddCharacterSkin(Hero, 3);
        player.AddCharacterSkin(Hero, 5);
        Assert.Equal([true, true, true, false], new[] { 3, 5, 35, 4 }.Select(skin => player.IsOwnSkin(Hero, skin)));

        player.mask = 1L << 40 | 1;
        Assert.Equal([true, false, true], new[] { 1, 2, 32 }.Select(player.GetMask));
    }

    [Fact]
    public void SeatsOfAMatch()
    {
        var seats = new[] { 5, 4 }.Select(index =>
        {
            var seat = new PlayerInfo();
            seat.Deserialize(new() { name = "ROBOT", index = index, type = 2, character_talent_list = { 301 } });
            return seat;
        }).Order().ToArray();
        Assert.Equal(["ROBOT4", "ROBOT5"], seats.Select(seat => seat.PlayerName));
        seats[1].Deserialize(new() { name = new string('x', 1000000) });
        Assert.InRange(seats[1].PlayerName.Length, 32, 99);
        Assert.Equal((PlayerType.AI, 301), (seats[0].Type, seats[0].GeniusList[0]));
        Assert.Equal("player : 0 [\n\tcamp : 0\n\tid : 0\n\tindex : 4\n\tname : ROBOT4\n\tfacelook : 0\n\tskillID : 0\n]", seats[0].ToString());
    }

    [Fact]
    public void BattlePlayersRankByAssistsThenKillsThenHealing()
    {
        DravBattlePlayer With(int assists, int kills, int cure) => new(1, "", 0, 0, 0, 0) { AssistCount = assists, KillCount = kills, Cure = cure };
        DravBattlePlayer healer = With(1, 2, 9);
        Assert.True(healer.Compare(With(1, 2, 8)) > 0);
        Assert.True(healer.Compare(healer, With(1, 3, 0)) < 0);
        Assert.True(healer.Compare(With(0, 9, 9)) > 0);
        Assert.Equal(0, healer.Compare(With(1, 2, 9)));
    }
}
