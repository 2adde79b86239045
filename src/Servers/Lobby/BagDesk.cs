using System;
using DravNet;

namespace DravGame;

/// <summary>Adds items to players' bags and removes them, and sends the bags to the clients.</summary>
sealed class BagDesk : Desk
{
    public BagDesk(LocalLobby lobby) : base(lobby) => On<get_bag_tos>(OpCode.REQ_GET_BAG_TOS, static (player, _) =>
    {
        var bag = new get_bag_toc();
        bag.list.AddRange(player.Record.Items);
        player.Send(OpCode.REP_GET_BAG_TOC, bag);
    });

    public void Add(LocalPlayer player, int id, int number)
    {
        if (player.Record.Items.Find(item => item.id == id) is not { } item) player.Record.Items.Add(item = new pb_item { id = id });
        item.stack = Sum(item.stack, number);
        item.add_time = (int)DateTimeOffset.UtcNow.ToUnixTimeSeconds();
        SaveAndSend(player, item);
    }

    /// <summary>Removes items from the player's bag. False when the player does not have that many.</summary>
    public bool Take(LocalPlayer player, int id, int number)
    {
        if (number < 1 || player.Record.Items.Find(item => item.id == id) is not { } item || item.stack < number) return false;
        item.stack -= number;
        if (item.stack == 0) player.Record.Items.Remove(item);
        SaveAndSend(player, item);
        return true;
    }

    void SaveAndSend(LocalPlayer player, pb_item item)
    {
        Lobby.Save();
        player.Send(OpCode.REP_SYNC_ITEM_LIST_TOC, new sync_item_list_toc { list = { item } });
    }
}
