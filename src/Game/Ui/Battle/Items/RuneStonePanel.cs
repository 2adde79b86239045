using Engine.Ui;
using Engine.Visuals;

namespace DravGame.UI;

/// <summary>A button to pick up the nearest item. Also shows the names of the items around the hero.</summary>
public sealed class RuneStonePanel : ItemPanel
{
    const int FullText = 5001, PickText = 5301, StopText = 5302, FirstItemTip = 401;
    const float NamesInterval = 1;

    public Button PickButton = null!;
    public Sprite? PickSprite, CancelSprite;

    /// <summary>Arrow on the pick-up button that turns towards the item.</summary>
    public SceneObject ArrowObject = null!;

    /// <summary>Line from the pick-up button to the item. Null takes the line that all buttons share.</summary>
    public LineView? UIButtonLine;

    [Saved] Image icon = null!;
    [Saved] Text text = null!;

    Item? nearestItem, lineItem;

    /// <summary>The item that the player last asked to pick up; null after a press that has stopped the pick-up.</summary>
    Item? wanted;

    bool isItemFirstInView = true, hasFinished;
    float lockedFor, sinceNames;

    protected override EventHandlers Heard => field ??= new(this)
    {
        { BattleEvents.FindMiniDistPickItem, item => nearestItem = item },
        { BattleEvents.StartPickingItem, (_, who) =>
            {
                if (who.IsMainChar) lockedFor = GameConst.ConstKeyPickItemCancelProtectTime.Number;
            }
        },
        { BattleEvents.FinishPickingItem, (item, _) => (lockedFor, hasFinished) = (0, item == wanted) },
    };

    public override void OnCreated()
    {
        base.OnCreated();
        PickButton.OnClick.Add(OnPickingBtn);
        PickButton.Object.Active = false;
    }

    public override void OnFrame()
    {
        if (Hero is not { } hero) return;
        lockedFor -= Clock.FrameTime;
        bool isShown = CanShowPickIcon(hero);
        Item? target = hero.PickingItem ?? nearestItem;
        UIItemDetail.Find(isShown && Hud?.RootBag is not { Active: true } ? target : null);
        PickButton.Object.Active = isShown;
        if (isShown) Show(hero);
        // The hero has taken another item in passing, which ended the pick-up of the wanted one. A player who still holds the key wants to go on.
        if (hasFinished && isShown && wanted is { Alive: true } && nearestItem == wanted && !hero.IsPickingItem && IsKeyHeld) OnPickingBtn();
        hasFinished = false;
        PointAt(isShown ? target : null);
        if ((sinceNames += Clock.FrameTime) >= NamesInterval) UpdateItemHuds(hero);
    }

    public override void OnLateFrame()
    {
        if (lineItem is { } item) ButtonLine.Lay(PickButton.Object, item.Actor.Live()?.Placement.Position ?? item.Pos.vec3, Line, ArrowObject);
    }

    public override void OnDisabled()
    {
        base.OnDisabled();
        PointAt(null);
    }

    bool IsKeyHeld => PickButton.IsDown || PickButton.Object.Get<HotKey>() is { IsDown: true };

    LineView? Line => (UIButtonLine ??= ButtonLine.Find()).Live();

    void PointAt(Item? item)
    {
        if (item is null && lineItem is not null) Line?.IsEnabled = false;
        lineItem = item;
    }

    bool CanShowPickIcon(Character hero) =>
        hero is { Alive: true, IsOutOfBattle: true, IsRevivingTeamPlayer: false, IsDying: false }
        && hero.SkillComp?.CurrentSkill?.Define.GetSkillType() != SkillType.PositiveItem
        && (hero.IsPickingItem || nearestItem is { Alive: true });

    void Show(Character hero)
    {
        PickButton.IsLocked = hero.IsPickingItem && lockedFor > 0;
        bool canStop = hero.IsPickingItem && !PickButton.IsLocked;
        icon.Sprite = canStop ? CancelSprite : PickSprite;
        text.Content = StringMgr.GetStrByID(eStringTypeEnum.UI, canStop ? StopText : PickText);
    }

    void OnPickingBtn()
    {
        if (Hero is not { } hero) return;
        wanted = null;
        if (hero.IsPickingItem) MainUI.SendOutboundFrame(FrameCommands.StopPickItem());
        else if (Bag is { } bag && bag.Count - CharacterInventory.totalSlots >= GameConst.ConstKeyMaxBagSize.Whole)
            NoticeManager.Instance?.AddNotice(eStringTypeEnum.BattleItem, FullText);
        else if (nearestItem is { } item)
        {
            wanted = item;
            MainUI.SendOutboundFrame(FrameCommands.StartPickItem(item.UniqueId));
        }
    }

    /// <summary>Shows names over the items around the hero.</summary>
    void UpdateItemHuds(Character hero)
    {
        sinceNames = 0;
        VFixedPoint reach = GameConst.ConstKeyShowItemHudR.Value;
        if (reach <= VFixedPoint.Zero || !hero.Alive) return;
        BlockList cells = BlockSmarter.GetNeighborBlockWithItem(hero.Position, (int)reach.ToInt);
        for (int i = 0; i < cells.Count; i++)
        {
            foreach (Item item in cells[i].CurrentItems) CreateItemHud(item, reach * reach);
        }
    }

    void CreateItemHud(Item item, VFixedPoint sqrR)
    {
        if (item.Actor.Live() is not { } model) return;
        if (isItemFirstInView && Match is { Mode: LevelMode.Survival })
            BattleEvents.ShowBattleTips.Trigger(TipsType.LeftHint, StringMgr.GetStrByID(eStringTypeEnum.Event, FirstItemTip), null);
        isItemFirstInView = false;
        if (model.Hud is null && item.Info.IsPickable)
            model.CreateHud(item)?.Init(item, () => Hero is { Alive: true, IsOutOfBattle: true } hero && hero.Position.XZSqrDistance(item.Pos) <= sqrR);
    }
}
