using System.Linq;
using Engine.Sounds;
using Engine.Ui;
using Kessbar;

namespace DravGame;

/// <summary>
/// Base class of panels beside the clock that show the progress of two camps, who leads, and whether extra time runs. Blue is the player's side.
/// </summary>
public abstract class TwoCampPanel : BattlePanel
{
    const int ExtraTimeSeconds = 6;
    const float EmptyWidth = 32, MarkerInset = 10;

    /// <summary>Texts for the percentages from 0 to 100.</summary>
    protected static readonly string[] Percents = [.. Enumerable.Range(0, 101).Select(static share => $"{share}%")];

    public SceneObject OvertimeRoot = null!, SelfLeadingFlag = null!, EnemyLeadingFlag = null!;

    /// <summary>Id of the text that tells how extra time is won.</summary>
    protected virtual int ExtraTimeText => 2506;

    protected void AnnounceExtraTime()
    {
        BattleEvents.ShowBattleTips.Trigger(TipsType.LeftHint, StringMgr.GetStrByID(eStringTypeEnum.Map, ExtraTimeText), ExtraTimeSeconds);
        SoundPlayer.Once("event:/UI/ExtraTime");
        LuaHelper.GetMusicManager()?.PlayMusic(GameLogicChangeIoBgm.CountdownMusic, true);
    }

    protected void ShowLead(TwoCampMode mode)
    {
        int mine = Hero?.Camp == 1 ? 1 : 2;
        VFixedPoint lead = mode.GetLeadingIndex(mine) - mode.GetLeadingIndex(3 - mine);
        SelfLeadingFlag.Active = lead > VFixedPoint.Zero;
        EnemyLeadingFlag.Active = lead < VFixedPoint.Zero;
    }

    /// <param name="marker">Mark at the outer end of the progress bar.</param>
    /// <param name="side">Direction in which the progress bar grows: 1 to the right, -1 to the left.</param>
    protected static void SetSide(Image bar, RectPlacement marker, float grown, int side)
    {
        var room = (RectPlacement)bar.Placement;
        room.SizeDelta = room.SizeDelta with { X = EmptyWidth + grown };
        marker.AnchoredPosition = marker.AnchoredPosition with { X = side * (grown - MarkerInset) };
    }
}
