using System;
using System.Collections.Generic;
using System.Linq;

namespace Pellmar;

/// <summary>Sequence operations for callers that name this class. They are not extension methods, which would clash with the standard ones.</summary>
public static class LinqExtension
{
    public static IEnumerable<R> Select<T, R>(IEnumerable<T> source, Func<T, R> selector) => source.Select(selector);
    public static IEnumerable<R> Select<T, R>(IEnumerable<T> source, Func<T, int, R> selector) => source.Select(selector);
    public static IEnumerable<T> Where<T>(IEnumerable<T> source, Func<T, bool> predicate) => source.Where(predicate);
    public static IEnumerable<T> Where<T>(IEnumerable<T> source, Func<T, int, bool> predicate) => source.Where(predicate);
    public static List<T> ToList<T>(IEnumerable<T> source) => source.ToList();
    public static T[] ToArray<T>(IEnumerable<T> source) => source.ToArray();
}
