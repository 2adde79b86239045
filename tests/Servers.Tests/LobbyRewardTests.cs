using System;
using System.Collections.Generic;
using System.IO;
using System.Linq;
using ClientDataBase;
using DravGame;
using DravGame.Framework;
using DravNet;
using Game.Tests.Content;
using Xunit;

namespace Servers.Tests;

/// <summary>Rewards of the game server for matches, lessons and tasks, and what players can do with them.</summary>
public sealed class LobbyRewardTests : IDisposable
{
    const long Me = 1;

    readonly string folder = Directory.CreateTempSubdirectory().FullName;
    readonly Days days = new();
    LocalLobby lobby;

    public LobbyRewardTests()
    {
        StaticState.Reset();
        TableContent.Current = new TableContent(ContentFolder.Path);
        lobby = new LocalLobby(folder) { Time = days };
        Record.Name = "Ada";
    }

    PlayerRecord Record => lobby.Enter(Me).Record;

    public void Dispose()
    {
        StaticState.Reset();
        // Another thread may still be writing the players' records.
        lobby.Close();
        Directory.Delete(folder, true);
    }

    [Fact]
    public void ASheetHoldsOneOpenTalentOfEachLine()
    {
        Assert.Equal([101, 104, 107, 110], HeroDesk.TalentsOf(Record, 1, 2));
        Save(1, 2, 103, 106, 0, 110);
        Save(1, 3, 104, 0, 0, 0); // of another line
        Save(1, 3, 201, 0, 0, 0); // of another hero
        Save(1, 3, 0, 0, 0, 112); // not open yet
        Save(1, 4, 101, 0, 0, 0);
        Play(Me, true, LevelMode.Team, LevelMode.Team, LevelMode.Team);
        Save(1, 1, 0, 0, 0, 112);

        StartAgain();
        Assert.Equal([112], HeroDesk.TalentsOf(Record, 1, 1));
        Assert.Equal([103, 106, 110], HeroDesk.TalentsOf(Record, 1, 2));
        Assert.Equal([101, 104, 107, 110], HeroDesk.TalentsOf(Record, 1, 3));
        Assert.Empty(HeroDesk.TalentsOf(Record, 1, 4));
        // After a change of the table, talents that have become locked can still be replaced one at a time.
        foreach (int talent in new[] { 101, 104 }) TableTalentNewScriptable.Get()!.GetData(talent)!.CharacterLevel = 99;
        Save(1, 3, 102, 104, 107, 110);
        Assert.Equal([102, 104, 107, 110], HeroDesk.TalentsOf(Record, 1, 3));
    }

    /// <summary>Players bring their records in files, which they can edit.</summary>
    [Fact]
    public void AnEditedRecordGivesNeitherTwoTalentsOfALineNorAnythingOfAnotherHero()
    {
        pb_character_info hero = Record.OwnHeroes[1] = HeroDesk.InfoOf(Record, 1);
        hero.sheet_list[0].talent = new pb_character_talent { talent1 = 102, talent2 = 101, talent3 = 201, talent4 = 110 };
        hero.skin_id = HeroDesk.InfoOf(Record, 2).skin_id;
        Assert.Equal([102, 110], HeroDesk.TalentsOf(Record, 1, 1));
        Assert.Equal(100, HeroDesk.SkinOf(Record, 1));
    }

    void Save(int hero, int sheet, int first, int second, int third, int fourth) => Ask(OpCode.REQ_SAVE_TALENT_SHEET_TOS, new save_talent_sheet_tos
    {
        character_id = hero,
        index = sheet,
        name = "",
        talent = new pb_character_talent { talent1 = first, talent2 = second, talent3 = third, talent4 = fourth },
    });

