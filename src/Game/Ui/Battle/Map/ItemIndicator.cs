using DravGame;
using Engine.Ui;

namespace SmallMap;

/// <summary>Marks an item that has come from the sky, until a player has taken it.</summary>
public sealed class ItemIndicator : BaseIndicator
{
    public Image ItemIcon = null!;

    Item? curItem;

    public void Init(Item item, SmallMapMgr curMgr)
    {
        (SmallMapManager, curItem) = (curMgr, item);
        ItemIcon.Sprite = DravUIUtility.GetSpriteFromSheet(item.Info.Icon) ?? ItemIcon.Sprite;
        PutAt(item.Pos.vec3);
    }

    public override void DoUpdate(float dt)
    {
        if (curItem is { Alive: false }) TakeOff();
    }

    public override void Copy(BaseIndicator source)
    {
        if (source is ItemIndicator { curItem: { } item, SmallMapManager: { } map }) Init(item, map);
    }
}
