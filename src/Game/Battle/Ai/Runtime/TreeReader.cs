using System;
using System.Collections.Generic;
using System.Linq;
using System.Xml;
using System.Xml.Linq;

namespace DravGame;

/// <summary>
/// Builds a behaviour tree from its XML file. A file that uses a name unknown to the agent's class is refused as a whole.
/// <code>
/// &lt;tree&gt;
///   &lt;keep name="nerve" value="GetRandomNumber(800, 4500)"/&gt;    computed once a match; with each="life" after every death
///   &lt;first&gt;                                                     runs its children from the top in every frame until one does not fail
///     &lt;all when="GetHpRate below nerve"&gt;                        runs its children in turn; "when" must hold to start, "if" in every frame
///       &lt;do call="BackHome(GetSpwanPoint, 7500)"/&gt;              calls a method of the agent; the arguments stay the same while it runs
///     &lt;/all&gt;
///     &lt;do if="FindEnemyCanBeAttacked" call="Attack"/&gt;
///   &lt;/first&gt;
/// &lt;/tree&gt;
/// &lt;machine&gt;                                                     a state machine, which starts in its first state
///   &lt;state name="Wait" enter="…" update="…" exit="…"&gt;&lt;to state="Go" when="…" do="…"/&gt;&lt;/state&gt;
/// &lt;/machine&gt;
/// </code>
/// Conditions consist of calls, kept names, fields, numbers, enum members, "and", "or", "not", "above", "below", "is" and
/// brackets. Failure, null and 0 are false.
/// </summary>
sealed class TreeReader
{
    /// <summary>All elements, each with the attributes that it can have.</summary>
    static readonly Dictionary<string, string[]> known = new()
    {
        ["tree"] = [],
        ["keep"] = ["name", "value", "each"],
        ["first"] = ["if", "when"],
        ["all"] = ["if", "when"],
        ["do"] = ["call", "if", "when"],
        ["machine"] = ["if", "when"],
        ["state"] = ["name", "enter", "update", "exit"],
        ["to"] = ["state", "when", "do"],
    };

    readonly TreeCompiler code;
    int nodeCount;

    /// <summary>The element that is being read.</summary>
    XElement place;

    TreeReader(Type agent, XElement file) => (code, place) = (new TreeCompiler(agent), file);

    /// <summary>Builds the tree of a file. The message of a <see cref="FormatException"/> begins with the line of the mistake.</summary>
    public static BehaviourTree Read(XElement file, Type agent)
    {
        var reader = new TreeReader(agent, file);
        try
        {
            foreach (XElement element in file.DescendantsAndSelf()) reader.Check(element);
            return reader.Whole(file);
        }
        catch (FormatException failure)
        {
            throw new FormatException($"{((IXmlLineInfo)reader.place).LineNumber}: {failure.Message}", failure);
        }
    }

    /// <summary>Refuses unknown elements and attributes: a misspelt condition would never count, and a misspelt state or exit would be missing.</summary>
    void Check(XElement element)
    {
        place = element;
        if (!known.TryGetValue(element.Name.LocalName, out string[]? attributes)) throw new FormatException($"<{element.Name}> is not a node");
        if (element.Attributes().FirstOrDefault(attribute => !attributes.Contains(attribute.Name.LocalName)) is { } unknown)
            throw new FormatException($"<{element.Name}> cannot have \"{unknown.Name}\", only {string.Join(", ", attributes)}");
    }

    BehaviourTree Whole(XElement file)
    {
        var keeps = new List<TreeKeep>();
        XElement node = file;
        if (file.Name == "tree")
        {
            foreach (XElement keep in file.Elements("keep"))
            {
                keeps.Add(new TreeKeep(code.Keep(Text(keep, "name"), Text(keep, "value")), (string?)keep.Attribute("each") == "life"));
                if ((string?)keep.Attribute("each") is not (null or "life")) throw new FormatException("\"each\" can only be \"life\"");
            }
            node = file.Elements().Where(static part => part.Name != "keep").ToArray() is [var only] ? only
                : throw new FormatException("<tree> needs one node besides what it keeps");
        }
        TreeNode root = Node(node);
        return new BehaviourTree(root, nodeCount, keeps, code.ValueTypes);
    }

    TreeNode Node(XElement element)
    {
        int index = nodeCount++;
        place = element;
        TreeNode node = element.Name.LocalName switch
        {
            "first" => new FirstNode(index, Children(element)),
            "all" => new AllNode(index, Children(element)),
            "do" => Do(index, Text(element, "call")),
            "machine" => Machine(index, [.. element.Elements("state")]),
            _ => throw new FormatException($"<{element.Name}> is not a node"),
        };
        node.If = Test(element, "if");
        node.When = Test(element, "when");
        return node;
    }

    TreeNode[] Children(XElement element) => [.. element.Elements().Select(Node)];

    DoNode Do(int index, string text)
    {
        var (begin, call) = code.Call(text);
        return new DoNode(index, begin, call);
    }

    MachineNode Machine(int index, XElement[] states)
    {
        var names = states.Select(state => Text(state, "name")).ToList();
        return new MachineNode(index, [.. states.Select(state => new MachineState(
            Test(state, "enter"), Test(state, "update"), Test(state, "exit"), [.. state.Elements("to").Select(Way)]))]);

        MachineWay Way(XElement way)
        {
            int to = names.IndexOf(Text(way, "state"));
            if (to < 0) throw new FormatException($"there is no state {Text(way, "state")}");
            return new MachineWay(to, code.Test(Text(way, "when")), Test(way, "do"));
        }
    }

    TreeTest? Test(XElement element, string attribute)
    {
        place = element;
        return (string?)element.Attribute(attribute) is { } text ? code.Test(text) : null;
    }

    string Text(XElement element, string attribute)
    {
        place = element;
        return (string?)element.Attribute(attribute) ?? throw new FormatException($"<{element.Name}> lacks \"{attribute}\"");
    }
}
