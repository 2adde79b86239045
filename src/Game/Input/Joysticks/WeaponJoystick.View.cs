using System;
using DravGame.Skill;
using Engine.Motion;
using Engine.Ui;
using Engine.Visuals;

namespace DravGame;

// What the player sees of a skill's stick: a circle with a knob while a finger aims, and an icon that is always shown. Drags are measured in pixels, elements
// in the units of their canvas.
public partial class WeaponJoystick
{
    const int FollowsFinger = 0, StaysInPlace = 1;
    const float DefaultInsensitivity = 0.15f;

    static readonly int pressTrigger = StateAnimator.Hash("Press"), upTrigger = StateAnimator.Hash("Up");

    [Saved] SceneObject? Circle, Knob, PressIcon;

    RectPlacement? rootRectTransform, CircleTransform, KnobTransform, PressIconTransform;
    RectPlacement canvasRectTrans = null!;
    Vec2 initialPosition, initCirclePosition, initPressPosition;
    int currentMainSkillId = -1, mainSkillSelectType = -1;

    /// <summary>True until the finger has moved far enough to aim. Only used while the settings keep the stick's circle in its place.</summary>
    bool FixedJoystickInSensitiveFlag;

    /// <summary>Point of the screen from which the drag of the stick is measured, in pixels.</summary>
    protected Vec2 PressPosition;

    /// <summary>Point of the screen to which the stick is dragged, in pixels. The aim is the vector from <see cref="PressPosition"/> to it.</summary>
    protected Vec2 Position;

    /// <summary>Offset of the last drag that was long enough to aim, in pixels.</summary>
    protected Vec2 ScreenDisplacement;

    /// <summary>True for skills that are tapped and not aimed.</summary>
    public bool IsMainSkillButton => mainSkillSelectType is SkillCondition.PressOnly or SkillCondition.SmartLock;

    protected virtual void DoStart()
    {
        CircleTransform = Circle?.Placement as RectPlacement;
        KnobTransform = Knob?.Placement as RectPlacement;
        PressIconTransform = PressIcon?.Placement as RectPlacement;
        initCirclePosition = CircleTransform?.AnchoredPosition ?? default;
        initPressPosition = PressIconTransform?.AnchoredPosition ?? default;
        Object.Active = BattleEngine.Current is not { Type: LevelType.Replay or LevelType.Watching };
    }

    protected virtual void OnPointerDownActor(PointerEvent e, VInt3 aim, SkillCondition skill)
    {
        PressPosition = e.PressPosition;
        Position = e.Position;
        if (!HasView || MouseAndKeys.Aims(e)) return;
        if (IsMainSkillButton)
        {
            if (IsPressOnIcon(e)) PressIcon!.Get<StateAnimator>()?.SetTrigger(pressTrigger);
            return;
        }
        CircleTransform!.Object.Active = true;
        ScreenDisplacement = FirstDisplacement(aim, skill, Reach(CircleTransform, KnobTransform!) * PixelsAUnit);
        switch (GameSetting.Instance.IJoystickPos)
        {
            case StaysInPlace:
                CircleTransform!.AnchoredPosition = initCirclePosition;
                KnobTransform!.AnchoredPosition = ConvertScreenToAnchor(e.PressPosition, CircleTransform) - initCirclePosition;
                FixedJoystickInSensitiveFlag = true;
                Position = PressPosition + ScreenDisplacement;
                break;
            case FollowsFinger:
                PutUnderFinger(CircleTransform!, KnobTransform!);
                break;
        }
    }

    protected virtual void OnDragActor(PointerEvent e, SkillCondition skill)
    {
        if (MouseAndKeys.Aims(e)) Position = e.Position;
        if (!HasView || IsMainSkillButton || MouseAndKeys.Aims(e)) return;
        float reach = Reach(CircleTransform!, KnobTransform!);
        switch (GameSetting.Instance.IJoystickPos)
        {
            case StaysInPlace:
                CircleTransform!.AnchoredPosition = initCirclePosition;
                Vec2 finger = ConvertScreenToAnchor(e.Position, CircleTransform);
                float deadZone = GetFixedJoysitckInsensitivityModulus() * GetDragSensibility() * CircleTransform.Rect.Width;
                if (FixedJoystickInSensitiveFlag && Vec2.Distance(finger, ConvertScreenToAnchor(PressPosition, CircleTransform)) <= deadZone) return;
                Position = e.Position;
                KnobTransform!.AnchoredPosition = (finger - initCirclePosition).AtMost(reach);
                FixedJoystickInSensitiveFlag = false;
                break;
            case FollowsFinger:
                Follow(e, CircleTransform!, KnobTransform!, GetDragSensibility() * SmallCircle(skill, reach));
                break;
        }
    }

    protected virtual void OnPointerUpActor(PointerEvent e, SkillCondition skill)
    {
        Position = e.Position;
        if (!HasView || MouseAndKeys.Aims(e)) return;
        if (IsMainSkillButton)
        {
            if (IsPressOnIcon(e)) PressIcon!.Get<StateAnimator>()?.SetTrigger(upTrigger);
            return;
        }
        KeepAim(SmallCircle(skill, Reach(CircleTransform!, KnobTransform!)));
        CircleTransform!.AnchoredPosition = initCirclePosition;
        CircleTransform.Object.Active = false;
        KnobTransform!.AnchoredPosition = Vec2.Zero;
    }

