using DravGame.Skill;
using Engine.Motion;
using Engine.Ui;

namespace DravGame;

/// <summary>
/// The button of a skill beside the main weapon. Shows when the skill is ready, aims it with a circle that appears under the
/// finger, and describes the skill while a finger holds the button.
/// </summary>
public sealed partial class SubWeaponJoystick : WeaponJoystick
{
    static readonly int pressTrigger = StateAnimator.Hash("Press"), upTrigger = StateAnimator.Hash("Up");

    /// <summary>Circle of the stick that aims, shown while a finger aims the skill.</summary>
    [Saved] SceneObject? ThrownCircle;
    /// <summary>Knob of the stick that aims, shown while a finger aims the skill.</summary>
    [Saved] SceneObject? ThrownKnob;

    /// <summary>Parent of all elements that show the skill.</summary>
    [Saved] SceneObject SubWeaponUI = null!;

    /// <summary>Seconds for which the button must be held until the skill is described.</summary>
    [Saved] float interval = 1.5f;

    BattleEngine? engine;
    StateAnimator? buttonAnim;
    RectPlacement? circleTrans, knobTrans;
    bool hadInvoke, isPointerDown;
    float recordTime;
    int skillSlot = -1, currCharacterId = -1;

    bool isCoolDownFinished = true;

    /// <summary>True when the skill has enough energy or a shot left, and nothing keeps the hero from casting it.</summary>
    public bool IsEnable => isCoolDownFinished && IsSkillCanCast;

    bool IsSkillCanCast => IsSkillCanTrigger(WeaponSlot);

    bool IsReady => IsUnlock && IsEnable;

    EventHandlers Heard => field ??= new(this)
    {
        { BattleEvents.MainPlayerSkillPropertyMod, OnPropertyMod },
        { BattleEvents.MainPlayerSkillEnterAttack, OnEnterAttack },
        { BattleEvents.MainPlayerSkillCountPlus, PlayUIEffect_02 },
        { BattleEvents.MainPlayerSkillAttached, OnSkillAttached },
    };

    public override void OnCreated()
    {
        engine = BattleEngine.Current;
        buttonAnim = Object.Get<StateAnimator>();
    }

    public override void OnEnabled() => Heard.Register();

    public override void OnDisabled()
    {
        base.OnDisabled();
        EndTip();
        Heard.Unregister();
    }

    public override void OnFrame()
    {
        if (engine?.GetFocusedCharacter() is not { Alive: true } hero)
        {
            Hide();
            return;
        }
        ShowTip(hero);
        if (currCharacterId != hero.CharacterID)
        {
            if (!DoInit(hero))
            {
                Hide();
                return;
            }
            currCharacterId = hero.CharacterID;
        }
        SubWeaponUI.Active = true;
        UpdateRegainTime(hero);
    }

    /// <summary>Handles a press. A button that is not ready can still be held to read about its skill.</summary>
    protected override void Press(PointerEvent e)
    {
        isPointerDown = !MouseAndKeys.Aims(e);
        recordTime = Clock.GameTime;
        if (IsReady) base.Press(e);
    }

    protected override void Follow(PointerEvent e)
    {
        if (e.Delta.Length > 0.1f) EndTip();
        if (IsReady) base.Follow(e);
    }

    protected override void Lift(PointerEvent e)
    {
        EndTip();
        HideStick();
        State = StateEnum.Idle;
        // The match must hear that the skill's button was released, or it goes on aiming. The release cancels a skill that is not ready.
        if (!IsReady) CancelOper = true;
        base.Lift(e);
    }

    public override Vec3 CameraDisplacement() => IsEnable && !IsHeldExactly ? WorldActualDisplacement : Vec3.Zero;

    public override void ClearState()
    {
        base.ClearState();
        HideStick();
    }

    protected override void OnUnlockStateChange() => SubWeaponUI.Active = IsUnlock;

    protected override void DoStart()
    {
        countTrans = Placement.Find("MainUI/Image_Count");
        amount = new NumberLabel(AmmoAmount);
        if (countTrans?.Find("Text")?.Object.Get<Text>() is { } label) count = new NumberLabel(label);
        circleTrans = ThrownCircle?.Placement as RectPlacement;
        knobTrans = ThrownKnob?.Placement as RectPlacement;
        base.DoStart();
    }

    protected override void OnPointerDownActor(PointerEvent e, VInt3 aim, SkillCondition skill)
    {
        PressPosition = e.PressPosition;
        Position = e.Position;
        if (ShowsStick(e, skill))
        {
            ThrownCircle!.Active = ThrownKnob!.Active = true;
            ScreenDisplacement = FirstDisplacement(aim, skill, Reach(circleTrans!, knobTrans!) * PixelsAUnit);
            PutUnderFinger(circleTrans!, knobTrans!);
        }
        buttonAnim?.SetTrigger(pressTrigger);
    }

    protected override void OnDragActor(PointerEvent e, SkillCondition skill)
    {
        Position = e.Position;
        if (ShowsStick(e, skill)) Follow(e, circleTrans!, knobTrans!, SmallCircle(skill, Reach(circleTrans!, knobTrans!)));
    }

    protected override void OnPointerUpActor(PointerEvent e, SkillCondition skill)
    {
        Position = e.Position;
        if (ShowsStick(e, skill)) KeepAim(SmallCircle(skill, Reach(circleTrans!, knobTrans!)));
        buttonAnim?.SetTrigger(upTrigger);
    }

    /// <summary>
    /// Whether a press shows the stick to aim the skill with. Straight shots and weapons that lock on by themselves are fired without it, and mouse and keys aim
    /// exactly.
    /// </summary>
    bool ShowsStick(PointerEvent e, SkillCondition skill) =>
        skill.IsAimedAtPlace && !MouseAndKeys.Aims(e) && circleTrans is not null && knobTrans is not null;

    void HideStick()
    {
        if (ThrownCircle.Live() is { } circle) circle.Active = false;
        if (ThrownKnob.Live() is not { } knob) return;
        knob.Active = false;
        if (knobTrans is not null) knobTrans.AnchoredPosition3D = Vec3.Zero;
    }

    void Hide()
    {
        SubWeaponUI.Active = false;
        if (ThrownCircle.Live() is { } circle) circle.Active = false;
    }

    void ShowTip(Character hero)
    {
        if (hadInvoke || !isPointerDown || Clock.GameTime - recordTime <= interval || SkillOf(hero) is not { } skill) return;
        hadInvoke = true;
        Tip?.Show(skill, Placement);
    }

    void EndTip()
    {
        if (hadInvoke) Tip?.Hide();
        isPointerDown = hadInvoke = false;
    }
}
