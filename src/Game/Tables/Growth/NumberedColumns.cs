using System;

namespace DravGame;

/// <summary>Finds a value among columns that are numbered from 1.</summary>
static class NumberedColumns
{
    public static T At<T>(string member, int index, ReadOnlySpan<T> columns) where T : struct
    {
        if (index >= 1 && index <= columns.Length) return columns[index - 1];
        MDebug.LogError($"{member}错误 Index = {index}");
        return default;
    }
}
