using System;
using System.Collections.Generic;
using System.IO;
using System.Xml;
using System.Xml.Linq;
using DravGame.Framework;
using Engine.Content;

namespace DravGame;

/// <summary>Cache of the behaviour trees, which are named "BT_AI/Name" and "State_AI/Name". Each match reads the files again.</summary>
public static class BehaviourTrees
{
    static readonly Dictionary<string, XElement?> files = [];
    static readonly Dictionary<(string, Type), BehaviourTree?> trees = [];

    /// <summary>Compiled trees by the text of their file. Kept between matches, since compiling a tree takes longer than many frames.</summary>
    static readonly Dictionary<(string Text, Type Agent), BehaviourTree> made = [];

    static string folder = "";

    static BehaviourTrees() => StaticState.OnReset(Close);

    /// <summary>Sets the folder from which behaviour trees are read.</summary>
    public static void Open(string folder) => BehaviourTrees.folder = folder;

    /// <summary>Clears the cache of behaviour trees. Agents keep the trees that they run.</summary>
    public static void Close()
    {
        files.Clear();
        trees.Clear();
    }

    /// <summary>Reads the file of a tree into the cache. False when the file is missing or is not XML.</summary>
    public static bool Load(string name) => Read(name) is not null;

    internal static BehaviourTree? Find(string name, Type agent)
    {
        if (trees.TryGetValue((name, agent), out BehaviourTree? tree)) return tree;
        try
        {
            if (Read(name) is { } file) tree = Make(file, agent);
        }
        catch (FormatException failure)
        {
            MDebug.LogError($"{folder}/{name}.xml:{failure.Message}");
        }
        return trees[(name, agent)] = tree;
    }

    static BehaviourTree Make(XElement file, Type agent)
    {
        string text = file.ToString();
        if (!made.TryGetValue((text, agent), out BehaviourTree? tree)) made.Add((text, agent), tree = TreeReader.Read(file, agent));
        return tree;
    }

    static XElement? Read(string name)
    {
        if (files.TryGetValue(name, out XElement? file)) return file;
        try
        {
            if (Store.Load<TextAsset>($"{folder}/{name}") is { } text) file = XElement.Load(new MemoryStream(text.Bytes), LoadOptions.SetLineInfo);
        }
        catch (XmlException failure)
        {
            MDebug.LogError($"{folder}/{name}.xml: {failure.Message}");
        }
        return files[name] = file;
    }
}
