using System;
using System.Collections.Generic;
using System.Globalization;
using System.Linq;
using System.Security.Cryptography;
using DravNet;

namespace DravGame;

/// <summary>Rewards players who recruit new ones, among other things with a share of the experience that these gain.</summary>
sealed class RecruitDesk : Desk
{
    const int Codes = 1_000_000, Share = 10, WelcomeGold = 100;

    readonly RewardDesk rewards;

    public RecruitDesk(LocalLobby lobby, RewardDesk rewards, AttributeDesk attributes) : base(lobby)
    {
        this.rewards = rewards;
        On<get_recruiter_code_tos>(OpCode.REQ_GET_RECRUITER_CODE_TOS, (player, _) =>
        {
            while (player.Record.RecruitCode == "")
            {
                string code = RandomNumberGenerator.GetInt32(Codes).ToString("d6", CultureInfo.InvariantCulture);
                if (FindRecruiter(code) is null) player.Record.RecruitCode = code;
                lobby.Save();
            }
            player.Send(OpCode.REP_GET_RECRUITER_CODE_TOC, new get_recruiter_code_toc { recruit_code = player.Record.RecruitCode });
        });
        On<get_recruited_data_tos>(OpCode.REQ_GET_RECRUITED_DATA_TOS, (player, _) => player.Send(OpCode.REP_GET_RECRUITED_DATA_TOC, DataOf(player.Record)));
        On<accept_recruit_tos>(OpCode.REQ_ACCEPT_RECRUIT_TOS, (player, wish) =>
        {
            if (FindRecruiter(wish.recruit_code ?? "") is not { } recruiter || recruiter == player || recruiter.Record.Recruiter == player.Id)
                player.Refuse(Refusal.NoSuchRecruiter);
            else if (player.Record.Recruiter != 0) player.Refuse(Refusal.AlreadyRecruited);
            else
            {
                player.Record.Recruiter = recruiter.Id;
                recruiter.Record.Recruits[player.Id] = 0;
                rewards.Give(player, RewardKind.Gold, WelcomeGold);
                attributes.Send(player);
                player.Send(OpCode.REP_ACCEPT_RECRUIT_TOC, new accept_recruit_toc());
                recruiter.Send(OpCode.REP_GET_RECRUITED_DATA_TOC, DataOf(recruiter.Record));
            }
        });
        On<finish_recruit_tos>(OpCode.REQ_FINISH_RECRUIT_TOS, (player, wish) => Pay(player, wish.recruit_reward_id));
        lobby.MatchOver += (player, report) =>
        {
            if (lobby.Find(player.Record.Recruiter) is not { } recruiter) return;
            int exp = report.Exp / Share;
            recruiter.Record.Recruits[player.Id] = recruiter.Record.Recruits.GetValueOrDefault(player.Id) + exp;
            rewards.Give(recruiter, RewardKind.Experience, exp);
        };
    }

    static IEnumerable<TableRewardRecruitReward> Rows =>
        TableRewardRecruitRewardScriptable.Get()?.GetAllData().Values ?? Enumerable.Empty<TableRewardRecruitReward>();

    LocalPlayer? FindRecruiter(string code) => code == "" ? null : Lobby.Players.FirstOrDefault(player => player.Record.RecruitCode == code);

    void Pay(LocalPlayer player, int id)
    {
        PlayerRecord record = player.Record;
        if (TableRewardRecruitRewardScriptable.Get()?.GetData(id) is not { } row || record.Recruits.Count < row.Condition || record.RecruitRewards.Contains(id))
        {
            player.Refuse(Refusal.NothingToTake);
            return;
        }
        record.RecruitRewards.Add(id);
        rewards.Give(player, row.RewardID);
        player.Send(OpCode.REP_FINISH_RECRUIT_TOC, new finish_recruit_toc { recruit_reward_id = id });
    }

    get_recruited_data_toc DataOf(PlayerRecord record)
    {
        var data = new pb_recruited_data();
        data.recruited_player_list.AddRange(record.Recruits.Select(recruit => (Player: Lobby.Find(recruit.Key), Exp: recruit.Value))
            .Where(static recruit => recruit.Player is not null)
            .Select(static recruit => new pb_recruited_player
            {
                general_layer = new pb_general_player
                {
                    player_id = recruit.Player!.Id, name = recruit.Player.Name,
                    facelook = recruit.Player.Record.Face, level = recruit.Player.Record.Level,
                },
                exp_gains = recruit.Exp,
            }));
        data.reward_id_list.AddRange(record.RecruitRewards);
        data.recruit_reward_list.AddRange(Rows.Select(row => new pb_recruit_reward
        { id = row.ID, type = row.Event, cur_count = Math.Min(row.Condition, record.Recruits.Count), total_count = row.Condition }));
        return new get_recruited_data_toc { recruited_data = data };
    }
}
