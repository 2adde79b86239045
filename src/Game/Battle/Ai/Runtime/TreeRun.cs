using System;
using System.Linq;
using System.Runtime.CompilerServices;

namespace DravGame;

/// <summary>The state of one agent's behaviour tree: all that the nodes remember from one frame to the next.</summary>
public sealed class TreeRun
{
    readonly BehaviourTree tree;

    /// <summary>Stored values of the tree: one <see cref="StrongBox{T}"/> for each named value and for each computed argument of a call.</summary>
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
    /// <summary>Logic frame in which the tree node goes on where it stopped. Run in any other frame, it starts anew. -1 before its first run.</summary>
    public int GoesOnIn;

    /// <summary>Index of the tree node's current child; for a state machine, the number of its current state.</summary>
    public int Place;
}