    [Fact]
    public void ItemsOfAChestAreKeptAndOnlyOwnedOnesAreUsedSoldOrWorn()
    {
        Use(202, 1);
        Sell(311, 1);
        Dress(1, 101);
        Assert.Empty(Record.Items);
        Assert.Equal((0, 100), (Record.Gold, HeroDesk.InfoOf(Record, 1).skin_id));

        Record.Items.AddRange([new pb_item { id = 202, stack = 60 }, new pb_item { id = 311, stack = 3 }]);
        Sell(311, 2);
        Sell(311, 2);
        Assert.Equal(20, Record.Gold);
        for (int i = 0; i < 60; i++) Use(202, 5);
        Use(202, 1);
        Dress(1, 101);

        StartAgain();
        Assert.Equal(101, HeroDesk.InfoOf(Record, 1).skin_id);
        Assert.Equal(1, Record.Items.Find(static item => item.id == 311)?.stack);
        Assert.DoesNotContain(Record.Items, static item => item.id == 202);
        // Each chest gives three things: items in the bag, skins for heroes, or tickets for skins that the player has already.
        int skins = Record.OwnHeroes.Values.Sum(static hero => hero.skin_list.Count - 1);
        Assert.Equal(60 * 3, Record.Items.Sum(static item => item.stack) - 1 + skins + Record.Tickets / 5);
        int purses = Record.Items.Find(static item => item.id == 302)!.stack;
        Use(302, purses);
        Assert.Equal(20 + purses * 80, Record.Gold);
    }

    void Use(int item, int number) => Ask(OpCode.REQ_USE_ITEM_TOS, new use_item_tos { item_id = item, num = number });
    void Sell(int item, int number) => Ask(OpCode.REQ_SELL_ITEM_TOS, new sell_item_tos { item_id = item, num = number });
    void Dress(int hero, int skin) => Ask(OpCode.REQ_SELECT_CHARACTER_SKIN_TOS, new select_character_skin_tos { character_id = hero, skin_id = skin });

    [Fact]
    public void ATaskIsPaidOnceAndNothingIsForgotten()
    {
        Ask(OpCode.REQ_GET_TASK_LIST_TOS, new get_task_list_tos());
        int[] today = [.. Record.DailyTasks.Keys];
        Assert.Equal(3, today.Length);
        Finish(today[0]);
        Assert.Equal(0, Record.Gold);

        for (int i = 0; i < 10; i++) Play(Me, true, LevelMode.Team, LevelMode.IO, LevelMode.OverThrowBattle, LevelMode.Survival);
        Assert.True(Record is { Gold: >= 1200, Level: > 5 });
        int before = Record.Gold + Record.Exp;
        Finish(today[0]);
        int paid = Record.Gold + Record.Exp;
        Finish(today[0]);
        Assert.True(paid > before);
        Assert.Equal(paid, Record.Gold + Record.Exp);

        StartAgain();
        Assert.Equal(paid, Record.Gold + Record.Exp);
        // A task that is no longer in the table must not take the place of another one for good.
        const int Former = 9999;
        Record.DailyTasks[Former] = 0;
        days.Now += TimeSpan.FromDays(1);
        Ask(OpCode.REQ_GET_TASK_LIST_TOS, new get_task_list_tos());
        Assert.DoesNotContain(Former, Record.DailyTasks.Keys);
        // Yesterday's other tasks are finished, but the player has not taken their rewards yet. They take no place of today's three.
        Assert.All(today[1..], task => Assert.Contains(task, Record.DailyTasks.Keys));
        Assert.Equal(2 + 3, Record.DailyTasks.Count);
    }

    [Fact]
    public void ADailyTaskIsExchangedTwiceADay()
    {
        Ask(OpCode.REQ_GET_TASK_LIST_TOS, new get_task_list_tos());
        Exchange(0);
        for (int i = 0; i < 3; i++)
        {
            int[] before = [.. Record.DailyTasks.Keys];
            Exchange(before[1]);
            Assert.Equal(i < 2 ? [before[1]] : [], before.Except(Record.DailyTasks.Keys));
            Assert.Equal(3, Record.DailyTasks.Count);
        }

        void Exchange(int task) => Ask(OpCode.REQ_REFRESH_RANDOM_TASK_TOS, new refresh_random_task_tos { task_id = task });
    }

