namespace DravGame;

/// <summary>Something on the battlefield to be taken.</summary>
public partial class Item : CircleTest
{
    public enum ItemHoldStatus { Free, Holding, HoldFinish }

    /// <summary>Lies there and can be taken.</summary>
    public bool Alive { get; private set; }

    public int UniqueId { get; private set; }
    public ItemHoldStatus HoldStatus { get; private set; }
    public void StartHold(Character character) { }
    public override void PlayerTest(VFixedPoint dt) { }
    public TableItemInBattle Info { get; private set; } = null!;

    public string GetName() => StringMgr.GetStrByID(eStringTypeEnum.BattleItem, Info.ItemNameID);
}
