using System;
using System.Linq;
using ClientDataBase;
using DravGame;
using DravGame.Framework;
using DravNet;
using Engine.Input;
using Engine.Running;
using Engine.Scenes;
using Game.Tests.Content;
using Game.Tests.Net;
using Kessbar;
using Xunit;

namespace Game.Tests.Lobby;

/// <summary>Checks leaderboards, tasks, achievements and gifts in the client, also when the server sends invalid answers.</summary>
public sealed class RewardScreenTests : IDisposable
{
    const string Board = "GuiCamera/RankPanel/Canvas/Board/";

    readonly Headless run;

    public RewardScreenTests()
    {
        StaticState.Reset();
        run = Headless.Start(ContentFolder.Path);
        TableContent.Current = new TableContent(ContentFolder.Path);
        StartEntrance.OpenWithoutSignIn(() => run.Frames());
        DravNetworkManager.Instance.SetMainSocketPlayer(new SocketPlayer(1, "Lily", 0, 1, 0, 0, 0, 0, 0, 0, 0, 0, 0, 0));
    }

    public void Dispose()
    {
        StaticState.Reset();
        run.Dispose();
    }

    /// <summary>The server sends a leaderboard in parts. Places that the board does not have, such as 0 and 999, are left out.</summary>
    [Fact]
    public void ALeaderboardGrowsByThePartsThatTheServerSends()
    {
        RankModule ranks = RankModule.Instance;
        Util.CallMethod("RankCtrl", "Awake", []);
        run.Frames(15);
        ReceiveRanks(20, 50, 11, 12, 0, 21, 999);
        Assert.Equal(20, ranks.m_rankLevelPlayerList.Count);
        Assert.Equal([11, 12], ranks.m_rankLevelPlayerList.Where(static place => place.RankPos > 0).Select(static place => place.RankPos));
        ReceiveRanks(80, 50, 1);
        ReceiveRanks(10, 50, 2);
        run.Frames(5);
        Assert.Equal(50, ranks.m_rankLevelPlayerList.Count);
        string picture = run.Picture.ToText();
        Assert.Contains("\"<b>Player 1\"", picture);
        Assert.DoesNotContain("Player 999", picture);
        ReceiveRanks(10_000, 10_000, 1);
        run.Frames(5);
        Assert.InRange(World.Find(Board + "List/View/Rows")!.Placement.Children.Count(), 1, 12);

        // Nothing of the closed panel goes on in the next one.
        Util.CallMethod("RankCtrl", "Close", []);
        Util.CallMethod("RankCtrl", "Awake", []);
        run.Frames(5);
        ReceiveRanks(50, 50, 1);
        run.Frames(10);

        void ReceiveRanks(int last, int size, params int[] places)
        {
            var reply = new rank_level_toc { end_rank = last, max_rank = size };
            reply.players.AddRange(places.Select(static place =>
                new pb_rank_level_player { rank_pos = place, player_id = 100 + place, name = $"<b>Player {place}", level = 3 }));
            Hear(reply, ranks.ReceiveLevelPlayerList);
        }
    }

    [Fact]
    public void TasksWithoutARowAreListedAndFinishedTasksAreCounted()
    {
        TaskModule tasks = TaskModule.Instance;
        run.Expect("任务表读取错误。ID ： 77");
        var list = new get_task_list_toc { refresh_count = 0 };
        foreach (int id in new[] { 2001, 77, 1001, 1001 }) list.task_list.Add(new pb_task { id = id, type = 1, cur_count = 1, total_count = 3 });
        Util.CallMethod("TaskCtrl", "Open", [1]);
        run.Frames();
        Assert.DoesNotContain("Nothing is left to do", run.Picture.ToText());
        Hear(list, tasks.ReceiveGetTaskList);
        Assert.Equal([2001, 77, 1001, 1001], tasks.m_TaskList.Select(static task => task.m_baseID));
        Assert.Equal(0, tasks.ReturnAchieveTask());
        var news = new sync_task_toc();
        foreach (int id in new[] { 1001, 5 }) news.task_list.Add(new pb_task { id = id, cur_count = 3, total_count = 3 });
        Hear(news, tasks.ReceiveSyncTask);
        Assert.Equal(1, tasks.ReturnAchieveTask());
        foreach (int id in new[] { 1001, 5 }) Hear(new finish_task_toc { task_id = id }, tasks.ReceiveFinishTask);
        Assert.Equal([2001, 77, 1001], tasks.m_TaskList.Select(static task => task.m_baseID));
        run.Frames(15);
        Assert.Contains("TaskRow", run.Picture.ToText());
    }

