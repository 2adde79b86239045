using System.Collections.Generic;
using System.Linq;
using DravNet;

namespace DravGame;

/// <summary>The shop: lists goods, and sells them for gold or tickets.</summary>
sealed class StoreDesk : Desk
{
    public StoreDesk(LocalLobby lobby, RewardDesk rewards) : base(lobby)
    {
        On<get_store_tos>(OpCode.REQ_GET_STORE_TOS, static (player, wish) => player.Send(OpCode.REP_GET_STORE_TOC, GoodsFor(player, wish.store_type)));
        On<buy_commodity_tos>(OpCode.REQ_BUY_COMMODITY_TOS, (player, wish) =>
        {
            PlayerRecord record = player.Record;
            TableStore? row = Rows(record, wish.store_type).FirstOrDefault(row => row.CommodityID == wish.commodity_id);
            var money = (RewardKind)wish.currency_type;
            var (price, owned, tooLittle) = money switch
            {
                RewardKind.Gold => (row?.Gold ?? 0, record.Gold, Refusal.TooLittleGold),
                RewardKind.Tickets => (row?.Ticket ?? 0, record.Tickets, Refusal.TooFewTickets),
                _ => default,
            };
            if (row is null || price <= 0) player.Refuse(Refusal.NotSold);
            else if (owned < price) player.Refuse(tooLittle);
            else
            {
                if (row.Only) record.Bought.Add(row.CommodityID);
                rewards.Give(player, money, -price);
                rewards.Give(player, (RewardKind)row.Event, row.V1);
                player.Send(OpCode.REP_BUY_COMMODITY_TOC, new buy_commodity_toc { store_type = wish.store_type, commodity_id = row.CommodityID });
            }
        });
    }

    static IEnumerable<TableStore> Rows(PlayerRecord record, int store) =>
        (TableStoreScriptable.Get()?.GetAllData().Values
            ?? Enumerable.Empty<TableStore>()).Where(row => row.Type == store && !record.Bought.Contains(row.CommodityID));

    static get_store_toc GoodsFor(LocalPlayer player, int store)
    {
        var reply = new get_store_toc { store_type = store, store = new pb_store() };
        reply.store.item_list.AddRange(Rows(player.Record, store).Select(static row => new pb_store_item
        {
            commodity_id = row.CommodityID,
            price = new pb_currency_info { gold = row.Gold, diamond = row.Diamond, ticket = row.Ticket },
            price_old = row.Gold_Old > 0 || row.Ticket_Old > 0 ? new pb_currency_info { gold = row.Gold_Old, ticket = row.Ticket_Old } : null,
            tag_type = row.Tag_Type,
        }));
        return reply;
    }
}
