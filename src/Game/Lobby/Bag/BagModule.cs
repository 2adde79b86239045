/*
 * Mirrors the server's item list in m_ContainerAll and tells listeners when it changes.
 * ReceiveGetBag replaces the whole list, while ReceiveSyncBag applies single changes to it. The
 * replies about using and selling only announce what happened and leave the list alone. The other
 * containers are views, which GetContainerBySelectType refills from m_ContainerAll when a page is
 * asked for.
 */
using System;
using System.Collections.Generic;
using DravGame.Framework;
using DravNet;
using Kessbar;

namespace DravGame;

/// <summary>Pages of the bag.</summary>
public enum enItemMenuType { All, Recent, Item, Gift, ExpCard, Symbol, Other }

/// <summary>Keeps a copy of the player's items, which the server manages. Scripts show the items and ask to use or sell them.</summary>
public sealed class BagModule : Singleton<BagModule>
{
    const int RecentListCount = 8, Chest = 201, GoldenChest = 202;

    public BagItemContainer m_ContainerAll = New(), m_ContainerRecent = New(), m_ContainerItem = New(), m_ContainerGift = New(), m_ContainerExpCard = New(),
        m_ContainerSymbol = New(), m_ContainerOther = New();

    // Handlers of undecoded server messages. Each decodes its message and calls the overload that processes it.
    public void ReceiveGetBag(MsgObject msg) => ReceiveGetBag(ProtoUtil.DeserializeProto<get_bag_toc>(msg));
    public void ReceiveUseItem(MsgObject msg) => ReceiveUseItem(ProtoUtil.DeserializeProto<use_item_toc>(msg));
    public void ReceiveSellItem(MsgObject msg) => ReceiveSellItem(ProtoUtil.DeserializeProto<sell_item_toc>(msg));
    public void ReceiveSyncBag(MsgObject msg) => ReceiveSyncBag(ProtoUtil.DeserializeProto<sync_item_list_toc>(msg));

    internal void ReceiveGetBag(get_bag_toc reply)
    {
        m_ContainerAll.Clear();
        // Builds new objects, so a BagItem that a caller kept from before is no longer part of the
        // bag.
        foreach (pb_item item in reply.list) m_ContainerAll.Add(new BagItem(item.id) { m_stackCount = item.stack });
        MessageManager.ExecuteMessageLua(MessageLocal.BAG_UPDATE);
    }

    /// <summary>Shows what has come out of a used item. The bag itself is updated by <see cref="ReceiveSyncBag(MsgObject)"/>.</summary>
    internal void ReceiveUseItem(use_item_toc reply)
    {
        var won = new List<KeyValuePair<int, int>>();
        foreach (pb_item? item in reply.list)
        {
            if (item is null)
            {
                MDebug.LogError("开宝箱的物品不能为空！");
                continue;
            }
            MessageManager.DispatchMessage(MessageLocal.TREASURY_USE, item.id, item.stack);
            // An id that comes twice keeps its first place and takes the last count: (7, 1), (9,
            // 2), (7, 3) becomes (7, 3), (9, 2). TREASURY_USE has still gone out for each of the
            // three.
            int known = won.FindIndex(entry => entry.Key == item.id);
            if (known < 0) won.Add(new(item.id, item.stack));
            else won[known] = new(item.id, item.stack);
        }
        MessageManager.ExecuteMessageLua(MessageLocal.BAG_UPDATE);
        // The animation needs the open treasury page; without it, listeners still get the messages
        // above.
        if (won.Count > 0 && DravUIManager.Instance.IExistPanel("TreasuryPanel")) TreasuryModule.Instance.PlayTreasuryObj(won, reply.args);
    }

    internal void ReceiveSellItem(sell_item_toc reply)
    {
        MessageManager.ExecuteMessageLua(MessageLocal.BAG_UPDATE);
        // This BagItem only carries the message: its count is the number in the reply, not what is
        // left in the bag.
        MessageManager.DispatchMessage(MessageLocal.BAG_SELL, new BagItem(reply.item_id) { m_stackCount = reply.num });
    }

