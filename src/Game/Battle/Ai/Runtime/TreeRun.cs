using System;
using System.Linq;
using System.Runtime.CompilerServices;

namespace DravGame;

/// <summary>An agent's way through its tree: all that the nodes remember from one frame to the next.</summary>
public sealed class TreeRun
{
    readonly BehaviourTree tree;

    /// <summary>One <see cref="StrongBox{T}"/> for each kept name and argument.</summary>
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
    /// <summary>The frame in which the node goes on, if it is asked then.</summary>
    public int GoesOnIn;

    /// <summary>The child or state that the node has come to.</summary>
    public int Place;
}
