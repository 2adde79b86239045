using DravGame;
using Engine.Ui;
using Engine.Visuals;

namespace SmallMap;

/// <summary>Mark on the small map for a switch that players can work. The area around the switch sets the picture and the text of the mark.</summary>
public sealed class TriggerAreaIndicator : BaseIndicator
{
    public Image ImgIcon = null!;
    public Text TextShow = null!;

    /// <summary>Creates the mark of a switch; null while there is no small map.</summary>
    public static TriggerAreaIndicator? GetNew(PlayerControllableArea area)
    {
        if (DravUIManager.Instance.m_BattleMainUI.Live()?.SmallMapManager.Live() is not { } map) return null;
        var mark = GetNew<TriggerAreaIndicator>(map);
        mark?.Init(map, area);
        return mark;
    }

    public void Init(SmallMapMgr smallMapMgr, PlayerControllableArea area)
    {
        SmallMapManager = smallMapMgr;
        PutAt(area.Position);
    }

    public void SetImage(Sprite? newSprite) => ImgIcon.Sprite = newSprite ?? ImgIcon.Sprite;
    public void SetText(string newText) => TextShow.Content = newText;
}
