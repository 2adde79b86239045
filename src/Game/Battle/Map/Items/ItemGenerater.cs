using System;

namespace DravGame;

/// <summary>Brings items into the match, each a while after the last one has gone.</summary>
public abstract class ItemGeneraterBase
{
    public abstract void UpdateOnTick(VFixedPoint dt);

    /// <summary>Its item has gone.</summary>
    public abstract void Remove();
}

/// <param name="place">Where the next one comes; the invalid point of the floor makes none.</param>
/// <param name="kind">Of the next one.</param>
public class ItemGenerater(BattleEngine engine, Func<eItemID> kind, Func<VInt3> place, VFixedPoint refreshTime, VFixedPoint firstTime) : ItemGeneraterBase
{
    VFixedPoint left = firstTime;

    /// <summary>The one that waits to be taken.</summary>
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
