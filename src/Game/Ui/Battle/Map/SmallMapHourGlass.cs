using System;
using DravGame;
using Engine.Ui;

namespace SmallMap;

/// <summary>Shows the contested point on a map: when it opens, how far it is captured, and by which side.</summary>
public sealed class SmallMapHourGlass : SceneComponent
{
    /// <summary>Progress of a capture, from 0 to 1, above which a side has almost captured the contested point.</summary>
    static readonly VFixedPoint max_progree = VFixedPoint.Create(0.98f);

    public Image imgAppear = null!, imgMask = null!;
    public Text textTime = null!;
    public Colour myTeamColor = Colour.White, enemyColor = Colour.White;

    /// <summary>Effect on the map when the contested point has just appeared.</summary>
    public SceneObject? appearEffect;
    /// <summary>Effect on the map when the player's side has almost captured the contested point.</summary>
    public SceneObject? myTeamOccupyEffect;
    /// <summary>Effect on the map when the enemy has almost captured the contested point.</summary>
    public SceneObject? enemyOccupyEffect;

    /// <summary>Seconds for which the effect for an almost captured point is shown.</summary>
    public float effectDuration = 4;

    SmallMapMgr? smallMgr;
    BigMapMgr? largeMap;
    float curEffectTime;
    int viewerCamp;
    long shownSeconds = -1;
    bool needShow, isFinished, hasPlayGenEffect, hasInitMaskColor, hasPlayOccupyEffect, wasOurs;

    static BaseMapScript? Rules => BattleEngine.Current?.MapScript;

    public override void OnFirstFrame()
    {
        imgAppear.Object.Active = imgMask.Object.Active = textTime.Object.Active = false;
        textTime.Placement.LocalScale = Vec3.One;
        smallMgr = Object.Above<SmallMapMgr>();
        largeMap = Object.Above<BigMapMgr>();
        needShow = Rules is HourGlassOccupyMode or OccupyMode or RepeatOccupyMode { Goal: not null };
    }

    /// <summary>
    /// Moves the mark to the contested point, which changes its place during a match with cargo. The mark stays upright while the map below it turns. The label
    /// with the seconds until the point opens may have another parent, so it is moved separately.
    /// </summary>
    void GoTo(VInt3 place)
    {
        textTime.Placement.Position = Placement.Position = smallMgr is { } map
            ? map.MapRotation.ToWorld(map.WorldPosToSmallMapPos(place.vec3))
            : largeMap!.IndicatorRoot.ToWorld(largeMap.WorldPosToBigMapPos(place.vec3));
    }

    public override void OnFrame()
    {
        if (!needShow || isFinished || BattleEngine.Current is not { State: BattleEngine.EState.Running } engine) return;
        int own = engine.GetFocusedCharacter()?.Camp ?? 0;
        if (own != viewerCamp) HideEffects();
        viewerCamp = own;
        if (engine.MapScript.Goal is { } goal) GoTo(goal);
        if (engine.MapScript is HourGlassOccupyMode glass)
        {
            isFinished = glass.IsNormalTimeOver() && !glass.IsScoreEqual;
            UpdateCountDownTime(glass.GetRemainTime());
            var taken = glass.CurrentDot?.ProgressInfo;
            ShowProgress(taken is null ? VFixedPoint.Zero : (int)taken.Camp == own ? taken.Progress : -taken.Progress);
        }
        else if (engine.MapScript is OccupyMode point)
        {
            isFinished = point.IsNormalTimeOver();
            UpdateCountDownTime(point.ActiveCoolDown + VFixedPoint.One);
            VFixedPoint lead = point.ControlProcess1 - point.ControlProcess2;
            ShowProgress(own == 2 ? -lead : lead);
        }
        else if (engine.MapScript is RepeatOccupyMode landings)
        {
            UpdateCountDownTime(landings.GetRemainTime());
            ShowProgress(landings.ProgressFor(own));
        }
        UpdateEffect();
    }

    /// <summary>Shows the time until the contested point appears, in whole seconds. At 0 the point appears.</summary>
    public void UpdateCountDownTime(VFixedPoint time)
    {
        long seconds = time.ToInt;
        textTime.Object.Active = seconds > 0;
        if (smallMgr is not null && textTime.Placement.Parent != smallMgr.MonsterCountDownRoot) textTime.Placement.SetParent(smallMgr.MonsterCountDownRoot);
        if (seconds != shownSeconds) textTime.Content = seconds.ToString();
        shownSeconds = seconds;
        if (seconds > 0) imgAppear.Object.Active = hasPlayGenEffect = false;
        else if (!hasPlayGenEffect) OnGlassAppear();
    }

    public void OnGlassAppear()
    {
        hasPlayGenEffect = true;
        imgAppear.Object.Active = true;
        appearEffect.Restart();
    }

    /// <summary>
    /// Shows the progress in the colour of the side that has it now. It can pass to the other side from one frame to the next, without ever being 0, and a
    /// viewer can change sides.
    /// </summary>
    void ShowProgress(VFixedPoint progress)
    {
        bool isOurs = progress > VFixedPoint.Zero;
        if (isOurs != wasOurs) hasInitMaskColor = false;
        wasOurs = isOurs;
        UpdateOccupyProgree(progress);
    }

    /// <param name="progress">Captured share of the contested point, from -1 to 1; above 0 for the player's side.</param>
    public void UpdateOccupyProgree(VFixedPoint progress)
    {
        bool isOwn = progress > VFixedPoint.Zero, isNothing = progress == VFixedPoint.Zero;
        // The colour is set when a side begins to capture, and stays the same until the progress is back at 0.
        if (!isNothing && !hasInitMaskColor) imgMask.Colour = isOwn ? myTeamColor : enemyColor;
        hasInitMaskColor = !isNothing;
        VFixedPoint share = isOwn ? progress : -progress;
        hasPlayOccupyEffect = share > max_progree && !hasPlayOccupyEffect;
        if (hasPlayOccupyEffect)
        {
            SceneObject? effect = isOwn ? myTeamOccupyEffect : enemyOccupyEffect;
            if (Rules is HourGlassOccupyMode) effect.Restart();
            else if (effect.Live() is { } shown) shown.Active = true;
            curEffectTime = effectDuration;
        }
        imgMask.Object.Active = !isNothing;
        imgMask.FillAmount = Math.Clamp(share.ToFloat, 0, 1);
    }

    public void UpdateEffect()
    {
        if (curEffectTime > 0 && (curEffectTime -= Clock.FrameTime) <= 0) HideEffects();
    }

    void HideEffects()
    {
        curEffectTime = 0;
        if (myTeamOccupyEffect.Live() is { } own) own.Active = false;
        if (enemyOccupyEffect.Live() is { } other) other.Active = false;
    }
}
