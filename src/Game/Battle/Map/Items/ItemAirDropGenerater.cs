namespace DravGame;

/// <summary>Generator of one crate from the sky. The place is marked from the beginning until the crate is gone.</summary>
public sealed partial class ItemAirDropGenerater : ItemGenerater
{
    readonly BattleEngine engine;
    readonly eItemID kind;
    readonly VInt3 place;

    public ItemAirDropGenerater(BattleEngine engine, eItemID kind, VFixedPoint refreshTime, VInt3 place) : base(engine, kind, refreshTime, place) =>
        (this.engine, this.kind, this.place) = (engine, kind, place);

    public override void UpdateOnTick(VFixedPoint dt)
    {
        base.UpdateOnTick(dt);
        this.CallSafely(static crate => crate.ShowMark());
    }

    public override void Remove()
    {
        base.Remove();
        this.CallSafely(static crate => crate.HideMark());
        engine.ItemMgr.RemoveItemGenerater(this);
    }
}
