using System;
using System.Linq;
using System.Runtime.CompilerServices;

namespace DravGame;

/// <summary>The state of one agent's behaviour tree: all that the nodes remember from one frame to the next.</summary>
public sealed class TreeRun
{
    readonly BehaviourTree tree;

    /// <summary>Stored values: one <see cref="StrongBox{T}"/> for each kept name and each computed argument.</summary>
    public readonly object[] Values;

    public readonly TreeAgent Agent;

    internal readonly NodeMemory[] Nodes;

    internal TreeRun(BehaviourTree tree, TreeAgent agent)
    {
        this.tree = tree;
        Agent = agent;
        Values = [.. tree.ValueTypes.Select(static type => Activator.CreateInstance(typeof(StrongBox<>).MakeGenericType(type))!)];
        Nodes = new NodeMemory[tree.NodeCount];
        Array.Fill(Nodes, new NodeMemory { GoesOnIn = -1 });
    }

    internal int Frame { get; private set; } = -2;

    public TreeStatus Step(int frame)
    {
        bool isFirst = Frame < 0, isNewLife = frame != Frame + 1;
        Frame = frame;
        foreach (TreeKeep keep in tree.Keeps)
        {
            if (isFirst || isNewLife && keep.IsEachLife) keep.WorkOut(this);
        }
        return tree.Root.Step(this);
    }
}

internal struct NodeMemory
{
    /// <summary>Frame in which the node continues if it is run then; -1 before it has run.</summary>
    public int GoesOnIn;

    /// <summary>Index of the current child, or number of the current state.</summary>
    public int Place;
}
