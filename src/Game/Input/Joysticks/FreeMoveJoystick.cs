using System;
using Engine.Input;
using Engine.Ui;
using Engine.Visuals;

namespace DravGame;

/// <summary>
/// The stick that walks the hero. Its circle appears under the finger, wherever that touches the left part of the screen. W, A, S,
/// D and the arrow keys do the same without showing anything.
/// </summary>
public sealed class FreeMoveJoystick : WorldJoystick, IPointerDown, IDrag, IPointerUp
{
    const int Down = (int)InputType.Down, Dragged = (int)InputType.Drag, Up = (int)InputType.Up;

    /// <summary>Seconds after which an unchanged drag of the movement stick is sent to the match again.</summary>
    const float lastInputDelayTimeMax = 4;

    /// <summary>Cosine of the angle up to which the hero walks where the stick points. The match rounds directions.</summary>
    const float SameWay = 0.99f;

    /// <summary>Drag of the stick, in pixels, that the key for walking to the right simulates.</summary>
    static readonly Vec2 horMoveDir = new(60, 0);

    /// <summary>Drag of the stick, in pixels, that the key for walking up simulates.</summary>
    static readonly Vec2 verMoveDir = new(0, 60);

    /// <summary>
    /// Smallest change in the length of the stick's displacement, in units of the world, that is sent to the match. The default is more than the greatest
    /// displacement, so that only changes of direction count.
    /// </summary>
    static float SendOperDistanceThreshold = 1000;

    /// <summary>Smallest change in the stick's direction that is sent to the match, as the cosine of the angle between the old and the new direction.</summary>
    static float SendOperAngleThreshold = 0.9995f;

    [Saved] SceneObject? Circle, Knob, KnobArrow;

    /// <summary>Position of the stick's circle while the stick is not touched, in units of the canvas.</summary>
    [Saved] Vec2 defCenter;

    /// <summary>Least distance of the stick's circle from the left edge of the stick's area, in units of the canvas.</summary>
    [Saved] float leftOffet = 40;
    /// <summary>Least distance of the stick's circle from the lower edge of the stick's area, in units of the canvas.</summary>
    [Saved] float DownOffet = 20;

    RectPlacement BaseTransform = null!, CircleTransform = null!, KnobTransform = null!;
    Vec2 lastKeyInputDir;
    int inputType;
    float lastInputDelayTime, maxKnobDist;

    /// <summary>Lower left limit for the centre of the stick's circle, in units of the canvas.</summary>
    Vec2 lowest;

    /// <summary>Upper right limit for the centre of the stick's circle, in units of the canvas.</summary>
    Vec2 highest;

    bool isPause;
    Vec3 lastSendDisplacement;

    /// <summary>False while the match ignores the stick, as when the hero charges.</summary>
    bool isHeard = true;

    readonly InputWatch watch = new();

    public override void OnCreated()
    {
        BattleEvents.JoystickFreeMovePause.Register(OnJoystickPause);
        BattleEvents.JoystickFreeMoveRecover.Register(OnJoystickRecover);
        SendOperDistanceThreshold = GameConst.MoveSendDistance.Number;
        SendOperAngleThreshold = GameConst.MoveSendCosine.Number;
    }

    public override void OnFirstFrame()
    {
        BaseTransform = (RectPlacement)Placement;
        CircleTransform = (RectPlacement)Circle!.Placement;
        KnobTransform = (RectPlacement)Knob!.Placement;
        InitJoystickVar();
        ResetJoystickPos();
    }

    public override void OnFrame()
    {
        if (!IsReadyToOper) return;
        KeyBoardOper();
        SpeakUp();
        DragProtect();
    }

    public override void OnDisabled()
    {
        if (DravUIManager.Instance.m_BattleMainUI.Live() is not null) Release();
        isHeard = false;
    }