    [Fact]
    public void WaresAreBoughtOnlyForTheirPrice()
    {
        const int Gold = 1, Tickets = 2, Once = 1, Chest = 2, LargeChest = 3;
        Buy(Once, Gold);
        Assert.Empty(Record.Items);
        (Record.Gold, Record.Tickets) = (400, 5);
        foreach (int ware in new[] { Once, Once, Chest, LargeChest }) Buy(ware, Gold);
        foreach (int ware in new[] { Once, Chest, LargeChest, 99 }) Buy(ware, Tickets);
        Buy(Chest, 0);
        Assert.Equal((100, 0), (Record.Gold, Record.Tickets));
        Assert.Equal(["201: 2", "202: 1"], Record.Items.OrderBy(static item => item.id).Select(static item => $"{item.id}: {item.stack}"));
    }

    /// <summary>If chests gave back what they cost, a player could open them without end, and would have everything on the first evening.</summary>
    [Theory]
    [InlineData(2)]
    [InlineData(3)]
    public void OpeningChestsDoesNotPayForTheNextOnes(int chest)
    {
        const int Gold = 1, Tickets = 2, Notebooks = 311, LastNotebook = 313;
        int bought = 0;
        for (Record.Gold = 20_000; Record.Gold >= 1000 || Record.Tickets >= 25; bought++)
        {
            Buy(chest, Record.Tickets >= 25 ? Tickets : Gold);
            foreach (pb_item item in Record.Items.ToArray())
            {
                if (item.id is >= Notebooks and <= LastNotebook) Sell(item.id, item.stack);
                else Use(item.id, item.stack);
            }
            Assert.True(bought < 500, $"{Record.Gold} gold and {Record.Tickets} tickets are left after {bought} chests");
        }
    }

    void Buy(int ware, int money) =>
        Ask(OpCode.REQ_BUY_COMMODITY_TOS, new buy_commodity_tos { store_type = 1, commodity_id = ware, currency_type = money });

    /// <summary>
    /// The free chest is available again after some hours, and the gift on the next day. Both are as well once a clock that was a year ahead is put right, and
    /// the chest after one hour, too.
    /// </summary>
    [Fact]
    public void GiftsComeWithTime()
    {
        foreach (int hours in new[] { 0, 3, 1, 24, -8760, -1 })
        {
            days.Now += TimeSpan.FromHours(hours);
            Ask(OpCode.REQ_CLAIM_TIMER_BONUS_TOS, new claim_timer_bonus_tos { timer_bonus_type = 1 });
            Ask(OpCode.REQ_CLAIM_SIGN_REWARD_TOS, new claim_sign_reward_tos());
        }
        Assert.Equal((5, 3), (Record.Items.Single().stack, Record.GiftsOfWeek));
    }

    [Fact]
    public void RecruitingAPlayerIsRewarded()
    {
        const long Other = 2;
        Ask(OpCode.REQ_GET_RECRUITER_CODE_TOS, new get_recruiter_code_tos());
        Accept(Me);
        Reward();
        Assert.Equal(0, Record.Gold);
        Accept(Other);
        Accept(Other);
        Reward();
        Reward();
        Assert.Equal((100, 100), (Record.Gold, lobby.Enter(Other).Record.Gold));
        Play(Other, true, LevelMode.Team);
        Assert.Equal(3, Record.Exp);
        // A player cannot be recruited by their own recruit.
        Ask(OpCode.REQ_GET_RECRUITER_CODE_TOS, new get_recruiter_code_tos(), Other);
        Ask(OpCode.REQ_ACCEPT_RECRUIT_TOS, new accept_recruit_tos { recruit_code = lobby.Enter(Other).Record.RecruitCode });
        Assert.Equal(0, Record.Recruiter);

        void Accept(long who) => Ask(OpCode.REQ_ACCEPT_RECRUIT_TOS, new accept_recruit_tos { recruit_code = Record.RecruitCode }, who);
        void Reward() => Ask(OpCode.REQ_FINISH_RECRUIT_TOS, new finish_recruit_tos { recruit_reward_id = 1 });
    }

