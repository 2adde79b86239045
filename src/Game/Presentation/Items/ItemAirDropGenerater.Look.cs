namespace DravGame;

// Shows the direction of a dropped crate at the edge of the screen, and the crate's content on the small map.
public sealed partial class ItemAirDropGenerater
{
    int mark = AirDropItemPanel.InvalidDropItemIndex;

    Item? onMap;

    static AirDropItemPanel? Marks => DravUIManager.Instance.m_BattleMainUI.Live()?.AirDropItemPanel.Live();

    static SmallMap.SmallMapMgr? Map => DravUIManager.Instance.m_BattleMainUI.Live()?.SmallMapManager.Live();

    void ShowMark()
    {
        if (mark == AirDropItemPanel.InvalidDropItemIndex && engine.RunWithScene && Marks is { } marks)
            mark = marks.AddPreDropItem(() => place.vec3, (int)kind, false, null);
        if (Current is { } item && item != onMap && engine.RunWithScene) Map?.ShowItem(onMap = item);
    }

    void HideMark()
    {
        if (mark != AirDropItemPanel.InvalidDropItemIndex) Marks?.RemovePreDropItem(mark);
        mark = AirDropItemPanel.InvalidDropItemIndex;
    }
}
