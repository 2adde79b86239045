using System;
using System.Collections.Generic;
using System.IO;
using CsvHelper;

namespace ClientDataBase;

/// <summary>A record of a table text: its number, from 1, the line in which it begins, and its cells.</summary>
readonly record struct TableRecord(int Number, int Line, string[] Cells);

/// <summary>
/// Splits a table text into records. Cells in double quotes may contain commas, line breaks and doubled quotes. Lines that begin with #
/// are comments.
/// </summary>
static class TableText
{
    /// <summary>Number of the first record with a row. The two before it are a remark and the names of the columns.</summary>
    public const int FirstRow = 3;

    static readonly CsvReaderOptions form = new()
    {
        Separator = ',',
        HasHeader = false,
        CommentPrefix = '#',
        TrimWhitespace = true,
        TrackLineNumbers = true,
        MalformedData = CsvMalformedDataHandling.Throw,
    };

    public static CsvReader Open(TextReader text) => CsvReader.Create(text, form);

    /// <summary>
    /// Reads all records of a table text. The first one decides how many cells each has; throws for a shorter record and cuts off a longer one.
    /// </summary>
    public static IEnumerable<TableRecord> Read(string text)
    {
        using var reader = CsvReader.FromText(text, form);
        int width = 0;
        foreach (var record in Records(reader))
        {
            if (record.Number == 1) width = record.Cells.Length;
            if (record.Cells.Length < width)
                throw new InvalidDataException($"line {record.Line} has {record.Cells.Length} cells instead of {width}");
            yield return record.Cells.Length > width ? record with { Cells = record.Cells[..width] } : record;
        }
    }

    /// <summary>
    /// Reads all records of a file. Leaves out records with a misplaced quotation mark, and calls <paramref name="spoilt"/> with the line number of each.
    /// </summary>
    public static IEnumerable<TableRecord> Read(byte[] file, Action<long> spoilt)
    {
        using var reader = CsvReader.Create(file, form with
        {
            MalformedData = CsvMalformedDataHandling.Skip,
            OnMalformedRecord = record => spoilt(record.LineNumber),
        });
        foreach (var record in Records(reader)) yield return record;
    }

    public static string[] Cells(CsvReader reader)
    {
        var cells = new string[reader.FieldCount];
        for (int i = 0; i < cells.Length; i++) cells[i] = reader.GetString(i);
        return cells;
    }

    static IEnumerable<TableRecord> Records(CsvReader reader)
    {
        for (int number = 1; reader.Read(); number++) yield return new TableRecord(number, (int)reader.LineNumber, Cells(reader));
    }
}
