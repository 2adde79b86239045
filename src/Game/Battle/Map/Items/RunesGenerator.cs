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

    /// <summary>One of them, by chance.</summary>
    public eItemID[] ItemEnumList = [];
    public int[] ItemIdList = [];
    public int LootId;

    /// <summary>Of which models are made ahead.</summary>
    public List<eItemID> ItemTypeList = [];
    public List<int> ItemTypeListInt = [];
    public bool UseInt;

    /// <summary>Seconds: from the start of the match, and from taking the last item.</summary>
    public int FirstTime, RefreshTime;

    /// <summary>One of them is drawn for each item; without any, items appear at the point itself.</summary>
    public Placement?[] Positions = [];

    public bool IsShowCd;
    public Colour ShowColor = Colour.White;
    public bool IsShowSmallMapIcon, IsShowCountDownTime;
    public Sprite? SmallMapIcom;

    /// <summary>Unique on the map.</summary>
    public uint Id;

    readonly List<Item?> _itemList = [];
    BattleEngine _engine = null!;
    State _state;
    long _firstTick;
    VFixedPoint _freshTime, _freshRemainTime;

    public IEnumerable<int> KnownItems => UseInt ? ItemTypeListInt : ItemTypeList.Select(static id => (int)id);

    public void Init(BattleEngine engine)
    {
        _engine = engine;
        _state = State.Sleep;
        _firstTick = (VFixedPoint.Create(FirstTime) / engine.Dt).ToInt;
        (_freshTime, _freshRemainTime) = (VFixedPoint.Create(RefreshTime), VFixedPoint.Zero);
        _itemList.Clear();
        CreateHud();
    }

    public void Tick(VFixedPoint dt)
    {
        switch (_state)
        {
            case State.Sleep when _engine.Ticks >= _firstTick:
                if (IsShowSmallMapIcon) BattleEvents.RunesGenerate.Trigger((int)Id, SmallMapIcom!);
                _state = State.Generate;
                break;
            case State.Refresh:
                _freshRemainTime -= dt;
                bool isWaiting = _freshRemainTime >= VFixedPoint.Zero;
                if (!isWaiting) _state = State.Generate;
                RefreshHud(isWaiting, isWaiting ? (_freshRemainTime / _freshTime).ToFloat : 0);
                break;
            case State.Generate:
                GenerateItem();
                if (_itemList.Count > 0) _state = State.WaitPick;
                else Rest();
                break;
            case State.WaitPick:
                for (int i = _itemList.Count - 1; i >= 0; i--)
                {
                    if (_itemList[i] is not { Alive: true }) _itemList.RemoveAt(i);
                }
                if (_itemList.Count == 0) Rest();
                break;
        }
    }

    /// <summary>Seconds until the next items come; 0 while there are some.</summary>
    public float GetLeftSpawnTime() => _itemList.Count > 0 ? 0 : _freshRemainTime.ToFloat;

    public void GenerateItem()
    {
        switch (GenType)
        {
            case GenerateType.UseLootId:
                GenerateByLootId();
                break;
            case GenerateType.UseItemId:
                if (ItemIdList.Length > 0) Make((eItemID)ItemIdList[_engine.RandomGenerator.Range(0, ItemIdList.Length)], GetGeneratePos());
                break;
            default:
                if (ItemEnumList.Length > 0) Make(ItemEnumList[_engine.RandomGenerator.Range(0, ItemEnumList.Length)], GetGeneratePos());
                break;
        }
        BattleEvents.RunesGenerator.Trigger((int)Id);
    }

    void Rest() => (_state, _freshRemainTime) = (State.Refresh, _freshTime);

    void Make(eItemID id, VInt3 position) => _itemList.Add(_engine.ItemMgr.CreateItem(id, position));

    void GenerateByLootId()
    {
        if (LootDraw.RowOf(_engine, LootId) is not { } loot) return;
        for (int i = 1; i <= loot.GroupAmount; i++)
        {
            if (LootDraw.IsDrawn(_engine, loot, i)) DropLootByGroupId(loot.GetGroupID(i), GetGeneratePos());
        }
    }

    void DropLootByGroupId(int groupId, VInt3 position)
    {
        if (TableLootGroupScriptable.Get()?.GetData(groupId) is not { } group) return;
        if (LootDraw.PickEntry(_engine, group, VFixedPoint.Zero) is not (> 0 and var entry)) return;
        if (group.GroupType == TableLootGroup.OfGroups) DropLootByGroupId(group.GetItemID(entry), position);
        else
            for (int i = 0; i < group.GetAmount(entry); i++) Make((eItemID)group.GetItemID(entry), position);
    }

    VInt3 GetGeneratePos()
    {
        if (Positions.Length == 0) return new VInt3(Placement.Position);
        int index = _engine.RandomGenerator.Range(0, Positions.Length);
        if (Positions[index].Live() is { } place) return new VInt3(place.Position);
        MDebug.LogError($"RunesGenerator [{Id}] position [{index}] is null!!");
        return new VInt3(Placement.Position);
    }
}