    /// <summary>
    /// Counts from the server are totals, not differences: an item with 5 that is sent with 3 ends
    /// at 3. A known item sent with 0 leaves the bag but is still in the list given to listeners.
    /// </summary>
    internal void ReceiveSyncBag(sync_item_list_toc reply)
    {
        var changed = new List<BagItem>();
        foreach (pb_item news in reply.list)
        {
            BagItem? item = m_ContainerAll.GetBagItemByObjID(news.id);
            if (item is null) m_ContainerAll.Add(item = new BagItem(news.id) { m_stackCount = news.stack });
            else if (news.stack == 0) m_ContainerAll.Remove(item);
            else item.m_stackCount = news.stack;
            changed.Add(item);
        }
        MessageManager.DispatchMessage(MessageLocal.BAG_UPDATE, changed);
    }

    /// <summary>Returns the items on one page of the bag. Each page has one list, which the next call fills anew.</summary>
    public BagItemContainer GetContainerBySelectType(int type)
    {
        switch ((enItemMenuType)type)
        {
            case enItemMenuType.Recent:
                // Sorts the bag's own list in place, so the page of all items has this order
                // afterwards too.
                m_ContainerAll.SortByAddTime();
                m_ContainerRecent.Clear();
                // Min keeps the range inside a short list: 5 items give 5, and 12 give 8.
                m_ContainerRecent.m_useableList.AddRange(m_ContainerAll.m_useableList[..Math.Min(RecentListCount, m_ContainerAll.GetCurUseableCount())]);
                return m_ContainerRecent;
            case enItemMenuType.Item: return Fill(m_ContainerItem, COM_ITEM_TYPE.COM_OBJTYPE_ITEMPROP);
            case enItemMenuType.Gift: return Fill(m_ContainerGift, COM_ITEM_TYPE.COM_OBJTYPE_ITEMGIFT);
            case enItemMenuType.ExpCard: return Fill(m_ContainerExpCard, COM_ITEM_TYPE.COM_OBJTYPE_EXPCARD);
            // Only this page leaves out items whose count is below 1; the others filter by type
            // alone.
            case enItemMenuType.Symbol: return Fill(m_ContainerSymbol, COM_ITEM_TYPE.COM_OBJTYPE_ITEMSYMBOL, least: 1);
            case enItemMenuType.Other: return Fill(m_ContainerOther, COM_ITEM_TYPE.COM_OBJTYPE_ITEMOTHER);
            // The page of all items, and any unknown number, gets the live bag and not a copy, so
            // a caller that changes it changes the bag.
            default: return m_ContainerAll;
        }
    }

    public int GetTreasuryCount() => CountOf(Chest) + CountOf(GoldenChest);

    /// <summary>Opens one of the player's chests: a golden one if there is any, else a common one.</summary>
    public void UseTreasuryItem()
    {
        int id = Has(GoldenChest) ? GoldenChest : Chest;
        // Checks again because the common chest is chosen even when the player has none. The count
        // is not touched here; it changes when the server syncs the bag.
        if (Has(id)) Util.CallMethod("ProtoConst", "SendUseItem", [id, 1]);
    }

    static BagItemContainer New() => new(enCONTAINER_TYPE.UNKNOWN);

    bool Has(int id) => m_ContainerAll.GetBagItemByObjID(id) is not null;
    int CountOf(int id) => m_ContainerAll.GetBagItemByObjID(id)?.m_stackCount ?? 0;

    /// <summary>
    /// The view shares its BagItem objects with the bag: a synced count shows in it at once, but
    /// added or removed items only after the next fill.
    /// </summary>
    BagItemContainer Fill(BagItemContainer view, COM_ITEM_TYPE type, int least = int.MinValue)
    {
        view.Clear();
        view.m_useableList.AddRange(m_ContainerAll.m_useableList.FindAll(item => item.m_type == type && item.m_stackCount >= least));
        return view;
    }
}
