using System;
using Engine.Ui;

namespace DravGame;

/// <summary>Base class of the sticks. Turns a drag on the screen into a displacement on the ground, as the battle camera sees it.</summary>
public abstract class WorldJoystick : SceneComponent
{
    public enum StateEnum
    {
        Idle,

        /// <summary>The stick is held, but not dragged far enough to count.</summary>
        InvalidDragging,

        PerfectDragging,
    }

    /// <summary>Length of a drag, in pixels, that gives a displacement of <see cref="WorldAimingRatio"/> units on the ground.</summary>
    const float RatioDrag = 750;

    /// <summary>Length of the displacement on the ground, in units of the world, above which a drag of the stick counts.</summary>
    public float DragMinLimit = 1;

    /// <summary>Greatest displacement on the ground, in units of the world, that a drag of the stick gives.</summary>
    public float DragMaxLimit = 100;

    /// <summary>Displacement on the ground, in units of the world, that a drag of 750 pixels gives.</summary>
    public float WorldAimingRatio = 40;

    public StateEnum State { get; protected set; }

    /// <summary>True while a lesson keeps the player from using the stick.</summary>
    public bool IsPause { get; protected set; }

    public bool IsValidDrag { get; protected set; }
    public Vec3 WorldActualDisplacement { get; protected set; }

    /// <summary>True when the stick was dragged far enough to count at the end of the last rendered frame.</summary>
    public bool LastIsValidDrag { get; private set; }
    public Vec3 LastWorldActualDisplacement { get; private set; }

    /// <summary>The last finger that was put on the stick. It may have been lifted since.</summary>
    PointerEvent? finger;

    /// <summary>
    /// The finger on the stick; null for none. Set even while the match ignores the stick. Asks the finger what it presses, since a hidden stick is not told of
    /// the release.
    /// </summary>
    public PointerEvent? Finger
    {
        get => finger?.Pressed == Object ? finger : null;
        protected set => finger = value;
    }

    protected static Character? FocusedCharacter => BattleEngine.Current?.GetFocusedCharacter();

    public override void OnLateFrame()
    {
        LastIsValidDrag = IsValidDrag;
        LastWorldActualDisplacement = WorldActualDisplacement;
    }

    /// <param name="screenDisp">Offset from where the press began, in pixels.</param>
    public virtual void OnInputDown(Vec2 screenDisp)
    {
        if (!IsInputValid()) return;
        CalcDisplacements(screenDisp, true);
        CalcState();
    }

    public virtual void OnInputDrag(Vec2 screenDisp)
    {
        if (!IsInputValid()) return;
        CalcDisplacements(screenDisp, false);
        CalcState();
    }

    public virtual void OnInputUp(Vec2 screenDisp)
    {
        if (!IsInputValid()) return;
        CalcDisplacements(screenDisp, false);
        State = StateEnum.Idle;
    }

    public virtual void ClearState()
    {
        IsPause = false;
        WorldActualDisplacement = Vec3.Zero;
        State = StateEnum.Idle;
        IsValidDrag = false;
    }

    public virtual bool IsInputValid() => !IsPause && DravUIManager.Instance.m_BattleMainUI.Live() is not null
        && BattleEngine.Current is { State: BattleEngine.EState.Running } engine && engine.Type != LevelType.Replay;

    /// <param name="isReCalcValidDrag">True to judge the drag only by its current length; false to let a drag that was long enough before go on
    /// counting.</param>
    protected void CalcDisplacements(Vec2 screenDisp, bool isReCalcValidDrag)
    {
        float drag = screenDisp.Length, length = Math.Clamp(WorldAimingRatio * (drag / RatioDrag), 0, DragMaxLimit);
        var (sin, cos) = CameraTurn();
        Vec2 along = drag > 0.001f ? screenDisp / drag : Vec2.Zero;
        WorldActualDisplacement = new Vec3(along.X * cos + along.Y * sin, 0, along.Y * cos - along.X * sin) * length;
        IsValidDrag = length > DragMinLimit || !isReCalcValidDrag && IsValidDrag;
    }

    /// <summary>Returns the drag on the screen, in pixels, that gives this displacement on the ground.</summary>
    public Vec2 CalcScreenDisp(Vec3 displacement)
    {
        var (sin, cos) = CameraTurn();
        var drag = new Vec2(displacement.X * cos - displacement.Z * sin, displacement.X * sin + displacement.Z * cos);
        float length = drag.Length;
        Vec2 along = length > 0.01f ? drag / length : Vec2.Zero;
        return WorldAimingRatio > 0 ? along * length * RatioDrag / WorldAimingRatio : along;
    }

    /// <summary>Updates the state of the stick. In replays and watched matches it stays idle.</summary>
    protected void CalcState()
    {
        State = IsValidDrag ? StateEnum.PerfectDragging : StateEnum.InvalidDragging;
        if (BattleEngine.Current!.Type is LevelType.Watching or LevelType.Replay) State = StateEnum.Idle;
    }

    /// <param name="angleThreshold">Smallest change in the stick's direction that counts as a difference, as the cosine of the angle.</param>
    protected static bool CalcDisplacementDiff(Vec3 disp1, Vec3 disp2, float lengthThreshold, float angleThreshold)
    {
        float length1 = disp1.Length, length2 = disp2.Length;
        if (MathF.Abs(length1 - length2) >= lengthThreshold) return true;
        return Vec3.Dot(Along(disp1, length1), Along(disp2, length2)) < angleThreshold;

        static Vec3 Along(Vec3 way, float length) => length > 0.001f ? way / length : Vec3.Zero;
    }

    /// <summary>Returns whether the stick's displacement has changed enough to be sent. Every operation travels to all players.</summary>
    protected bool IsWorthSending(Vec3 displacement, Vec3 told, float lengthThreshold, float angleThreshold) =>
        LastIsValidDrag != IsValidDrag || CalcDisplacementDiff(displacement, told, lengthThreshold, angleThreshold);

    static (float Sin, float Cos) CameraTurn() => MathF.SinCos((CameraController.Instance?.CameraRotate ?? 0) * MathF.PI / 180);
}
