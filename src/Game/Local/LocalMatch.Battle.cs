using System.Linq;
using System.Security.Cryptography;
using DravNet;

namespace DravGame;

// The match from its first frame on: who plays, who watches, and how it ended.
sealed partial class LocalMatch
{
    /// <summary>The hero of a player in this match.</summary>
    public int HeroOf(LocalPlayer player) => setup.player_list.Find(seat => seat.id == player.Id)?.character_id ?? 0;

    /// <summary>A guest of its room sees it while they have no match of their own.</summary>
    public void Show(LocalPlayer guest)
    {
        if (!IsPlayed || guest is not { Match: null, IsHere: true } || IsWatchedBy(guest)) return;
        guest.Watched = members[0].Player;
        Watch(guest);
    }

    public void Watch(LocalPlayer viewer)
    {
        viewer.Send(OpCode.REP_ENTER_WATCH_TOC, new enter_watch_toc { watch_server_info = Address(audience.Admit(viewer, Battle!)), @params = setup });
    }

    public void LookAway(LocalPlayer viewer)
    {
        if (Battle is not null) audience.Dismiss(viewer, Battle);
    }

    void Begin()
    {
        Enter(Stage.Play);
        Battle = new RelayedBattle(members.Select(Admit));
        int[] levels = ComputerLevels.For(Mode, [.. members.Select(static member => (member.Camp, member.Player.Record.Pitch))],
            [.. setup.player_list.Skip(members.Count).Select(static player => player.camp)]);
        for (int i = 0; i < levels.Length; i++) Battle.Order(members.Count + i, FrameCommands.HandOver(levels[i]));
        foreach (Member member in members) Announce(member);
        foreach (LocalPlayer guest in room?.Players ?? []) Show(guest);
    }

    /// <summary>A client that returns has forgotten its old line to the battle.</summary>
    void Return(Member member)
    {
        lines.Dismiss(member.Session);
        Battle!.Reseat(members.IndexOf(member), Admit(member));
        Announce(member);
    }

    /// <summary>Who does not know the number of a line cannot speak on it.</summary>
    RUDP Admit(Member member) => lines.Admit(member.Session = (uint)RandomNumberGenerator.GetInt32(1, int.MaxValue));

    void Announce(Member member) => member.Player.Client?.Send(OpCode.REP_START_BATTLE_TOC, new start_battle_toc
    {
        battle_info = Address(member.Session),
        @params = setup,
    });

    pb_battle Address(uint session) => new() { ip = "127.0.0.1", port = lines.Port, sessionid = (int)session, battle_id = setup.random_seed };

    void Play(double seconds)
    {
        Battle!.Receive();
        if (audience.Update(seconds, Battle)) TellViewers();
        deserted = members.Exists(static member => member.Player.Client is not null && !member.HasLeft) ? 0 : deserted + seconds;
        if (deserted > DesertedTime || IsDeserted)
        {
            End();
            return;
        }
        if (!Battle.HaveAllEntered && time < EntryTime) return;
        for (int seat = 0; seat < members.Count; seat++) Replace(members[seat], seat);
        for (frameTime += seconds * 1000; frameTime >= FrameInterval; frameTime -= FrameInterval) Battle.MakeFrame();
    }

    /// <summary>A computer player goes on for whoever is gone, until they are back.</summary>
    void Replace(Member member, int seat)
    {
        bool isGone = member.HasLeft || member.Player.Client is null;
        if (isGone == member.IsReplaced) return;
        member.IsReplaced = isGone;
        Battle!.Order(seat, isGone ? FrameCommands.HandOver(ComputerLevels.Equal) : FrameCommands.TakeBack());
    }

    /// <summary>Players and viewers see how many watch.</summary>
    void TellViewers()
    {
        var count = new sync_attrs_toc();
        count.attrs.Add(new pb_attr { key = (int)MiscValueType.LiveAudienceCount, value = audience.Count });
        Tell(OpCode.REP_SYNC_ATTRS_TOC, count);
        audience.Tell(OpCode.REP_SYNC_ATTRS_TOC, count);
    }

    /// <summary>The player's client tells how the match ended.</summary>
    void Settle(LocalPlayer player, MsgObject message)
    {
        MatchReport report;
        switch (message.msgID)
        {
            case OpCode.REQ_TB_BATTLE_RESULT_TOS when ProtoUtil.DeserializeProto<tb_battle_result_tos>(message) is var told:
                report = new MatchReport(player, map, told.players, told.character_log)
                {
                    Mode = LevelMode.Team, Place = MatchReport.PlaceOf(player, told.camp_rank, told.players), Camps = told.camp_rank,
                    Score = told.resources ?? "",
                };
                Judge(player, report);
                Release(player, OpCode.REP_TB_BATTLE_RESULT_TOC,
                    new tb_battle_result_toc { add_exp = report.Exp, add_gold = report.Gold, best_express = Medals.Of(told.players) });
                break;
            case OpCode.REQ_DM_BATTLE_RESULT_TOS when ProtoUtil.DeserializeProto<dm_battle_result_tos>(message) is var told:
                report = new MatchReport(player, map, told.players, told.character_log)
                { Mode = LevelMode.IO, Place = MatchReport.PlaceOf(player, told.players), IsFinished = told.is_finish };
                Judge(player, report);
                Release(player, OpCode.REP_DM_BATTLE_RESULT_TOC, new dm_battle_result_toc { add_exp = report.Exp, add_gold = report.Gold });
                break;
            case OpCode.REQ_OB_BATTLE_RESULT_TOS when ProtoUtil.DeserializeProto<ob_battle_result_tos>(message) is var told:
                report = new MatchReport(player, map, told.players, told.character_log)
                { Mode = LevelMode.OverThrowBattle, Place = MatchReport.PlaceOf(player, told.camp_rank, told.players), Camps = told.camp_rank };
                Judge(player, report);
                Release(player, OpCode.REP_OB_BATTLE_RESULT_TOC, new ob_battle_result_toc { add_exp = report.Exp, add_gold = report.Gold });
                break;
            case OpCode.REQ_SL_BATTLE_RESULT_TOS when ProtoUtil.DeserializeProto<sl_battle_result_tos>(message) is var told:
                report = new MatchReport(player, map, told.players, told.character_log)
                { Mode = LevelMode.Survival, Place = told.rankpos, IsFinished = told.is_finish };
                Judge(player, report);
                Release(player, OpCode.REP_SL_BATTLE_RESULT_TOC, new sl_battle_result_toc { add_exp = report.Exp, add_gold = report.Gold });
                break;
        }
    }

    void Judge(LocalPlayer player, MatchReport report)
    {
        maker.Lobby.End(player, report);
        audience.Remember(player, report);
    }

    /// <summary>The match is over for the player, who may look for another one.</summary>
    void Release<T>(LocalPlayer player, OpCode code, T answer)
    {
        player.Client?.Send(code, answer);
        Leave(player);
    }
}
