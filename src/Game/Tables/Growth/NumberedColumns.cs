using System;

namespace DravGame;

/// <summary>Reads one of several columns that differ only in the number in their names, from 1. Logs an error for a number without a column.</summary>
static class NumberedColumns
{
    public static T At<T>(string member, int index, ReadOnlySpan<T> columns) where T : struct
    {
        if (index >= 1 && index <= columns.Length) return columns[index - 1];
        MDebug.LogError($"{member}错误 Index = {index}");
        return default;
    }
}