    public override void OnDestroyed()
    {
        BattleEvents.JoystickFreeMovePause.Unregister(OnJoystickPause);
        BattleEvents.JoystickFreeMoveRecover.Unregister(OnJoystickRecover);
    }

    public void OnPointerDown(PointerEvent e)
    {
        Finger = e;
        if (!IsReadyToOper) return;
        UpdateJoystickPos(ConvertToRelativePos(e.PressPosition), ConvertToRelativePos(e.Position));
        OnInputDown(KnobTransform.AnchoredPosition);
        UpdateArrow();
        SendPhase(Down, true);
    }

    public void OnDrag(PointerEvent e)
    {
        if (!IsReadyToOper) return;
        UpdateKnobPos(ConvertToRelativePos(e.Position));
        OnInputDrag(KnobTransform.AnchoredPosition);
        UpdateArrow();
        SendPhase(Dragged, false);
    }

    public void OnPointerUp(PointerEvent e)
    {
        Finger = null;
        if (!IsReadyToOper) return;
        OnInputUp(KnobTransform.AnchoredPosition);
        ResetJoystickPos();
        SendPhase(Up, true);
    }

    /// <summary>Follows a drag of the movement stick. Unlike with other sticks, a drag that returns to the centre no longer counts.</summary>
    public override void OnInputDrag(Vec2 screenDisp)
    {
        if (!IsInputValid()) return;
        CalcDisplacements(screenDisp, true);
        CalcState();
    }

    /// <summary>Ends the drag of the movement stick, but keeps its last displacement.</summary>
    public override void OnInputUp(Vec2 screenDisp)
    {
        State = StateEnum.Idle;
        IsValidDrag = false;
    }

    public override void ClearState()
    {
        base.ClearState();
        lastKeyInputDir = Vec2.Zero;
        if (CircleTransform is not null) ResetJoystickPos();
    }

    bool IsReadyToOper => !isPause && DravUIManager.Instance.m_BattleMainUI.Live() is not null && FocusedCharacter is not null;

    /// <summary>Computes the limits that keep the stick's circle within its area and the knob within the circle.</summary>
    void InitJoystickVar()
    {
        float radius = (CircleTransform.Rect.Width + CircleTransform.Rect.Height) * 0.25f;
        maxKnobDist = radius - (KnobTransform.Rect.Width + KnobTransform.Rect.Height) * 0.25f;
        lowest = new Vec2(radius + leftOffet, radius + DownOffet);
        highest = BaseTransform.Rect.Size - new Vec2(radius, radius);
    }

    /// <summary>Converts a pixel of the screen to units of the canvas, measured from the lower left corner of the stick's area.</summary>
    Vec2 ConvertToRelativePos(Vec2 screenPos)
    {
        Rect canvas = (Placement.Parent?.Parent as RectPlacement)?.Rect ?? default;
        return new Vec2(canvas.Width * (screenPos.X / Screen.Width), canvas.Height * (screenPos.Y / Screen.Height)) - BaseTransform.AnchoredPosition;
    }

    void UpdateJoystickPos(Vec2 press, Vec2 finger)
    {
        if (!new Rect(0, 0, BaseTransform.Rect.Width, BaseTransform.Rect.Height).Contains(press))
        {
            ResetJoystickPos();
            return;
        }
        Circle!.Active = true;
        CircleTransform.AnchoredPosition = press.Within(lowest, highest);
        UpdateKnobPos(finger);
    }

    void UpdateKnobPos(Vec2 finger) => KnobTransform.AnchoredPosition = (finger - CircleTransform.AnchoredPosition).AtMost(maxKnobDist);

    void ResetJoystickPos()
    {
        Circle!.Active = false;
        CircleTransform.AnchoredPosition = defCenter;
        KnobTransform.AnchoredPosition = Vec2.Zero;
        if (KnobArrow is not null) KnobArrow.Active = false;
    }

