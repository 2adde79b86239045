using System.Collections.Generic;

namespace DravGame.AI.BTAction;

/// <summary>AI action that walks to an item in sight. Walking over the item collects it.</summary>
public sealed class EatCandy : NavmeshPath
{
    /// <summary>Squared distance, in units of the world, from which on a computer hero ignores items.</summary>
    static readonly VFixedPoint farthest = VFixedPoint.Create(10000);

    Item? candyItem;

    public EatCandy(BtBaseAI ai) : base(ai)
    {
        Type = AIBehaviourMode.State_EatCandy;
        waitFrames.SetWaitFrame(10);
    }

    public bool FindCandy() => FindItem(eItemType.HpBag);

    /// <summary>Finds the nearest item of a type that is in sight and can be reached. An item of that type found before is kept while it lies there.</summary>
    public bool FindItem(eItemType findType)
    {
        if (candyItem is { Alive: true } && IsOfType(candyItem, findType)) return true;
        candyItem = null;
        VFixedPoint best = farthest, sight = AIOwner.VRange * AIOwner.VRange;
        List<Item> items = AIOwner.Engine.ItemMgr.GetItemList();
        for (int i = 0; i < items.Count; i++)
        {
            if (!IsOfType(items[i], findType)) continue;
            VFixedPoint distance = (AIOwner.Position - items[i].Pos).sqrMagnitude;
            if (distance > sight || distance >= best || !IsReachable(AIOwner.Position, items[i].Pos)) continue;
            (candyItem, best) = (items[i], distance);
        }
        return candyItem is not null;
    }

    public override void Reset()
    {
        base.Reset();
        candyItem = null;
    }

    public override void OnStart()
    {
        if (candyItem is not { Alive: true }) return;
        SetDestination(candyItem.Pos);
        base.OnStart();
    }

    public override TreeStatus OnUpdate() => candyItem is { Alive: true } ? base.OnUpdate() : TreeStatus.Failure;

    /// <summary>Whether an item has the wanted type. When score balls dropped by dead heroes are wanted, ordinary score balls count, too.</summary>
    static bool IsOfType(Item item, eItemType wanted) =>
        item.Info.Type == wanted || wanted == eItemType.ScoreBall_DieDrop && item.Info.Type == eItemType.ScoreBall;
}