    [Fact]
    public void AchievementsAreToldOneByOne()
    {
        foreach (int id in new[] { 1, 3 })
            Hear(new notify_accomplish_achievement_toc { achievement_id = id }, AchievementModule.Instance.AccomplishAchievement);
        foreach (string text in new[] { "Getting started", "A taste of it" })
        {
            run.Frames(15);
            Assert.Contains(text, run.Picture.ToText());
            run.Tap("GuiCamera/AchievementRewardPanel/Canvas/Panel/Main");
        }
        run.Frames();
        Assert.False(DravUIManager.Instance.IExistPanel("AchievementRewardPanel"));
    }

    /// <summary>The experience bar begins where the player stood before the match, although the server has already counted the match.</summary>
    [Fact]
    public void ALevelGainedByAMatchIsTold()
    {
        SettlementSystem.Instance.BattleResultAddExp = 30;
        Util.CallMethod("Answer", "UPDATE_LEVEL", [new update_level_toc { level = 2, exp = 8 }]);
        Util.CallMethod("FinishRewardCtrl", "Awake", []);
        SettleLevelUpState bar = World.Find("GuiCamera/FinishRewardPanel/Canvas")!.Get<SettleLevelUpState>()!;
        Assert.Equal((38 / 60f, 0.1f), (bar.param1, bar.param2));
        run.Frames(40);
        Assert.Contains("You are level 2 now!", run.Picture.ToText());
        run.Tap("GuiCamera/ItemPopupPanel/Canvas/Panel/Main");
        run.Frames();
        Assert.False(DravUIManager.Instance.IExistPanel("ItemPopupPanel"));
    }

    /// <summary>Otherwise newcomers would read of gold that they never get. The reward of any other lesson is shown only when the server has given it.</summary>
    [Theory]
    [InlineData(true, 2), InlineData(false, 0)]
    public void TheFirstLessonIsReportedAgainAfterALostConnection(bool isFirst, int reports)
    {
        var server = new GameServer();
        NetManager.Instance.tcp = server;
        if (isFirst) Util.CallMethod("FinishRewardCtrl", "SetNewPlayerSettle", []);
        else GuideModule.Instance.TeachingRecord.Add((int)LevelMode.IO);
        Util.CallMethod("FinishRewardCtrl", "Awake", []);
        if (!isFirst) Util.CallMethod("FinishRewardCtrl", "TeachingFinish", []);
        Util.CallMethod("RenewOpenPanels", []);
        Assert.Equal(Enumerable.Repeat(6, reports),
            server.Wishes<finish_newplayer_teaching_tos>(OpCode.REQ_FINISH_NEWPLAYER_TEACHING_TOS).Select(static report => report.teach_id));
        run.Frames();
        Assert.Contains("Lesson finished", run.Picture.ToText());
        // The session ends at this reward. The next one is that of a match.
        DravUIManager.Instance.ReleaseSelf();
        run.Frames();
        Util.CallMethod("FinishRewardCtrl", "Awake", []);
        run.Frames();
        Assert.DoesNotContain("Lesson finished", run.Picture.ToText());
    }