    void UpdateArrow()
    {
        if (KnobArrow is null) return;
        KnobArrow.Active = IsValidDrag;
        if (!IsValidDrag) return;
        Vec2 way = KnobTransform.AnchoredPosition;
        KnobArrow.Placement.LocalAngles = new Vec3(0, 0, MathF.Atan2(way.Y, way.X) * 180 / MathF.PI - 90);
    }

    void SendPhase(int phase, bool isForceSend)
    {
        inputType = phase;
        lastInputDelayTime = 0;
        MoveOper(isForceSend);
    }

    /// <summary>Hands the displacement of the movement stick to the HUD, which sends the input of all sticks once per rendered frame.</summary>
    /// <param name="isForceSend">Whether to send the displacement even if it has hardly changed.</param>
    void MoveOper(bool isForceSend)
    {
        if (DravUIManager.Instance.m_BattleMainUI.Live() is not { } hud) return;
        if (!isForceSend
            && !IsWorthSending(WorldActualDisplacement, lastSendDisplacement, SendOperDistanceThreshold, SendOperAngleThreshold)) return;
        hud.InsertMovementOper(inputType, IsValidDrag, new VInt3(WorldActualDisplacement));
        lastSendDisplacement = WorldActualDisplacement;
        watch.Start();
    }

    void KeyBoardOper()
    {
        Vec2 dir = Vec2.Zero;
        if (MouseAndKeys.IsKeyHeld(Key.A, Key.Left)) dir -= horMoveDir;
        if (MouseAndKeys.IsKeyHeld(Key.D, Key.Right)) dir += horMoveDir;
        if (MouseAndKeys.IsKeyHeld(Key.W, Key.Up)) dir += verMoveDir;
        if (MouseAndKeys.IsKeyHeld(Key.S, Key.Down)) dir -= verMoveDir;
        if (dir == lastKeyInputDir) return;
        if (dir != Vec2.Zero) OnInputDrag(dir);
        else OnInputUp(lastKeyInputDir);
        lastKeyInputDir = dir;
        SendPhase(dir != Vec2.Zero ? Dragged : Up, true);
    }

    /// <summary>
    /// Tells the match at once where the stick is when the hero can be steered again. During a charge and before a revival the match
    /// has ignored the stick. Also repeats an input that the line has lost, or the hero would walk on for seconds.
    /// </summary>
    void SpeakUp()
    {
        bool wasHeard = isHeard && (IsObeyed(FocusedCharacter!.MoveComp) || !watch.IsOver(FocusedCharacter));
        isHeard = FocusedCharacter!.MoveComp.IsSteered;
        if (wasHeard || !isHeard) return;
        if (State != StateEnum.Idle) SendPhase(Dragged, true);
        else if (Finger is { } finger) OnPointerDown(finger);
        else if (FocusedCharacter.MoveComp.IsWalking) SendPhase(Up, true);
    }

    /// <summary>Whether the hero walks as the stick has last told the match.</summary>
    bool IsObeyed(MovingComponent hero) => hero.IsWalking == IsValidDrag
        && (!IsValidDrag || hero.MoveDir == VInt3.zero || Vec3.Dot(hero.MoveDir.vec3, lastSendDisplacement.Normalized) > SameWay);

    /// <summary>Sends an unchanged drag again from time to time, since the match stops a hero who gets no input for a while.</summary>
    void DragProtect()
    {
        if (inputType != Dragged) return;
        lastInputDelayTime += Clock.FrameTime;
        if (lastInputDelayTime > lastInputDelayTimeMax) SendPhase(Dragged, true);
    }

    void Release()
    {
        if (State != StateEnum.Idle)
        {
            State = StateEnum.Idle;
            IsValidDrag = false;
            SendPhase(Up, true);
        }
        lastKeyInputDir = Vec2.Zero;
        if (CircleTransform is not null) ResetJoystickPos();
    }

    void OnJoystickPause()
    {
        Release();
        isPause = true;
        isHeard = false;
    }

    void OnJoystickRecover() => isPause = false;
}