    [Fact]
    public void ALessonIsPaidOnceAndItsStepsOnlyGoOn()
    {
        foreach (int seconds in new[] { 60, 60, 1 })
        {
            Ask(OpCode.REQ_CLIENT_EVENT_TOS, new client_event_tos { event_id = 20001 });
            lobby.Update(seconds);
            // In the time since the lesson began, a player can have finished only one of these lessons.
            foreach (int lesson in new[] { 99, 1, 2 }) Ask(OpCode.REQ_FINISH_NEWPLAYER_TEACHING_TOS, new finish_newplayer_teaching_tos { teach_id = lesson });
            Ask(OpCode.REQ_CLIENT_EVENT_TOS, new client_event_tos { event_id = 20001 });
            lobby.Update(seconds);
            foreach (int hero in new[] { 99, 4, 5 })
                Ask(OpCode.REQ_CLIENT_AUTHORITY_TOS, new client_authority_tos { type = (int)Feat.HeroLearned, args = { hero } });
        }
        foreach (int step in new[] { 5, 3 }) Ask(OpCode.REQ_UPDATE_STAGE_TOS, new update_stage_tos { stage = step });
        foreach (int hint in new[] { 15, 15, 99 })
            Ask(OpCode.REQ_ADD_NEWPLAYER_GUILD_TYPE_COUNT_TOS, new add_newplayer_guild_type_count_tos { tutorial_type = hint });
        StartAgain();
        Assert.Equal([1, 10004], Record.Lessons);
        Assert.Equal((130, 5), (Record.Gold, Record.Stage));
        Finish(2007); // the task to finish the lesson of a hero
        Assert.Equal(230, Record.Gold);
        Assert.Equal((15, 2), (Record.Hints.Single().Key, Record.Hints.Single().Value));
    }

    /// <summary>The levels need 60, 80 and 100 experience, and each brings two tickets.</summary>
    [Theory]
    [InlineData(59, 1, 59, 0), InlineData(60, 2, 0, 2), InlineData(241, 4, 1, 6)]
    public void EachNewLevelIsRewarded(int exp, int level, int left, int tickets)
    {
        // The only match that brings no experience of its own is one that is over at once in survival.
        Record.Exp = exp;
        lobby.End(lobby.Enter(Me), new MatchReport(lobby.Enter(Me), null, TableMapScriptable.Get()!.GetData(7)!, []) { Mode = LevelMode.Survival, Place = 9 });
        Assert.Equal((level, left, tickets), (Record.Level, Record.Exp, Record.Tickets));
    }

    [Fact]
    public void AchievementsAreReachedOnce()
    {
        for (int i = 0; i < 9; i++) Play(Me, true, LevelMode.Team);
        Assert.Empty(Record.Achievements);
        Play(Me, true, LevelMode.Team);
        // Achievements for ten matches, for ten victories, and for being the best ten times.
        Assert.Equal([1, 3, 8], Record.Achievements.Keys);
        int gold = Record.Gold;
        Ask(OpCode.REQ_GET_ACHIEVEMENT_LIST_TOS, new get_achievement_list_tos());
        Ask(OpCode.REQ_MODIFY_SHOW_ACHIEVEMENT_IDS_TOS, new modify_show_achievement_ids_tos { show_achievement_ids = { 8, 2, 0 } });
        StartAgain();
        Assert.Equal((gold, 1), (Record.Gold, Record.AchievementLevel));
        Assert.Equal([8], Record.ShownAchievements);
    }

