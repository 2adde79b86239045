using System;
using DravNet;

namespace DravGame;

/// <summary>Kind of a reward. A number that has no name here is the id of an item for the player's bag.</summary>
enum RewardKind { Gold = 1, Tickets, Experience }

/// <summary>Rewards players for matches, and gives them rewards from the reward table, where all that are given together form a group.</summary>
sealed class RewardDesk : Desk
{
    const int Part = 20, Victory = 10, SubRewards = 100;

    readonly BagDesk bag;

    public RewardDesk(LocalLobby lobby, BagDesk bag) : base(lobby)
    {
        this.bag = bag;
        lobby.MatchOver += (player, report) =>
        {
            report.Exp = report.Gold = (int)Math.Round(Part * report.Share) + (report.IsWon ? Victory : 0);
            Add(player, RewardKind.Gold, report.Gold);
            Add(player, RewardKind.Experience, report.Exp);
            SaveAndSend(player);
        };
    }

    public void Give(LocalPlayer player, int group)
    {
        for (int i = 0; i < SubRewards; i++)
        {
            if (TableRewardScriptable.Get()?.GetData(group * SubRewards + i) is { } reward) Add(player, (RewardKind)reward.Event, reward.V1);
        }
        SaveAndSend(player);
    }

    public void Give(LocalPlayer player, RewardKind kind, int number)
    {
        Add(player, kind, number);
        SaveAndSend(player);
    }

    void Add(LocalPlayer player, RewardKind kind, int number)
    {
        switch (kind)
        {
            case RewardKind.Gold: player.Record.Gold = Sum(player.Record.Gold, number); break;
            case RewardKind.Tickets: player.Record.Tickets = Sum(player.Record.Tickets, number); break;
            case RewardKind.Experience: Learn(player, number); break;
            default: bag.Add(player, (int)kind, number); break;
        }
    }

    /// <summary>Adds experience. A new level can bring a reward of its own.</summary>
    void Learn(LocalPlayer player, int exp)
    {
        PlayerRecord record = player.Record;
        record.Exp = Sum(record.Exp, exp);
        while (TablePlayerExpScriptable.Get()?.GetData(record.Level) is { UpgradeExp: > 0 } row && record.Exp >= row.UpgradeExp)
        {
            record.Exp -= row.UpgradeExp;
            record.Level++;
            if (row.Reward > 0) Give(player, row.Reward);
            TaskDesk.Sync(player);
        }
    }

    void SaveAndSend(LocalPlayer player)
    {
        Lobby.Save();
        player.SendCurrency();
        player.Send(OpCode.REP_UPDATE_LEVEL_TOC, new update_level_toc { level = player.Record.Level, exp = player.Record.Exp });
    }
}
