using System;
using System.Collections.Generic;

namespace DravGame;

/// <summary>A file of "content/ai", ready for agents of one class. They share it; what they remember is in their <see cref="TreeRun"/>.</summary>
sealed class BehaviourTree(TreeNode root, int nodeCount, List<TreeKeep> keeps, List<Type> valueTypes)
{
    public TreeNode Root => root;
    public int NodeCount => nodeCount;
    public TreeKeep[] Keeps { get; } = [.. keeps];
    public Type[] ValueTypes { get; } = [.. valueTypes];
}

/// <summary>A value under a name, worked out once a match or once a life.</summary>
sealed record TreeKeep(TreeOrder WorkOut, bool IsEachLife);

delegate void TreeOrder(TreeRun run);
delegate bool TreeTest(TreeRun run);
delegate TreeStatus TreeCall(TreeRun run);
