using DravNet;

namespace DravGame;

/// <summary>Gives gifts to players who come back: one a day in series of seven, and a free chest every four hours.</summary>
sealed class GiftDesk : Desk
{
    const int DaysOfWeek = 7;

    /// <summary>Type of the free chest in requests.</summary>
    const int Chest = 1;

    /// <summary>Key with which clients ask for the seconds until the next free chest.</summary>
    const int ChestTime = 1;

    const int SmallChest = 201, ChestPause = 4 * 3600;

    public GiftDesk(LocalLobby lobby, RewardDesk rewards, AttributeDesk attributes) : base(lobby)
    {
        On<claim_sign_reward_tos>(OpCode.REQ_CLAIM_SIGN_REWARD_TOS, (player, _) =>
        {
            PlayerRecord record = player.Record;
            if (record.GiftDay == lobby.Today)
            {
                player.Refuse(Refusal.NothingToTake);
                return;
            }
            (record.GiftDay, record.GiftsOfWeek) = (lobby.Today, record.GiftsOfWeek % DaysOfWeek + 1);
            if (TableRewardDailyRewardScriptable.Get()?.GetData(record.GiftsOfWeek) is { } gift) rewards.Give(player, gift.RewardID);
            attributes.Send(player);
            player.Send(OpCode.REP_CLAIM_SIGN_REWARD_TOC, new claim_sign_reward_toc());
        });
        On<get_value_list_tos>(OpCode.REQ_GET_VALUE_LIST_TOS, (player, wish) =>
        {
            var reply = new get_value_list_toc();
            if (wish.keys.Contains(ChestTime)) reply.list.Add(new pb_key_value { key = ChestTime, value = SecondsLeft(player) });
            player.Send(OpCode.REP_GET_VALUE_LIST_TOC, reply);
        });
        On<claim_timer_bonus_tos>(OpCode.REQ_CLAIM_TIMER_BONUS_TOS, (player, wish) =>
        {
            if (wish.timer_bonus_type != Chest || SecondsLeft(player) > 0)
            {
                player.Refuse(Refusal.NothingToTake);
                return;
            }
            player.Record.ChestTaken = Now;
            rewards.Give(player, (RewardKind)SmallChest, 1);
            player.Send(OpCode.REP_CLAIM_TIMER_BONUS_TOC, new claim_timer_bonus_toc { timer_bonus_type = Chest });
        });
    }

    long Now => Lobby.Time.GetUtcNow().ToUnixTimeSeconds();

    /// <summary>
    /// Seconds until the next free chest. There is none to wait for when the last one was taken in the future, since the clock was ahead then.
    /// </summary>
    int SecondsLeft(LocalPlayer player)
    {
        long passed = Now - player.Record.ChestTaken;
        return passed is >= 0 and < ChestPause ? ChestPause - (int)passed : 0;
    }
}
