using Engine.Ui;
using Kessbar;

namespace DravGame;

/// <summary>Fills the bar of the player's experience after a match; a new level once runs it to its end.</summary>
public sealed class SettleLevelUpState : SceneComponent
{
    const float BarHeight = 42.7f;

    public Image Image_Exp = null!;

    /// <summary>From 0 to 1: how full the bar is, and how full it will be.</summary>
    [NotSaved] public float param1, param2;

    [NotSaved] public bool autoPlay;

    /// <summary>Share of the bar that fills in a second.</summary>
    public float rate = 0.1f;

    /// <summary>Levels still to be gained.</summary>
    [NotSaved] public int circleNum;

    /// <summary>The width of the full bar.</summary>
    public int barLength = 295;

    public void OnEnterState(float n1, float n2)
    {
        circleNum = SettlementSystem.Instance.PlayerLevelChange ? 1 : 0;
        (param1, param2, autoPlay) = (n1, n2, true);
    }

    public override void OnFrame()
    {
        if (!autoPlay) return;
        ((RectPlacement)Image_Exp.Placement).SizeDelta = new Vec2(param1 * barLength, BarHeight);
        param1 += Clock.FrameTime * rate;
        if (circleNum < 1)
        {
            if (param1 >= param2) autoPlay = false;
        }
        else if (param1 >= 1)
        {
            param1 = 0;
            circleNum--;
            Util.CallMethod("ItemPopupCtrl", "Awake", []);
            Util.CallMethod("ItemPopupCtrl", "RefreshLevelUp", []);
        }
    }
}