    /// <summary>An error here would keep the player from all achievements, and from their rank, after every match.</summary>
    [Fact]
    public void TheDamageOfYearsCountsAsTheHighestNumber()
    {
        foreach (LevelMode mode in new[] { LevelMode.Team, LevelMode.IO })
            Record.Statistics.Add(new pb_battle_statistics { type = (int)mode, damage = 1_500_000_000 });
        Assert.Equal(int.MaxValue, Feats.Count(Record, Feat.Damage, 0));
    }

    /// <summary>Players can reach it by changing their own record, which is a plain file.</summary>
    [Fact]
    public void WealthStaysAtTheHighestNumber()
    {
        const int Chest = 201, Purse = 302, Most = int.MaxValue;
        (Record.Gold, Record.Tickets) = (Most, Most);
        Record.Items.AddRange([new pb_item { id = Chest, stack = Most }, new pb_item { id = Purse, stack = Most }]);
        Ask(OpCode.REQ_CLAIM_TIMER_BONUS_TOS, new claim_timer_bonus_tos { timer_bonus_type = 1 });
        // The second level brings tickets.
        Play(Me, true, LevelMode.Team, LevelMode.Team);
        Assert.Equal((Most, Most, Most), (Record.Gold, Record.Tickets, Record.Items[0].stack));
        Record.Gold = 0;
        Use(Purse, Most);
        Assert.Equal(Most, Record.Gold);
    }

    /// <summary>The rows hold the players' camps, and the points of a player who has the given place.</summary>
    [Theory]
    [InlineData(LevelMode.OverThrowBattle, "1 1 2 2 3 3", 2, 5), InlineData(LevelMode.OverThrowBattle, "1 3", 2, -10)]
    [InlineData(LevelMode.Survival, "1 1 1 2 2 2 3 3 3 4 4 4", 7, 0), InlineData(LevelMode.Survival, "1 2 3 4 5 6 7 8 9 10 11 12", 12, 9)]
    [InlineData(LevelMode.Survival, "1 2 2", 12, 3), InlineData(LevelMode.IO, "1 1 2 2", 4, -10)]
    public void PointsFallFromTheFirstPlaceToTheLast(LevelMode mode, string camps, int place, int points)
    {
        List<pb_battle_player_result> players = [.. camps.Split(' ').Select(static (camp, i) => new pb_battle_player_result { player_id = Me + i, camp = int.Parse(camp) })];
        Record.Statistics.Add(new pb_battle_statistics { type = (int)mode, score = 100 });
        lobby.End(lobby.Enter(Me), new MatchReport(lobby.Enter(Me), null, TableMapScriptable.Get()!.GetData(4)!, players) { Mode = mode, Place = place });
        Assert.Equal(100 + points, Record.Statistics.Find(sum => sum.type == (int)mode)!.score);
    }

    [Fact]
    public void EachOfTheEightMedalsCanBeWon()
    {
        var own = new pb_battle_player_result
        { player_id = Me, name = "", character_id = 1, k = 7, a = 1, damage = 1, injury = 1, cure = 1, map_score = 1, legendary_kill = 1 };
        lobby.End(lobby.Enter(Me), new MatchReport(lobby.Enter(Me), null, TableMapScriptable.Get()!.GetData(1)!, [own]) { Mode = LevelMode.Team, Place = 1 });
        Assert.Equal(Enumerable.Range(1, 8), Record.Heroes.Single().medal_list.Select(static medal => medal.medal));

        var rival = new pb_battle_player_result { index = 1, name = "", k = 9, a = 9, damage = 9, injury = 9, cure = 9, map_score = 9, legendary_kill = 9 };
        lobby.End(lobby.Enter(Me), new MatchReport(lobby.Enter(Me), null, TableMapScriptable.Get()!.GetData(1)!, [own, rival]) { Mode = LevelMode.Team, Place = 2 });
        // Only the last medal is for everybody who has earned it.
        Assert.Equal([1, 1, 1, 1, 1, 1, 1, 2], Record.Heroes.Single().medal_list.Select(static medal => medal.count));

        // The others play on after a defeat in survival or when the player has left growth, so it is not known yet who was the best.
        lobby.End(lobby.Enter(Me), new MatchReport(lobby.Enter(Me), null, TableMapScriptable.Get()!.GetData(7)!, [own]) { Mode = LevelMode.Survival, Place = 9 });
        lobby.End(lobby.Enter(Me), new MatchReport(lobby.Enter(Me), null, TableMapScriptable.Get()!.GetData(3)!, [own]) { Mode = LevelMode.IO, IsFinished = false });
        Assert.Equal([0, 0, 1], Record.Matches.Take(3).Select(static match => match.best_express.mvp.Count));
    }