    /// <summary>Skin 101 is new to the Ranger; whoever has it already gets tickets instead.</summary>
    [Theory]
    [InlineData("Main", false, 101), InlineData("Next", false, 0), InlineData("Main", true, 0)]
    public void ANewLookIsPutOnWhereItIsShown(string key, bool isKnown, int worn)
    {
        var server = new GameServer();
        NetManager.Instance.tcp = server;
        DravNetworkManager.Instance.MainSocketPlayer!.UpdateCharacter(
            new pb_character_info { character_id = 1, skin_id = 100, skin_list = { new pb_character_skin { skin_id = 101 } } });
        Util.CallMethod("SkinDetailInfoCtrl", "ShowPanel", [2, 101]);
        if (isKnown) Util.CallMethod("SkinDetailInfoCtrl", "OnShowHeroFragment", [15, 5]);
        run.Frames();
        run.Tap("GuiCamera/SkinDetailInfoPanel/Canvas/" + key);
        run.Frames();
        Assert.False(DravUIManager.Instance.IExistPanel("SkinDetailInfoPanel"));
        Assert.Equal(worn, server.Wishes<select_character_skin_tos>(OpCode.REQ_SELECT_CHARACTER_SKIN_TOS).SingleOrDefault()?.skin_id ?? 0);
    }

    [Fact]
    public void TheStatisticsOfAHeroAreShownWhenTheyArrive()
    {
        Util.CallMethod("HeroStatisticsCtrl", "Show", [1]);
        run.Frames(15);
        var sums = new pb_character_statistics { character_id = 1, count = 8, win = 2, max_damage = 12345 };
        foreach (int medal in new[] { 1, 9 }) sums.medal_list.Add(new pb_medal_statistics { medal = medal, count = 40 + medal });
        Hear(new get_character_statistics_toc { character_id = 1, statistics = sums }, AchievementModule.Instance.ReceiveCharacterStatistics);
        run.Frames();
        string picture = run.Picture.ToText();
        Assert.All(["\"25%\"", "\"12,345\"", "\"41\""], figure => Assert.Contains(figure, picture));
    }

    [Fact]
    public void EnterBuysNoFasterThanTheMouse()
    {
        var server = new GameServer();
        NetManager.Instance.tcp = server;
        DravNetworkManager.Instance.MainSocketPlayer!.gold = 1000;
        Util.CallMethod("MallCtrl", "Awake", []);
        var ware = new pb_store_item { commodity_id = 2, price = new pb_currency_info { gold = 100 } };
        Util.CallMethod("Answer", "GET_STORE", [new get_store_toc { store = new pb_store { item_list = { ware } } }]);
        run.Frames(10);
        for (int i = 0; i < 2; i++)
        {
            run.Hit(Key.Enter);
            run.Frames(5, 0.1f);
            Util.CallMethod("ProcGame", "onEnd", []); // the server has answered
        }
        Assert.Single(server.Wishes<buy_commodity_tos>(OpCode.REQ_BUY_COMMODITY_TOS));
    }

    [Fact]
    public void TheCodeForFriendsCanBeCopied()
    {
        AccountStandIn.Register();
        Util.CallMethod("RecruitCtrl", "Awake", []);
        run.Frames();
        foreach (string code in new[] { "", "012345" })
        {
            Hear(new get_recruiter_code_toc { recruit_code = code }, RecruitModule.Instance.OnGetRecruitCode);
            run.Frames();
            run.Tap("GuiCamera/RecruitPanel/Canvas/Panel/Own/Copy");
        }
        Assert.Equal("012345", Assert.Single(run.Requests).Text);
    }

    [Fact]
    public void TheFreeChestCountsDownOnce()
    {
        ChestModule chest = ChestModule.Instance;
        Wait(3);
        Wait(2);
        Assert.False(chest.IsFreeChestReady);
        run.Frames(25, 0.1f);
        Assert.True(chest.IsFreeChestReady);
        int left = chest.GetCDTime();
        run.Frames(25, 0.1f);
        Assert.Equal(left, chest.GetCDTime());
        Wait(-5);
        Assert.True(chest.IsFreeChestReady);

        void Wait(int seconds) => Hear(new get_value_list_toc { list = { new pb_key_value { key = 1, value = seconds } } }, chest.OnGetCdTime);
    }

    static void Hear<T>(T reply, Action<MsgObject> handler)
    {
        byte[] body = ProtoUtil.SerializeProto(reply);
        using MsgObject message = MsgObject.Create(default, body, 0, body.Length);
        handler(message);
    }
}
