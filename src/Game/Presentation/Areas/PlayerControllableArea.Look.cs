using System.Globalization;
using Engine.Visuals;
using SmallMap;

namespace DravGame;

// Shows the button over a switch, its mark on the small map, and messages about the switch.
public sealed partial class PlayerControllableArea
{
    const int LostTip = 209;

    /// <summary>Seconds in which the spark flies from the switch to the button that triggers it.</summary>
    const float SparkFlight = 0.8f;

    /// <summary>Seconds in which the spark fades at the switch's button.</summary>
    const float SparkFading = 2;

    /// <summary>Id of the event text with the name of the switch.</summary>
    public int nameID = 201;

    /// <summary>Id of the event text that describes the switch. Scripts may show it.</summary>
    public int descID = 211;

    /// <summary>Seconds for which messages about the switch are shown.</summary>
    public float tipsDuration = 5;

    /// <summary>Effect that is shown while the viewer's side holds the switch.</summary>
    public SceneObject? OccupyLoopEffect;

    /// <summary>Effect that plays whenever the switch is triggered.</summary>
    public SceneObject? TriggerEffect;

    /// <summary>Icon on the button that triggers the switch.</summary>
    public Sprite? ActiveIcon;

    /// <summary>Icon on the small map while the switch is free.</summary>
    public Sprite? NormalIcon;

    /// <summary>Icon on the small map while the viewer's side holds the switch.</summary>
    public Sprite? AllyIcon;

    /// <summary>Icon on the small map while enemies hold the switch.</summary>
    public Sprite? EnemyIcon;

    public Colour NormalColor = Colour.White, AllyColor = Colour.White, EnemyColor = Colour.White;

    /// <summary>Point on the map at which the line to the switch's button begins; null for the position of the switch itself.</summary>
    public Placement? LinePostion;

    /// <summary>Line from the switch to the button that triggers it, for scripts that draw it themselves.</summary>
    public LineView? UIButtonLine;

    readonly InputWatch pressing = new();

    /// <summary>True from a press on the switch's button until the match has begun or ended a hold of the switch.</summary>
    bool isAsked;

    /// <summary>Who held the switch when the player pressed its button last; null for nobody.</summary>
    Character? holderThen;

    HUDAreaTriggerCD? occupyButton;
    TriggerAreaIndicator? mark;

    static MainUI? Hud => DravUIManager.Instance.m_BattleMainUI.Live();
    Character? Mine => Engine?.GetPlayerCharacter(Engine.MyPlayerIndex);

    void CreateHud()
    {
        if (occupyButton.Live() is not null || Engine is not { RunWithScene: true }) return;
        if (HasActiveButton) UIButtonLine ??= ButtonLine.Find();
        occupyButton = MapDataPresentation.Instance.HudMgr?.CreateHudSceneObject("Prefabs/UI/AreaTriggerCDHUD.prefab", Placement, null) as HUDAreaTriggerCD;
        occupyButton?.BindClick(OnOccupyButtonPressed);
    }

    void OnOccupyButtonPressed()
    {
        // A second press before the match has heard the first would undo what the first does.
        if (CharacterList.Find(static inside => inside.IsMainChar) is not { } me || isAsked && !pressing.IsOver(me)) return;
        (isAsked, holderThen) = (!Lockstep.Instance.IsOffline, HoldingPlayer);
        pressing.Start();
        MainUI.SendOutboundFrame(FrameCommands.OccupyTrigger(AreaID));
    }

    /// <summary>Shows the button to a player who may begin or end a hold of the switch.</summary>
    void RefreshOccupyButton()
    {
        isAsked &= HoldingPlayer == holderThen;
        if (occupyButton.Live() is not { } button) return;
        bool isOthers = HoldingPlayer is { IsMainChar: false }, isMine = Owner is { IsMainChar: true };
        button.SetActive(!isOthers && !isMine && CharacterList.Exists(static inside => inside.IsMainChar));
        ShowHold();
    }

    void HideButton(Character leaving)
    {
        if (leaving.IsMainChar) occupyButton.Live()?.SetActive(false);
    }

    void ShowHold() => occupyButton.Live()?.SetCdProgress(OccupyTime > 0 ? heldTime.ToFloat / OccupyTime : 0);

    /// <summary>Marks the switch on the small map. Tried again later if there is no HUD yet.</summary>
    void ShowMark()
    {
        if (mark.Live() is not null || Engine is not { RunWithScene: true } || Hud is null) return;
        mark = TriggerAreaIndicator.GetNew(this);
        PaintMark();
    }

    void PaintMark()
    {
        if (mark.Live() is not { } shown) return;
        var (icon, colour) = Owner is null ? (NormalIcon, NormalColor) : IsOurs(Owner) ? (AllyIcon, AllyColor) : (EnemyIcon, EnemyColor);
        shown.SetImage(icon);
        shown.ImgIcon.Colour = colour;
        shown.SetText("");
    }

    void ShowOwner(Character? before, Character next)
    {
        if (before is { IsMainChar: true })
        {
            string text = StringMgr.GetStrByID(eStringTypeEnum.Event, LostTip), name = StringMgr.GetStrByID(eStringTypeEnum.Event, nameID);
            BattleEvents.ShowBattleTips.Trigger(TipsType.common, string.Format(CultureInfo.InvariantCulture, text, name), (int)tipsDuration);
        }
        if (OccupyLoopEffect.Live() is { } effect) effect.Active = IsOurs(next);
        PaintMark();
        if (next.IsMainChar && HasActiveButton && Hud?.Joysticks.Live()?.ActiveTriggerButton.Live() is { } key)
            key.LineEffect.Live()?.StartLineEffect((LinePostion.Live() ?? Placement).Position, key.Placement, SparkFlight, SparkFading);
    }

    void PlayTrigger() => TriggerEffect.Restart();

    bool IsOurs(Character owner) => Mine is { } mine && mine.Camp == owner.Camp;
}
