using System.Collections.Generic;

namespace Ombe;

public static class ExtendCollection
{
    public static bool _isValidIndex<T>(this List<T> lists, int index) => index >= 0 && index < lists.Count;

    /// <summary>Removes an element. Lists of three and more elements lose their order: the last element takes the free place.</summary>
    public static bool _Remove<T>(this List<T> lists, T t)
    {
        if (lists.Count < 3) return lists.Remove(t);
        int index = lists.IndexOf(t);
        if (index < 0) return false;
        lists._Swap(index, lists.Count - 1);
        lists.RemoveAt(lists.Count - 1);
        return true;
    }

    public static void _Swap<T>(this List<T> lists, int a, int b)
    {
        if (lists._isValidIndex(a) && lists._isValidIndex(b)) (lists[a], lists[b]) = (lists[b], lists[a]);
    }

    /// <summary>Shuffles a list, but not all orders are equally likely. Only for presentation: it uses the general random generator.</summary>
    public static void _Shuffle<T>(this List<T> list)
    {
        for (int i = 0; i < list.Count; i++) list._Swap(i, Chance.Range(0, list.Count));
    }
}
