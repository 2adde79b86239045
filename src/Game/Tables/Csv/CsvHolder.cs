using System;
using System.Collections.Generic;
using System.IO;
using Engine.Content;

namespace Ostra.CSV;

/// <summary>Registry of typed CSV texts by name.</summary>
public sealed class CsvHolder
{
    public List<TextAsset> CsvTextAssets { get; } = [];

    public static Dictionary<string, CsvConfigReader> CsvDictionary { get; } = [];

    static CsvHolder() => DravGame.Framework.StaticState.OnReset(Clears);

    /// <summary>Reads all typed CSV texts. Stops at the first one with an error and keeps those before it.</summary>
    public void ForceLoadAllCsv()
    {
        Clears();
        foreach (var asset in CsvTextAssets)
        {
            try { CsvDictionary.Add(asset.Name, Read(asset.Text)); }
            catch (Exception failure)
            {
                Log.Error($"{asset.Name} has error! {failure.Message}");
                return;
            }
        }
    }

    public static void AddStaticCsv(string name, string? content) => CsvDictionary.Add(name, ReadNew(name, content));

    public void AddCsv(string name, string? content)
    {
        var reader = ReadNew(name, content);
        if (CsvDictionary.ContainsKey(name)) Log.Error($"CsvHolder add duplicate key [{name}]!!");
        CsvDictionary.Add(name, reader);
    }

    public void ResetCsv(string name, string content) => CsvDictionary[name] = Read(content);

    public static void Clears() => CsvDictionary.Clear();

    static CsvConfigReader ReadNew(string name, string? content)
    {
        if (string.IsNullOrEmpty(content)) Log.Error("csv is null, " + name);
        return Read(content ?? "");
    }

    static CsvConfigReader Read(string content)
    {
        var reader = new CsvConfigReader();
        reader.Read(new StringReader(content));
        return reader;
    }
}
