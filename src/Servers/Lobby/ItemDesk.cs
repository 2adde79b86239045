using System.Collections.Generic;
using System.Linq;
using System.Security.Cryptography;
using DravNet;

namespace DravGame;

/// <summary>
/// Uses and sells the items of players. A chest gives random items of the levels in its table row; each other item gives the reward in its row.
/// </summary>
sealed class ItemDesk : Desk
{
    const int ThingsInChest = 3;

    readonly BagDesk bag;
    readonly RewardDesk rewards;
    readonly HeroDesk heroes;

    public ItemDesk(LocalLobby lobby, BagDesk bag, RewardDesk rewards, HeroDesk heroes) : base(lobby)
    {
        (this.bag, this.rewards, this.heroes) = (bag, rewards, heroes);
        On<use_item_tos>(OpCode.REQ_USE_ITEM_TOS, Use);
        On<sell_item_tos>(OpCode.REQ_SELL_ITEM_TOS, Sell);
    }

    static TableItem? RowOf(int item) => TableItemScriptable.Get()?.GetData(item);
    static int Product(int worth, int number) => int.CreateSaturating((long)worth * number);
    static bool IsChest(TableItem row) => row.Event == 0 && row.V2 > 0;

    void Use(LocalPlayer player, use_item_tos wish)
    {
        if (RowOf(wish.item_id) is not { } row || !IsChest(row) && row.Event == 0 || !bag.Take(player, row.ID, IsChest(row) ? 1 : wish.num))
        {
            player.Refuse(Refusal.NotYours);
            return;
        }
        var reply = new use_item_toc();
        if (IsChest(row)) Open(player, row, reply);
        else
        {
            int worth = Product(row.V1, wish.num);
            rewards.Give(player, (RewardKind)row.Event, worth);
            reply.list.Add(new pb_item { id = row.Event, stack = worth });
        }
        player.Send(OpCode.REP_USE_ITEM_TOC, reply);
    }

    /// <summary>Opens a chest. A skin is added to its hero; a player who has it already gets tickets instead, and the reply names the skin.</summary>
    void Open(LocalPlayer player, TableItem chest, use_item_toc reply)
    {
        foreach (TableItem thing in Draw(chest))
        {
            reply.list.Add(new pb_item { id = thing.ID, stack = 1 });
            if (thing.Type != (int)COM_ITEM_TYPE.COM_OBJTYPE_ITEMOTHER) bag.Add(player, thing.ID, 1);
            else if (!heroes.GiveSkin(player, thing.V1))
            {
                reply.args.Add(thing.V1);
                rewards.Give(player, RewardKind.Tickets, thing.V2);
            }
        }
    }

    /// <summary>Draws different items at random. Items with more weight are drawn more often.</summary>
    static IEnumerable<TableItem> Draw(TableItem chest)
    {
        List<TableItem> things =
            [.. TableItemScriptable.Get()!.GetAllData().Values.Where(row => row.Weight > 0 && row.Level >= chest.V1 && row.Level <= chest.V2)];
        for (int i = 0; i < ThingsInChest && things.Count > 0; i++)
        {
            int at = RandomNumberGenerator.GetInt32(things.Sum(static row => row.Weight));
            TableItem drawn = things.First(row => (at -= row.Weight) < 0);
            things.Remove(drawn);
            yield return drawn;
        }
    }

    void Sell(LocalPlayer player, sell_item_tos wish)
    {
        if (RowOf(wish.item_id) is not { Price: > 0 } row || !bag.Take(player, row.ID, wish.num))
        {
            player.Refuse(Refusal.NotYours);
            return;
        }
        rewards.Give(player, RewardKind.Gold, Product(row.Price, wish.num));
        player.Send(OpCode.REP_SELL_ITEM_TOC, new sell_item_toc { item_id = row.ID, num = wish.num });
    }
}
