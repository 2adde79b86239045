using DravGame;
using Engine.Ui;
using Engine.Visuals;

namespace SmallMap;

/// <summary>A switch of the map. Its area says whose it is.</summary>
public sealed class TriggerAreaIndicator : BaseIndicator
{
    public Image ImgIcon = null!;
    public Text TextShow = null!;

    /// <summary>Null while there is no small map.</summary>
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
