using System;
using System.Collections.Generic;

namespace DravGame;

/// <summary>
/// A behaviour tree from "content/ai", compiled for one class of agents, who share it. The state of each agent is in its <see cref="TreeRun"/>.
/// </summary>
sealed class BehaviourTree(TreeNode root, int nodeCount, List<TreeKeep> keeps, List<Type> valueTypes)
{
    public TreeNode Root => root;
    public int NodeCount => nodeCount;
    public TreeKeep[] Keeps { get; } = [.. keeps];
    public Type[] ValueTypes { get; } = [.. valueTypes];
}

/// <summary>A named value of a tree, computed once a match or once in each life of the character.</summary>
sealed record TreeKeep(TreeOrder WorkOut, bool IsEachLife);

delegate void TreeOrder(TreeRun run);
delegate bool TreeTest(TreeRun run);
delegate TreeStatus TreeCall(TreeRun run);
