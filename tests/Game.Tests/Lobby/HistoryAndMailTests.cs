using System.Linq;
using DravGame;
using DravNet;
using Engine.Content;
using Engine.Scenes;
using Engine.Ui;
using Xunit;

namespace Game.Tests.Lobby;

public sealed class HistoryAndMailTests : LobbyRun
{
    const int Won = 11;

    static pb_battle_log Match(LevelMode mode, bool isFinished, params int[] scores)
    {
        var match = new pb_battle_log
        {
            map_id = 1, type = (int)mode, is_finish = isFinished, resources = "",
            time = new pb_time { month = 5, day = 3, hour = 9, minute = 5 }, best_express = new pb_best_express(),
        };
        match.best_express.mvp.Add(1);
        match.camp_rank.AddRange([2, 1]);
        for (int i = 0; i < scores.Length; i++)
            match.players.Add(new pb_battle_log_player
            {
                player_id = i == scores.Length - 1 ? Me : 100 + i, player_name = "",
                camp = i % 2 + 1, map_score = scores[i], character_id = i + 1, facelook = i + 3,
            });
        return match;
    }

    [Fact]
    public void TheHistoryShowsTheResultOfEachMatchForThePlayer()
    {
        HistoryBattleLogModule history = HistoryBattleLogModule.Instance;
        history.GetHistoryLog([Match(LevelMode.IO, true, 10, 30, 20), Match(LevelMode.IO, false, 10, 30, 20), Match(LevelMode.Team, true, 1, 2),
            Match(LevelMode.Survival, true, 40, 7), Match(LevelMode.IO, true, 5, 5, 6)]);
        SettlementLog growth = history.HistoryLogList[0];
        Assert.Equal((1, "2", "Growth\n\n5-3 9:05"), (growth.SelfIndex, growth.BattleResult, growth.BattleTime));
        Assert.Equal([30, 20, 10], growth.BattlePlayerList.Select(static player => player.MapScore));
        Assert.Equal([Me, 101, 100], history.HistoryLogList[4].BattlePlayerList.Select(static player => player.DravPlayerBase.PlayerID));
        Assert.Equal((2, "Left early"), (history.HistoryLogList[1].SelfIndex, history.HistoryLogList[1].BattleResult));
        Assert.Equal(StringMgr.GetStrByID(eStringTypeEnum.UI, Won), history.HistoryLogList[2].BattleResult);
        Assert.True(history.HistoryLogList[2].BattlePlayerList[1] is { IsFriend: true, DravPlayerBase.FacelookID: 4 } me && me.ExpressMedal[0]);

        history.SetSettleLog(2);
        SettlementSystem result = SettlementSystem.Instance;
        Assert.Equal((2, "0&0", "Team battleCrossing 5-3 9:05"), (result.BattleResultWinCamp, result.BattleResultMapScore, result.BattleResultTimeStamp));
        history.SetSettleLog(99);
        int[] places = [.. new[] { 0, 1, 3 }.Select(number =>
        {
            history.SetSettleLog(number);
            DravBattleInfo shown = DravNetworkManager.Instance.BattleInfomation!;
            Assert.True(shown.BattleMemInfoDic[shown.CharacterMainCharIndex].IsSelf);
            return result.BattleIOFocusPlayerRank;
        })];
        Assert.Equal([2, 0, 7], places);
    }

    [Fact]
    public void LettersAreKeptByKindAndTakenOneByOne()
    {
        MailModule mail = MailModule.Instance;
        var list = new get_mail_list_toc { type = (int)MAIL_TYPE.MAIL_SYSTEM };
        foreach (int time in new[] { 300, 100, 200 }) list.mail_list.Add(Letter(time, exp: 100));
        mail.ReceiveGetMailList(Said(OpCode.REP_GET_MAIL_LIST_TOC, list));
        mail.ReceiveGetMail(Said(OpCode.REP_RECEIVE_MAIL_TOC, new receive_mail_toc { mail = Letter(50, gold: 5) }));
        Assert.Equal([100, 200, 300, 50], mail.m_systemMailList.Select(static letter => letter.m_Create_Intime));
        Assert.Equal((0, false, true), (mail.m_friendMailList.Count, mail.IsAllMailRead(), mail.IsAllMailAttachment()));
        mail.SendGetAllMailAttachment();
        Assert.Equal("ProtoConst.SendMailAttachment(50)", Calls[^1]);
        mail.ReceiveGetMailAttachment(Said(OpCode.REP_GET_MAIL_ATTACHMENT_TOC, new get_mail_attachment_toc { mail_id = 50 }));
        Assert.False(mail.IsAllMailAttachment());
        mail.ReceiveDelMail(Said(OpCode.REP_DEL_MAIL_TOC, new del_mail_toc { mail_id = 50 }));
        Assert.Equal(3, mail.m_systemMailList.Count);
        mail.ReceiveGetMail(Said(OpCode.REP_RECEIVE_MAIL_TOC, new receive_mail_toc { mail = Letter(60, kind: MAIL_TYPE.MAIL_FRIEND) }));
        Assert.Equal((3, 1), (mail.m_systemMailList.Count, mail.m_friendMailList.Count));
        mail.ReceiveDelMail(Said(OpCode.REP_DEL_MAIL_TOC, new del_mail_toc { mail_id = 60 }));
        Assert.Empty(mail.m_friendMailList);

        static pb_mail Letter(int time, int exp = 0, int gold = 0, MAIL_TYPE kind = MAIL_TYPE.MAIL_SYSTEM) => new()
        { mail_id = time, type = (int)kind, create_time = time, exp = exp, gold = gold, sender_name = "", title = "", content = "" };
    }

    [Theory]
    [InlineData(86399, "23h")]
    [InlineData(86400, "1d0h")]
    [InlineData(90000, "1d1h")]
    public void ALetterTellsHowLongItIsKept(int seconds, string told) =>
        Assert.Equal(told, new MailItem(new pb_mail { surplus_time = seconds }).m_surplus_time);

    [Fact]
    public void ALetterHasRoomForItsOwnPicture()
    {
        var letter = SceneObject.Copy(Store.Load<SceneObject>("Prefabs/UI/MailPanel")!).Below<MailScrollText>()!;
        var text = letter.Object.Get<Text>()!;
        float top = letter.Rect_DetailText.OffsetMax.Y;
        (string, bool)[] pictures =
            [("MailImage_Icon_Star∷", true), ("MailImage_Mail_Welcome∷", true), ("MailImage_Mail_Welcome∷", true), ("MailImage_Icon_Later∷", false), ("", false)];
        foreach (var (picture, isKnown) in pictures)
        {
            text.Content = picture + "Hello";
            letter.FitMailText();
            bool isDrawn = letter.Image_Mail is { Object.Active: true, Draws: true };
            Assert.Equal((isKnown, top - (isDrawn ? letter.Image_Mail.PreferredHeight : 0)), (isDrawn, letter.Rect_DetailText.OffsetMax.Y));
            Assert.StartsWith("Hello\n\n\n", text.Content);
        }
    }
}