    /// <summary>The client chooses the best player of a recording in the same way.</summary>
    [Fact]
    public void TheBestPlayerIsChosenByTheRulesOfTheMode()
    {
        List<pb_battle_player_result> players =
        [
            new() { index = 0, name = "", k = 3, d = 1, damage = 10, map_score = 9 },
            new() { index = 1, name = "", k = 2, a = 2, d = 1, damage = 20, map_score = 1 },
            new() { index = 2, name = "", k = 1, damage = 30, map_score = 1 },
        ];
        Assert.Equal([1, 0, 2], new[] { LevelMode.Team, LevelMode.IO, LevelMode.Survival }.Select(mode => Medals.Of(players, mode).mvp.Single()));
    }

    [Fact]
    public void SumsAndBestFiguresOfAllMatchesAreKept()
    {
        foreach (int figure in new[] { 3, 7, 5 })
        {
            var own = new pb_battle_player_result
            {
                player_id = Me, name = "", character_id = 1, k = figure, a = figure + 1,
                damage = figure * 10, injury = figure * 20, cure = figure * 30, map_score = figure * 40,
            };
            lobby.End(lobby.Enter(Me), new MatchReport(lobby.Enter(Me), null, TableMapScriptable.Get()!.GetData(7)!, [own])
            { Mode = LevelMode.Survival, Place = figure == 7 ? 1 : 9 });
        }
        pb_battle_statistics sum = Record.Statistics.Single();
        Assert.Equal((3, 1, 15, 18, 150, 300, 450), (sum.count, sum.win, sum.k, sum.a, sum.damage, sum.injury, sum.cure));
        Assert.Equal((7, 8, 70, 140, 210, 280), (sum.max_kill, sum.max_assist, sum.max_damage, sum.max_injury, sum.max_cure, sum.max_map));
        PlayerRecord.Tally survived = Record.Survived.Single().Value;
        Assert.Equal((1, 3), (survived.Won, survived.All));
    }

    void Finish(int task) => Ask(OpCode.REQ_FINISH_TASK_TOS, new finish_task_tos { task_id = task });

    void Ask<T>(OpCode code, T wish, long who = Me)
    {
        byte[] body = ProtoUtil.SerializeProto(wish);
        using MsgObject message = MsgObject.Create(code, body, 0, body.Length);
        Assert.True(lobby.Handle(lobby.Enter(who), message));
    }

    void Play(long who, bool won, params LevelMode[] modes)
    {
        foreach (LevelMode mode in modes)
        {
            var own = new pb_battle_player_result { player_id = who, name = "", k = 5, a = 5, damage = 1000, cure = 500, character_id = 1 };
            lobby.End(lobby.Enter(who), new MatchReport(lobby.Enter(who), null, TableMapScriptable.Get()!.GetData(1)!, [own])
            { Mode = mode, Place = won ? 1 : 2 });
        }
    }

    void StartAgain()
    {
        lobby.Close();
        lobby = new LocalLobby(folder) { Time = days };
        Record.Name = "Ada";
    }

    sealed class Days : TimeProvider
    {
        public DateTimeOffset Now = new(2030, 5, 6, 12, 0, 0, TimeSpan.Zero);
        public override DateTimeOffset GetUtcNow() => Now;
    }
}
