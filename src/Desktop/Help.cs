/*
 * Builds the help text anew at each read, which also replaces the shared TableContent.Current;
 * this must happen before the hero and map tables are asked for.
 */
using System.Collections.Generic;
using System.Linq;
using ClientDataBase;
using DravGame;

namespace Desktop;

/// <summary>The text that --help prints. Heroes and maps come from the content's tables.</summary>
static class Help
{
    public static string Text
    {
        get
        {
            TableContent.Current = new TableContent(Program.ContentFolder);
            var heroes = TableCharacterScriptable.Heroes.Select(static row => (row.ID, row.Name));
            var maps = TableMapScriptable.Get()?.GetAllData().Values.Select(static row => (row.ID, row.Name));
            return $"usage: ./play [options]\n{Options.Explained}\nheroes: {List(heroes)}\nmaps:   {List(maps)}";
        }
    }

    /// <summary>
    /// Null rows give an empty list; others are sorted by id and joined, such as "1 A, 2 B".
    /// </summary>
    static string List(IEnumerable<(int Id, string Name)>? rows) =>
        string.Join(", ", (rows ?? []).OrderBy(static row => row.Id).Select(static row => $"{row.Id} {row.Name}"));
}
