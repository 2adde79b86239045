using Engine.Ui;
using Kessbar;

namespace DravGame;

/// <summary>Fills the bar of the player's experience after a match. If the player has gained a level, the bar first runs to its end.</summary>
public sealed class SettleLevelUpState : SceneComponent
{
    const float BarHeight = 42.7f;

    public Image Image_Exp = null!;

    /// <summary>Current length of the experience bar, from 0 to 1.</summary>
    [NotSaved] public float param1;
    /// <summary>Final length of the experience bar, from 0 to 1.</summary>
    [NotSaved] public float param2;

    [NotSaved] public bool autoPlay;

    /// <summary>Share of the experience bar that fills in a second.</summary>
    public float rate = 0.1f;

    /// <summary>Number of times that the experience bar still has to run to its end, one for each new level.</summary>
    [NotSaved] public int circleNum;

    /// <summary>Width of the full experience bar, in canvas units.</summary>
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
