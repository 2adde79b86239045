using System;
using System.Collections;
using System.Collections.Generic;
using System.IO;
using System.Linq;
using ClientDataBase;
using DravGame;
using static Ostra.CSV.CsvValue;

namespace Ostra.CSV;

/// <summary>
/// Reads a CSV text whose first record has the types of the columns and whose second has their names. One column is the key. Columns
/// whose type has an additional "i" at the end are indexed: they give all records with a certain value.
/// </summary>
public sealed class CsvConfigReader : IEnumerable<CsvConfig>
{
    static readonly Dictionary<string, CsvValueType> typeDic = new(StringComparer.OrdinalIgnoreCase)
    {
        ["b"] = CsvValueType.Bool,
        ["i"] = CsvValueType.Int,
        ["ni"] = CsvValueType.Int,
        ["n"] = CsvValueType.Int,
        ["l"] = CsvValueType.Long,
        ["f"] = CsvValueType.Float,
        ["d"] = CsvValueType.Double,
        ["s"] = CsvValueType.String,
        ["x"] = CsvValueType.VFixedPoint,
        ["ai"] = CsvValueType.ArrayInt,
        ["ia"] = CsvValueType.ArrayInt,
        ["an"] = CsvValueType.ArrayInt,
        ["af"] = CsvValueType.ArrayFloat,
        ["as"] = CsvValueType.ArrayString,
        ["ax"] = CsvValueType.ArrayVFixedPoint,
        ["o"] = CsvValueType.None,
    };

    static readonly Dictionary<string, CsvValueType> keyTypeDic = new(StringComparer.OrdinalIgnoreCase)
    {
        ["ki"] = CsvValueType.Int,
        ["kn"] = CsvValueType.Int,
        ["kl"] = CsvValueType.Long,
        ["ks"] = CsvValueType.String,
        ["kx"] = CsvValueType.VFixedPoint,
        ["kai"] = CsvValueType.ArrayInt,
        ["kan"] = CsvValueType.ArrayInt,
        ["kal"] = CsvValueType.ArrayLong,
        ["kas"] = CsvValueType.ArrayString,
        ["kax"] = CsvValueType.ArrayVFixedPoint,
    };

    readonly record struct Column(CsvValueType Type, bool IsKey, bool IsIndex);

    readonly List<(CsvValue Key, CsvConfig Config)> configDic = [];
    readonly Dictionary<string, List<(CsvValue Value, List<CsvConfig> Configs)>> indexDic = [];
    readonly List<string> fieldNames = [];

    public CsvValueType KeyType { get; private set; }
    public List<CsvValue> Keys => [.. configDic.Select(entry => entry.Key)];
    public List<string> FieldNames => fieldNames;

    public CsvConfig? this[CsvValue key] => configDic.Find(entry => entry.Key.Equals(key)).Config;

    /// <summary>Returns the records with that value in an indexed column; null when the column has no index or there is no such record.</summary>
    public List<CsvConfig>? GetConfigsByIndex(string fieldName, CsvValue value) =>
        indexDic.GetValueOrDefault(fieldName)?.Find(group => group.Value.Equals(value)).Configs;

    public static CsvValueType GetCsvValueType(string name)
    {
        if (typeDic.TryGetValue(name, out var type) || keyTypeDic.TryGetValue(name, out type)) return type;
        MDebug.LogError("该导表类型不存在:" + name);
        return CsvValueType.None;
    }

    public static bool IsKeyType(string name) => keyTypeDic.ContainsKey(name);

    public static bool IsIndexType(string name) => name.EndsWith('i') && typeDic.ContainsKey(name.TrimEnd('i'));

    public void ReadFile(string path)
    {
        using var text = new StreamReader(path);
        Read(text);
    }

    /// <summary>Reads a typed CSV text, whose records replace those of the text read before. After an exception the reader has no valid data.</summary>
    public void Read(TextReader text)
    {
        Reset();
        try
        {
            Column[] columns = [];
            using var parser = TableText.Open(text);
            for (int record = 0; parser.Read(); record++)
            {
                string[] cells = TableText.Cells(parser);
                if (record == 0) columns = ReadTypes(cells);
                if (cells.Length != columns.Length) throw new CsvException($"fields length error,{string.Join(',', cells)}");
                if (record == 1) ReadNames(cells, columns);
                if (record > 1) ReadRow(cells, columns);
            }
            CheckKey();
        }
        catch (Exception failure)
        {
            Console.WriteLine(failure.Message);
            Console.WriteLine(failure.StackTrace);
            throw new CsvException(failure.Message);
        }
    }

    public IEnumerator<CsvConfig> GetEnumerator() => configDic.Select(entry => entry.Config).GetEnumerator();
    IEnumerator IEnumerable.GetEnumerator() => GetEnumerator();

    void Reset()
    {
        configDic.Clear();
        indexDic.Clear();
        fieldNames.Clear();
        KeyType = CsvValueType.None;
    }

    Column[] ReadTypes(string[] cells) => Array.ConvertAll(cells, cell =>
    {
        string name = cell.ToLowerInvariant();
        bool isIndex = !typeDic.ContainsKey(name) && !IsKeyType(name) && name.EndsWith('i');
        if (isIndex) name = name.TrimEnd('i');
        if (typeDic.TryGetValue(name, out var type)) return new Column(type, false, isIndex);
        if (!keyTypeDic.TryGetValue(name, out type)) throw new CsvException($"error header:{name}");
        if (KeyType != CsvValueType.None) throw new CsvException($"already has key{name}");
        KeyType = type;
        return new Column(type, true, isIndex);
    });

    void ReadNames(string[] names, Column[] columns)
    {
        for (int i = 0; i < names.Length; i++)
        {
            if (fieldNames.Contains(names[i])) throw new CsvException($"same field name:{names[i]}");
            if (columns[i].IsIndex) indexDic[names[i]] = [];
            fieldNames.Add(names[i]);
        }
    }

    void ReadRow(string[] cells, Column[] columns)
    {
        CheckKey();
        var config = new CsvConfig();
        CsvValue key = null!;
        for (int i = 0; i < cells.Length; i++)
        {
            var value = new CsvValue(columns[i].Type, cells[i]);
            config.AddField(new CsvConfigField(i, columns[i].IsKey, columns[i].IsIndex, fieldNames[i], value));
            if (columns[i].IsIndex) AddToGroup(indexDic[fieldNames[i]], value, config);
            // The key is a copy, since the value of the field may be changed later.
            if (columns[i].IsKey) key = value.Clone();
        }
        if (this[key] is not null) throw new CsvException($"already contains key :{key.Value}");
        configDic.Add((key, config));
    }

    static void AddToGroup(List<(CsvValue Value, List<CsvConfig> Configs)> groups, CsvValue value, CsvConfig config)
    {
        var group = groups.FindLast(group => group.Value.Equals(value)).Configs;
        if (group is null) groups.Add((value, group = []));
        group.Add(config);
    }

    void CheckKey()
    {
        if (KeyType == CsvValueType.None) throw new CsvException("miss key in header.");
    }
}
