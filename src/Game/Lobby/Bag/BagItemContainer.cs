/*
 * Holds bag items in a plain list that BagModule fills and searches by item id; neither the
 * constructor nor Init leaves old entries behind.
 */
using System.Collections.Generic;

namespace DravGame;

public enum enCONTAINER_TYPE
{
    UNKNOWN = -1,
    ROLEINFO,
    ITEM,
}

/// <summary>A list of items in the bag, in the order in which they were added.</summary>
public sealed class BagItemContainer
{
    public List<BagItem> m_useableList = [];
    public enCONTAINER_TYPE m_type;

    public BagItemContainer(enCONTAINER_TYPE type) => Init(type);

    public void Init(enCONTAINER_TYPE type)
    {
        m_type = type;
        Clear();
    }

    public void Add(BagItem item) => m_useableList.Add(item);

    public void Remove(BagItem? item)
    {
        if (item is not null) m_useableList.Remove(item);
    }

    /// <summary>
    /// Gives the first match, or -1 if the id is absent; Add does not check for duplicates.
    /// </summary>
    public int GetUsebableIndexByUid(int uid) => m_useableList.FindIndex(item => item?.m_objID == uid);
    public BagItem? GetBagItemByObjID(int objID) => GetBagItemByIndex(GetUsebableIndexByUid(objID));
    /// <summary>
    /// The cast to uint turns -1 into 4294967295, so one comparison rejects both negative and too
    /// large indexes, and a failed search by id ends as null.
    /// </summary>
    public BagItem? GetBagItemByIndex(int index) => (uint)index < (uint)m_useableList.Count ? m_useableList[index] : null;
    public int GetCurUseableCount() => m_useableList.Count;
    public void Clear() => m_useableList.Clear();
    public void SortByAddTime() => m_useableList.Sort(static (a, b) => a.m_addTime.CompareTo(b.m_addTime));
}
