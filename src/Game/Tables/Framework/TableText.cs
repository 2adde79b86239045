using System.Collections.Generic;
using System.Globalization;
using System.IO;
using CsvHelper;
using CsvHelper.Configuration;

namespace ClientDataBase;

/// <summary>A record of a table text: its number from 1 on, the line of the text where it ends, and its cells.</summary>
readonly record struct TableRecord(int Number, int Line, string[] Cells);

/// <summary>
/// Cuts a table text into records. Cells in double quotes may hold commas, line ends and doubled quotes; a line that
/// begins with # is a comment. The first record says how many cells a record has.
/// </summary>
static class TableText
{
    /// <summary>Records before this one are a remark and the names of the columns.</summary>
    public const int FirstRow = 3;

    static readonly CsvConfiguration form = new(CultureInfo.InvariantCulture)
    {
        AllowComments = true,
        HasHeaderRecord = false,
        TrimOptions = TrimOptions.Trim,
        WhiteSpaceChars = [' ', '\t'],
    };

    public static CsvParser Open(TextReader text) => new(text, form);

    public static IEnumerable<TableRecord> Read(TextReader text)
    {
        using var parser = Open(text);
        int width = 0;
        for (int number = 1; parser.Read(); number++)
        {
            string[] cells = parser.Record!;
            if (number == 1) width = cells.Length;
            if (cells.Length < width)
                throw new InvalidDataException($"line {parser.RawRow} has {cells.Length} cells instead of {width}");
            yield return new TableRecord(number, parser.RawRow, cells.Length > width ? cells[..width] : cells);
        }
    }
}
