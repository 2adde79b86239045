using System;

namespace DravGame;

/// <summary>Base class of generators that bring items into the match, each some time after the last one is gone.</summary>
public abstract class ItemGeneraterBase
{
    public abstract void UpdateOnTick(VFixedPoint dt);

    /// <summary>Called when the generator's item is gone.</summary>
    public abstract void Remove();
}

/// <param name="place">Returns the place for the next item.</param>
/// <param name="kind">Returns the kind of the next item.</param>
public class ItemGenerater(BattleEngine engine, Func<eItemID> kind, Func<VInt3> place, VFixedPoint refreshTime, VFixedPoint firstTime) : ItemGeneraterBase
{
    VFixedPoint left = firstTime;

    /// <summary>The generator's item that waits to be taken; null for none.</summary>
    public Item? Current { get; private set; }

    public ItemGenerater(BattleEngine engine, eItemID kind, VFixedPoint refreshTime, VInt3 place)
        : this(engine, () => kind, () => place, refreshTime, refreshTime) { }

    public VFixedPoint RefreshTime => refreshTime;
    public VFixedPoint CurRefreshTime => left;
    public bool IsItemDie() => Current is null;

    public override void UpdateOnTick(VFixedPoint dt)
    {
        if (Current is not null) return;
        left -= dt;
        if (left > VFixedPoint.Zero) return;
        left = refreshTime;
        Current = engine.ItemMgr.CreateItem(kind(), place(), this);
    }

    public override void Remove() => Current = null;
}
