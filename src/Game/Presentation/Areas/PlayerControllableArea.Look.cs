using System.Globalization;
using Engine.Visuals;
using SmallMap;

namespace DravGame;

/// <summary>The key over the switch, its mark on the small map, and what the player is told of it.</summary>
public sealed partial class PlayerControllableArea
{
    const int LostTip = 209;

    /// <summary>Seconds: the spark flies from the switch to its key, and fades.</summary>
    const float SparkFlight = 0.8f, SparkFading = 2;

    /// <summary>Texts of events: its name, and a description that scripts may show.</summary>
    public int nameID = 201, descID = 211;

    /// <summary>Seconds.</summary>
    public float tipsDuration = 5;

    /// <summary>Seen while it is ours, and at each shot.</summary>
    public SceneObject? OccupyLoopEffect, TriggerEffect;

    /// <summary>Icon on the key that fires it.</summary>
    public Sprite? ActiveIcon;

    /// <summary>Icons on the small map: free, ours, theirs.</summary>
    public Sprite? NormalIcon, AllyIcon, EnemyIcon;

    public Colour NormalColor = Colour.White, AllyColor = Colour.White, EnemyColor = Colour.White;

    /// <summary>Where the line to its button ends; the area itself without one.</summary>
    public Placement? LinePostion;

    /// <summary>For scripts that draw this line themselves.</summary>
    public LineView? UIButtonLine;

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
        if (CharacterList.Exists(static inside => inside.IsMainChar)) MainUI.SendOutboundFrame(FrameCommands.OccupyTrigger(AreaID));
    }

    /// <summary>For those who may begin or end a hold.</summary>
    void RefreshOccupyButton()
    {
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

    /// <summary>The small map may come later.</summary>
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
