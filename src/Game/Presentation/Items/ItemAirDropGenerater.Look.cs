namespace DravGame;

/// <summary>The way to the crate, at the edge of the screen.</summary>
public sealed partial class ItemAirDropGenerater
{
    int mark = AirDropItemPanel.InvalidDropItemIndex;

    static AirDropItemPanel? Marks => DravUIManager.Ins.m_BattleMainUI.Live()?.AirDropItemPanel.Live();

    void ShowMark()
    {
        if (mark == AirDropItemPanel.InvalidDropItemIndex && engine.RunWithScene && Marks is { } marks)
            mark = marks.AddPreDropItem(() => place.vec3, (int)kind, false, null);
    }

    void HideMark()
    {
        if (mark != AirDropItemPanel.InvalidDropItemIndex) Marks?.RemovePreDropItem(mark);
        mark = AirDropItemPanel.InvalidDropItemIndex;
    }
}
