using System;

namespace DravGame;

/// <summary>Selects a value from numbered columns, whose numbers start at 1.</summary>
static class NumberedColumns
{
    public static T At<T>(string member, int index, ReadOnlySpan<T> columns) where T : struct
    {
        if (index >= 1 && index <= columns.Length) return columns[index - 1];
        MDebug.LogError($"{member}错误 Index = {index}");
        return default;
    }
}
