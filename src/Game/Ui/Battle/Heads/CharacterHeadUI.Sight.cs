namespace DravGame;

// When the bar shows.
public partial class CharacterHeadUI
{
    /// <summary>Seconds until a hidden opponent of a survival match gives itself away by its bar.</summary>
    public float DelayShowTime = 5;

    bool isVisible;

    /// <summary>Seconds left: of the delay, and for which a monster still shows its bar after a hit; then how many those are.</summary>
    float curDelayTime, curExistTime, totalExistTime = 5;

    /// <summary>True while its place on the screen is in view.</summary>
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

    /// <summary>True when the character is alive and can be seen.</summary>
    public bool CheckVisible() => Character is { Alive: true } character && !character.IsHideUI()
        && character.Actor.Live() is { IsRendering: true, IsVisible: true } && curExistTime >= 0;

    public void SetHUDState(bool state)
    {
        bool isPlayer = Character is not { Type: not CharacterType.Player };
        HPRectTrans.Object.Active = state;
        LevelRect.Object.Active = state && isPlayer;
        // Players know their own name.
        NameRect.Object.Active = state && Character is not { IsMainChar: true } && isPlayer;
    }

    public void DelayShowHUD() => curDelayTime = DelayShowTime;

    /// <summary>A bar must not tell where somebody lies in wait.</summary>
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
