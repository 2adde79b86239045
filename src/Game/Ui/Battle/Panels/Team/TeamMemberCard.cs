using Assets.Scripts.Extentions;
using Engine.Ui;

namespace DravGame;

/// <summary>
/// Base class of cards with a player's face: the health of a team-mate, the seconds until a dead hero is revived, and a sign for a ready ultimate. Parts are
/// hidden by moving them far away, and stay active.
/// </summary>
public abstract class TeamMemberCard : BattlePanel
{
    // Colours of the health bar and of its background, for the player's own hero and for team-mates.
    static readonly Colour selfHpColor = Colour.Hex("#ADFB21"), selfHpBgColor = Colour.Hex("#6AA500"),
        allyHpColor = Colour.Hex("#1ADAFF"), allyHpBgColor = Colour.Hex("#0088A3");

    public Image HeadIcon = null!;
    public RectPlacement HpBgTrans = null!, HpSlideTrans = null!, MainCharCursorTrans = null!, DeadMask = null!;
    public Text ReviveTime = null!;

    /// <summary>Effect that restarts when the player on this card dies.</summary>
    public SceneObject? dieEffect;
    /// <summary>Effect that restarts when the player on this card kills another player.</summary>
    public SceneObject? killerEffect;

    /// <summary>Parent of the sign that a player's ultimate skill is ready; hidden on the cards of enemies.</summary>
    public SceneObject BigSkillRoot = null!;
    /// <summary>Sign that a player's ultimate skill is ready.</summary>
    public SceneObject BigSkillFlag = null!;

    /// <summary>Background of the player's face, in the colour of the camp.</summary>
    [Saved] Image? face;
    [Saved] Colour oursColour = Colour.White, theirsColour = Colour.White;

    Vec3 hpBgInitPos, deadMaskInitPos;
    float hpMaxLength;
    int shownSeconds = -1;
    bool isSameCampWithMainChar;

    protected Character? Owner { get; private set; }

    protected override bool HearsWhileHidden => false;
    protected override EventHandlers Heard => field ??= new(this) { { BattleEvents.CharacterDie, (dead, killer, _, _) => CheckShowEffect(dead, killer) } };

    protected virtual bool HasCursor(Character owner) => owner.IsMainChar;

    public void Init(Character? c)
    {
        Owner = c;
        if (c?.Engine?.GetFocusedCharacter() is not { } focused) return;
        HeadIcon.Sprite = DravUIUtility.GetSpriteFromSheet(c.Info.Avatar ?? "");
        MainCharCursorTrans.Object.Active = HasCursor(c);
        isSameCampWithMainChar = c.Camp == focused.Camp;
        if (face is not null) face.Colour = isSameCampWithMainChar ? oursColour : theirsColour;
        hpBgInitPos = HpBgTrans.AnchoredPosition3D;
        SetHpEnable(isSameCampWithMainChar);
        if (isSameCampWithMainChar)
        {
            hpMaxLength = HpBgTrans.Size.X;
            SetHealth(1);
            Paint(HpSlideTrans, c.IsMainChar ? selfHpColor : allyHpColor);
            Paint(HpBgTrans, c.IsMainChar ? selfHpBgColor : allyHpBgColor);
        }
        deadMaskInitPos = DeadMask.AnchoredPosition3D;
        // The card's own first frame is the next one. Until then, it would show a healthy hero with a ready ultimate.
        OnFrame();
    }

    public override void OnFrame()
    {
        if (Owner is not { } owner) return;
        SetDeadMaskEnable(!owner.Alive);
        if (!owner.Alive) ShowSeconds(SecondsUntilBack(owner.PlayerIndex));
        if (isSameCampWithMainChar)
        {
            SetHpEnable(owner.Alive);
            if (owner.Alive) SetHealth((owner.CurrHP / owner.MaxHP).ToFloat);
        }
        bool isAlly = owner.IsMainChar || owner.IsFocuesedCharCamp();
        BigSkillRoot.Active = isAlly;
        if (isAlly) BigSkillFlag.SetVisibleByPos(owner.IsBigSkillReady, Vec3.Zero);
    }

    public void SetHpEnable(bool enable) => HpBgTrans.AnchoredPosition3D = enable ? hpBgInitPos : WeaponGizmo.DummyPos;
    public virtual void SetDeadMaskEnable(bool enable) => DeadMask.AnchoredPosition3D = enable ? deadMaskInitPos : WeaponGizmo.DummyPos;

    public void ShowEffect(bool isKiller) => (isKiller ? killerEffect : dieEffect).Restart();

    void CheckShowEffect(Character dead, Character? killer)
    {
        if (dead.Type == CharacterType.Player && killer is not null && killer == Owner) ShowEffect(true);
        if (dead == Owner) ShowEffect(false);
    }

    void SetHealth(float share) => HpSlideTrans.SizeDelta = HpSlideTrans.SizeDelta with { X = hpMaxLength * share };

    /// <summary>Shows the seconds until the hero on this card is revived. Below 0 there is no revival, and the last number stays.</summary>
    void ShowSeconds(int seconds)
    {
        if (seconds < 0 || seconds == shownSeconds) return;
        shownSeconds = seconds;
        ReviveTime.Content = seconds.ToString();
    }

    static void Paint(RectPlacement bar, Colour colour)
    {
        if (bar.Object.Get<Widget>() is { } widget) widget.Colour = colour;
    }
}

/// <summary>A card with a player's face in the list of the overthrow mode.</summary>
public sealed class OverBattleMember : TeamMemberCard;

/// <summary>A card with a player's face beside the small map, for players of both camps.</summary>
public sealed class HourGlassBattleMember : TeamMemberCard
{
    /// <summary>Sign that the player has marked a spot on the map, in the colour of that mark; hidden if there is none.</summary>
    public Image? mapMark;

    static bool IsSurvival => Match is { Mode: LevelMode.Survival };

    protected override bool HasCursor(Character owner) => owner.IsMainChar && !IsSurvival;

    public override void SetDeadMaskEnable(bool enable)
    {
        base.SetDeadMaskEnable(enable);
        DeadMask.Object.Active = enable;
        if (enable) ReviveTime.Object.Active = !IsSurvival;
    }

    public override void OnFrame()
    {
        base.OnFrame();
        if (Owner is not { } owner || mapMark is not { } light) return;
        light.Object.Active = owner.Info.MapMark?.isActive() == true;
        if (light.Object.Active) light.Colour = owner.Info.MapMark!.color;
    }
}
