namespace DravGame;

public enum COM_ITEM_TYPE
{
    COM_OBJTYPE_NULL,
    COM_OBJTYPE_ITEMPROP,
    COM_OBJTYPE_ITEMGIFT,
    COM_OBJTYPE_ITEMGENIUS,
    COM_OBJTYPE_ITEMSYMBOL,
    COM_OBJTYPE_ITEMOTHER,
    COM_OBJTYPE_EXPCARD,
    COM_OBJTYPE_MAX,
}

/// <summary>A kind of item that the player owns, and how many of it. Scripts may fill in the fields that are not set here.</summary>
public sealed class BagItem
{
    public COM_ITEM_TYPE m_type;
    public int m_objID;
    public uint m_baseID;
    public string m_name = "", m_description = "";
    public int m_event;
    public uint m_iconID;
    public int m_stackCount = 1, m_stackMulti, m_stackMax;
    public uint m_goldCoinBuy, m_dianQuanBuy, m_diamondBuy, m_burningCoinBuy, m_arenaCoinBuy, m_skinCoinBuy, m_dianQuanDirectBuy, m_guildCoinBuy, m_coinSale;
    public byte m_grade, m_isSale, m_isBatchUse;
    public int m_addTime;
    public ulong m_getTime, m_itemSortNum;
    public int ExtraFromType, ExtraFromData;

    public BagItem(int id)
    {
        m_objID = id;
        if (TableItemScriptable.Get()?.GetData(id) is { } row) (m_type, m_event) = ((COM_ITEM_TYPE)row.Type, row.Event);
        else MDebug.LogError("物品表ID没有查到 ID：" + id);
    }
}
