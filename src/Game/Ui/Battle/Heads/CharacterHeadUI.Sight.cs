namespace DravGame;

// Decides when a head bar is visible.
public partial class CharacterHeadUI
{
    /// <summary>
    /// Seconds for which an opponent in a survival match who is in view, but not in battle, has no head bar, so that the bar does not give the opponent away.
    /// </summary>
    public float DelayShowTime = 5;

    bool isVisible;

    /// <summary>Seconds left until a head bar that appears with a delay is shown.</summary>
    float curDelayTime;
    /// <summary>Seconds left for which a monster shows its head bar after a hit.</summary>
    float curExistTime;
    /// <summary>Seconds for which a monster shows its head bar after a hit.</summary>
    float totalExistTime = 5;

    /// <summary>Whether the head bar is in view. Setting this shows or hides the bar; some bars appear with a delay.</summary>
    public bool IsVisible
    {
        get => isVisible;
        set
        {
            if (!value) curDelayTime = 0;
            if (value == isVisible) return;
            isVisible = value;
            if (value && IsShownLater()) DelayShowHUD();
            else SetHUDState(value);
        }
    }

    /// <summary>Whether the head bar may be shown: the character is alive and can be seen.</summary>
    public bool CheckVisible() => Character is { Alive: true } character && !character.IsHideUI()
        && character.Actor.Live() is { IsRendering: true, IsVisible: true } && curExistTime >= 0;

    public void SetHUDState(bool state)
    {
        bool isPlayer = Character is not { Type: not CharacterType.Player };
        HPRectTrans.Object.Active = state;
        LevelRect.Object.Active = state && isPlayer;
        // Players know their own name, so it is not shown.
        NameRect.Object.Active = state && Character is not { IsMainChar: true } && isPlayer;
    }

    public void DelayShowHUD() => curDelayTime = DelayShowTime;

    /// <summary>Whether the head bar appears with a delay, so that it does not give away an opponent in a survival match who is not in battle.</summary>
    bool IsShownLater()
    {
        if (Character is not { Type: CharacterType.Player, IsMainChar: false, IsOutOfBattle: true } character
            || character.Engine is not { Mode: LevelMode.Survival } engine || engine.GetFocusedCharacter() is not { } viewer) return false;
        return !viewer.IsExistTeam() || !character.SameCamp(viewer) && !character.IsExposedToCamp(viewer.Camp);
    }

    void CountDownDelay()
    {
        if (curDelayTime <= 0) return;
        curDelayTime -= Clock.FrameTime;
        if (curDelayTime <= 0) SetHUDState(true);
    }

    void CountDownMonsterTime()
    {
        if (curExistTime > 0 && curExistTime < Clock.FrameTime)
        {
            isVisible = false;
            SetHUDState(false);
            curDelayTime = 0;
        }
        curExistTime -= Clock.FrameTime;
    }
}
