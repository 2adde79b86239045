using System;
using System.Collections;
using System.Collections.Generic;
using System.Linq;
using System.Reflection;
using ClientDataBase;
using DravGame;
using Xunit;

namespace Game.Tests.Tables.Framework;

public class TableFamilyTests
{
    /// <summary>
    /// Loads eight rows into each table, in which every cell tells its own place: numbers and texts by row and column, and a
    /// truth value by one binary digit of the column in each row.
    /// </summary>
    [Fact]
    public void EveryTableReadsEachColumnFromItsPlace()
    {
        var faults = new List<string>();
        foreach (Type loader in typeof(TableClassBase).Assembly.GetTypes())
        {
            if (!loader.IsSubclassOf(typeof(ScriptableObjectBase)) || loader.IsAbstract) continue;
            var table = (ScriptableObjectBase)Activator.CreateInstance(loader)!;
            if (loader.Name != $"Table{table.GetTableName()}Scriptable") faults.Add($"{loader.Name} is named {table.GetTableName()}");

            Type row = loader.GetMethod("GetData")!.ReturnType;
            // Tables of texts share a row class but not its columns: they have their own test.
            if (row == typeof(TableString)) continue;
            var columns = (from property in row.GetProperties()
                           let column = property.GetCustomAttribute<ColumnAttribute>()
                           where column is not null
                           select (property, column.Position)).ToDictionary(column => column.Position, column => column.property);
            int width = columns.Keys.Max() + 2;
            string Cell(int line, int place) =>
                !columns.TryGetValue(place, out var property) ? "gap"
                : property.PropertyType == typeof(bool) ? (place >> line & 1) == 1 ? "T" : "F"
                : property.PropertyType.IsArray ? $"{line};{place}"
                : $"{line * 100 + place}";
            string text = string.Join('\n', Enumerable.Range(-2, 10).Select(line =>
                string.Join(',', Enumerable.Range(0, width).Select(place => line < 0 ? "head" : Cell(line, place)))));

            table.LoadGameTable(text);

            if (table.Count != 8) faults.Add($"{table.GetTableName()} has {table.Count} rows");
            var rows = (IEnumerable)((dynamic)table).GetAllData().Values;
            foreach (var (found, line) in rows.Cast<object>().Select((found, line) => (found, line)))
            {
                foreach (var (place, property) in columns)
                {
                    string value = Text(property.GetValue(found));
                    if (value != Cell(line, place)) faults.Add($"{row.Name}.{property.Name} is {value} instead of {Cell(line, place)}");
                }
            }
        }
        Assert.Empty(faults);
    }

    [Theory]
    [InlineData("String", "a", "b")]
    [InlineData("StringUI", "c", "d")]
    [InlineData("StringDialogue", "a", "b")]
    [InlineData("StringHero", "b", "c")]
    public void EachTableOfTextsHasItsOwnColumns(string name, string content, string english)
    {
        var table = (TableStringScriptable)ClientDataBaseManager.Get().CreateScriptableInstance(name)!;

        table.LoadGameTable("remark,,,,\nID,,,,\n7,a,b,c,d");

        var row = table.GetData(7)!;
        Assert.Equal((content, english), (row.Content, row.ContentEnglish));
    }

    static string Text(object? value) => value switch
    {
        Array pieces => string.Join(';', pieces.Cast<object>()),
        bool flag => flag ? "T" : "F",
        _ => value!.ToString()!,
    };
}