    /// <summary>Places the stick's circle so that the knob, which is already moved out by the initial aim, lies under the finger.</summary>
    protected void PutUnderFinger(RectPlacement circle, RectPlacement knob)
    {
        PressPosition = Position - ScreenDisplacement;
        circle.AnchoredPosition = ConvertScreenToAnchor(PressPosition, circle);
        knob.AnchoredPosition = ScreenDisplacement / PixelsAUnit;
    }

    protected void Follow(PointerEvent e, RectPlacement circle, RectPlacement knob, float smallCircle)
    {
        Position = e.Position;
        circle.AnchoredPosition = ConvertScreenToAnchor(PressPosition, circle);
        knob.AnchoredPosition = ((Position - PressPosition) / PixelsAUnit).AtMost(Reach(circle, knob));
        KeepAim(smallCircle);
    }

    /// <summary>Keeps the last aim while the finger is close to the centre of the stick's circle, where it gives no direction.</summary>
    protected void KeepAim(float smallCircle)
    {
        if ((Position - PressPosition).Length > smallCircle) ScreenDisplacement = Position - PressPosition;
        Position = PressPosition + ScreenDisplacement;
    }

    /// <param name="reach">How far the stick's knob can move from the centre, in pixels.</param>
    protected Vec2 FirstDisplacement(VInt3 aim, SkillCondition skill, float reach)
    {
        Vec2 way = CalcScreenDisp(aim.vec3);
        float length = way.Length;
        if (length <= 0.01f) return Vec2.Zero;
        float shown = skill.SelectType == SkillCondition.Throw ? length : reach * skill.Define.SmartSelectInitialDeflect.ToFloat;
        return way / length * Math.Clamp(shown, 0, reach);
    }

    /// <summary>Returns how far the stick's knob can move from the centre, in units of the canvas.</summary>
    protected static float Reach(RectPlacement circle, RectPlacement knob) => MathF.Max((circle.Rect.Width - knob.Rect.Width) * 0.5f, 0);

    /// <summary>Returns the radius around the stick's centre, in pixels, within which the finger gives no direction.</summary>
    protected float SmallCircle(SkillCondition skill, float reach) => reach * PixelsAUnit * skill.Define.JoystickSmallCircleRadii.ToFloat;

    /// <summary>Returns the anchored position that puts the stick's circle on the given pixel of the window.</summary>
    Vec2 ConvertScreenToAnchor(Vec2 point, RectPlacement circle) =>
        (Canvas.ToLocal(rootRectTransform!, point, null) ?? default) - rootRectTransform!.Rect.At(circle.AnchorMin);

    protected float PixelsAUnit => canvasRectTrans.Rect.Width is > 0 and var width ? Screen.Width / width : 1;

    static float GetDragSensibility()
    {
        int index = GameSetting.Instance.IDragSensibility;
        if (index < 0 || index >= GameConst.DragSensibility.Length) return 1;
        Constant drag = GameConst.DragSensibility[index];
        if (drag.InTable is { } value) return value.ToFloat;
        MDebug.LogError($"Error Constant Index :[{index}],[{drag.Row}], for drag sensibility!!");
        return 1;
    }

    static float GetFixedJoysitckInsensitivityModulus()
    {
        if (GameConst.StickInsensitivity.InTable is { } value) return value.ToFloat;
        MDebug.LogError($"Error Constant Index :[{GameConst.StickInsensitivity.Row}], for FixedJoystickInsensitivity!!");
        return DefaultInsensitivity;
    }

    bool HasView => CircleTransform is not null && KnobTransform is not null && PressIconTransform is not null;

    bool IsPressOnIcon(PointerEvent e) =>
        Canvas.ToLocal(PressIconTransform!, e.PressPosition, null) is { } point && PressIconTransform!.Rect.Contains(point);

    /// <summary>Adapts the stick when the hero gets another skill, which may be aimed in another way.</summary>
    void ShowSkill(SkillCondition skill)
    {
        if (skill.SkillID == currentMainSkillId) return;
        mainSkillSelectType = skill.SelectType;
        if (!IsMainSkillButton && Circle is not null)
        {
            if (Circle.Placement.Find("Knob/Image_aim") is { } aim) aim.Object.Active = !skill.IsAutomatic();
            if (Circle.Placement.Find("Knob/Image_fire") is { } fire) fire.Object.Active = skill.IsAutomatic();
        }
        currentMainSkillId = skill.SkillID;
    }

    void ClearView()
    {
        if (CircleTransform is not null)
        {
            CircleTransform.AnchoredPosition = initCirclePosition;
            CircleTransform.Object.Active = false;
        }
        if (KnobTransform is not null) KnobTransform.AnchoredPosition = Vec2.Zero;
        if (PressIconTransform is not null) PressIconTransform.AnchoredPosition = initPressPosition;
    }
}
