using System;
using System.Linq;

namespace Ostra.CSV;

/// <summary>Base of tuples. Two are equal when they have the same type and equal items.</summary>
public abstract class TupleItems(params object?[] items)
{
    public static bool operator ==(TupleItems? a, TupleItems? b) => a is null ? b is null : a.Equals(b);
    public static bool operator !=(TupleItems? a, TupleItems? b) => !(a == b);

    public override bool Equals(object? obj) => obj is TupleItems other && other.GetType() == GetType() && other.items.SequenceEqual(items);

    public override int GetHashCode() => items.Aggregate(17, (hash, item) => unchecked(hash * 23 + (item?.GetHashCode() ?? 0)));

    readonly object?[] items = items;
}

public sealed class Tuple<T1, T2>(T1 item1, T2 item2) : TupleItems(item1, item2)
{
    public T1 Item1 => item1;
    public T2 Item2 => item2;
    public void Unpack(Action<T1, T2> take) => take(item1, item2);
    public override string ToString() => $"Tuple({item1}, {item2})";
}

public sealed class Tuple<T1, T2, T3>(T1 item1, T2 item2, T3 item3) : TupleItems(item1, item2, item3)
{
    public T1 Item1 => item1;
    public T2 Item2 => item2;
    public T3 Item3 => item3;
    public void Unpack(Action<T1, T2, T3> take) => take(item1, item2, item3);
}

public sealed class Tuple<T1, T2, T3, T4>(T1 item1, T2 item2, T3 item3, T4 item4) : TupleItems(item1, item2, item3, item4)
{
    public T1 Item1 => item1;
    public T2 Item2 => item2;
    public T3 Item3 => item3;
    public T4 Item4 => item4;
    public void Unpack(Action<T1, T2, T3, T4> take) => take(item1, item2, item3, item4);
}

public static class Tuple
{
    public static Tuple<T1, T2> Create<T1, T2>(T1 item1, T2 item2) => new(item1, item2);
    public static Tuple<T1, T2, T3> Create<T1, T2, T3>(T1 item1, T2 item2, T3 item3) => new(item1, item2, item3);
    public static Tuple<T1, T2, T3, T4> Create<T1, T2, T3, T4>(T1 item1, T2 item2, T3 item3, T4 item4) => new(item1, item2, item3, item4);

    public static void Unpack<T1, T2>(Tuple<T1, T2> tuple, out T1 item1, out T2 item2) =>
        (item1, item2) = (tuple.Item1, tuple.Item2);

    public static void Unpack<T1, T2, T3>(Tuple<T1, T2, T3> tuple, out T1 item1, out T2 item2, out T3 item3) =>
        (item1, item2, item3) = (tuple.Item1, tuple.Item2, tuple.Item3);

    public static void Unpack<T1, T2, T3, T4>(Tuple<T1, T2, T3, T4> tuple, out T1 item1, out T2 item2, out T3 item3, out T4 item4) =>
        (item1, item2, item3, item4) = (tuple.Item1, tuple.Item2, tuple.Item3, tuple.Item4);
}
