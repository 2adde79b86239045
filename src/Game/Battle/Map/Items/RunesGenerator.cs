using System.Collections.Generic;
using System.Linq;
using Engine.Visuals;

namespace DravGame;

/// <summary>A point of the map at which items appear, and again some time after they were taken.</summary>
public sealed partial class RunesGenerator : SceneComponent
{
    public enum GenerateType { UseItemEnum, UseItemId, UseLootId }

    enum State { Sleep, Refresh, Generate, WaitPick }

    public GenerateType GenType;

    /// <summary>Items that can appear at the rune point. One is chosen at random each time.</summary>
    public eItemID[] ItemEnumList = [];
    public int[] ItemIdList = [];
    public int LootId;

    /// <summary>Items whose models are loaded when the match is set up, before the rune point creates any.</summary>
    public List<eItemID> ItemTypeList = [];
    public List<int> ItemTypeListInt = [];
    public bool UseInt;

    /// <summary>Match time at which the first items appear at the rune point, in seconds.</summary>
    public int FirstTime;

    /// <summary>Seconds from the taking of the rune point's last item until new ones appear.</summary>
    public int RefreshTime;

    /// <summary>Places at which items can appear; one is chosen at random for each item. Without any, items appear at the rune point itself.</summary>
    public Placement?[] Positions = [];

    public bool IsShowCd;
    public Colour ShowColor = Colour.White;
    public bool IsShowSmallMapIcon, IsShowCountDownTime;
    public Sprite? SmallMapIcom;

    /// <summary>ID of the rune point, unique on its map.</summary>
    public uint Id;

    readonly List<Item?> itemList = [];
    BattleEngine engine = null!;
    State state;
    long firstTick;
    VFixedPoint freshTime, freshRemainTime;

    public IEnumerable<int> KnownItems => UseInt ? ItemTypeListInt : ItemTypeList.Select(static id => (int)id);

    public void Init(BattleEngine engine)
    {
        this.engine = engine;
        state = State.Sleep;
        firstTick = (VFixedPoint.Create(FirstTime) / engine.Dt).ToInt;
        (freshTime, freshRemainTime) = (VFixedPoint.Create(RefreshTime), VFixedPoint.Zero);
        itemList.Clear();
        this.CallSafely(static point => point.CreateHud());
    }

    public void Tick(VFixedPoint dt)
    {
        switch (state)
        {
            case State.Sleep when engine.Ticks >= firstTick:
                if (IsShowSmallMapIcon) BattleEvents.RunesGenerate.Trigger((int)Id, SmallMapIcom!);
                state = State.Generate;
                break;
            case State.Refresh:
                freshRemainTime -= dt;
                bool isWaiting = freshRemainTime >= VFixedPoint.Zero;
                if (!isWaiting) state = State.Generate;
                this.CallSafely(static (point, isWaiting) => point.RefreshHud(isWaiting, isWaiting ? (point.freshRemainTime / point.freshTime).ToFloat : 0),
                    isWaiting);
                break;
            case State.Generate:
                GenerateItem();
                if (itemList.Count > 0) state = State.WaitPick;
                else Rest();
                break;
            case State.WaitPick:
                for (int i = itemList.Count - 1; i >= 0; i--)
                {
                    if (itemList[i] is not { Alive: true }) itemList.RemoveAt(i);
                }
                if (itemList.Count == 0) Rest();
                break;
        }
    }

    /// <summary>Returns the seconds until the rune point creates new items; 0 while it has some, and before its first ones.</summary>
    public float GetLeftSpawnTime() => itemList.Count > 0 ? 0 : freshRemainTime.ToFloat;

    public void GenerateItem()
    {
        switch (GenType)
        {
            case GenerateType.UseLootId:
                GenerateByLootId();
                break;
            case GenerateType.UseItemId:
                if (ItemIdList.Length > 0) Make((eItemID)ItemIdList[engine.RandomGenerator.Range(0, ItemIdList.Length)], GetGeneratePos());
                break;
            default:
                if (ItemEnumList.Length > 0) Make(ItemEnumList[engine.RandomGenerator.Range(0, ItemEnumList.Length)], GetGeneratePos());
                break;
        }
        BattleEvents.RunesGenerator.Trigger((int)Id);
    }

    void Rest() => (state, freshRemainTime) = (State.Refresh, freshTime);

    void Make(eItemID id, VInt3 position) => itemList.Add(engine.ItemMgr.CreateItem(id, position));

    void GenerateByLootId()
    {
        if (LootDraw.RowOf(engine, LootId) is not { } loot) return;
        for (int i = 1; i <= loot.GroupAmount; i++)
        {
            if (LootDraw.IsDrawn(engine, loot, i)) DropLootByGroupId(loot.GetGroupID(i), GetGeneratePos());
        }
    }

    void DropLootByGroupId(int groupId, VInt3 position)
    {
        if (TableLootGroupScriptable.Get()?.GetData(groupId) is not { } group) return;
        if (LootDraw.PickEntry(engine, group, VFixedPoint.Zero) is not (> 0 and var entry)) return;
        if (group.GroupType == TableLootGroup.OfGroups) DropLootByGroupId(group.GetItemID(entry), position);
        else
            for (int i = 0; i < group.GetAmount(entry); i++) Make((eItemID)group.GetItemID(entry), position);
    }

    VInt3 GetGeneratePos()
    {
        if (Positions.Length == 0) return new VInt3(Placement.Position);
        int index = engine.RandomGenerator.Range(0, Positions.Length);
        if (Positions[index].Live() is { } place) return new VInt3(place.Position);
        MDebug.LogError($"RunesGenerator [{Id}] position [{index}] is null!!");
        return new VInt3(Placement.Position);
    }
}
