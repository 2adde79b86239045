using DravGame.Framework;
using Engine.Visuals;
using Kessbar;
using Pellmar;

namespace DravGame;

/// <summary>
/// Moves the main camera of a battle, on whose object it stands: the current state places the camera, then the frame's shakes are added.
/// Only reads the match.
/// </summary>
[FrameOrder(-100)]
public sealed partial class CameraController : SingletonBehaviour<CameraController>
{
    public enum TaskType { Normal, Shake, Count }

    const string ShadowTemplate = "Prefabs/Shadow Projector.prefab";

    /// <summary>Square of the seconds in which the camera accelerates to full speed on its way back from the player's aim to the character.</summary>
    public float MaxTweenSqrSec = 0.6f;

    /// <summary>Rate per second at which the distance between the camera and the place to which it moves shrinks.</summary>
    public float MaxFollowSpeed = 3;

    /// <summary>Rate per second at which the camera catches up with the height of the followed character.</summary>
    public float YLerpSpeed = 3;

    /// <summary>Length of an aim, in units, up to which the camera does not look ahead.</summary>
    public float DragThreshold = 9;

    /// <summary>Units that the camera looks ahead for each unit of aim beyond <see cref="DragThreshold"/>.</summary>
    public float DragHeightModulus = 0.7f;

    /// <summary>Curve of the camera's rise after a match: the share of the height that it has risen, over the share of the duration that has passed.</summary>
    public Curve? OffsetCurveY;

    /// <summary>Curve of the camera's way back after a match: the share of the way that it has gone, over the share of the duration that has passed.</summary>
    public Curve? OffsetCurveZ;

    public float OffsetAnimationDuration = 2;

    /// <summary>Height above the character, in units, to which the camera rises after a match.</summary>
    public float OffsetYMax;

    /// <summary>Offset from the character along the view, in units, to which the camera moves after a match.</summary>
    public float OffsetZMax;

    /// <summary>Height of the camera, in units, at which its rise after a team or rank match ends early.</summary>
    public float CamerMaxY = 15;

    static CameraView? mainCamera;

    readonly TimerMgr[] timerMgr = [new(), new()];
    readonly CameraStateRoot stateRoot = new();
    CameraFreeMove cameraFreeMove = null!;
    SceneObject? shadowCaster;
    Vec3 lastCamPos, posOffset;
    Quat rotOffset = Quat.Identity;
    int maskRecord;

    /// <summary>
    /// True when the client lagged far behind its match in the last picture, or the loading panel hid it, so that the character may have leapt since then.
    /// </summary>
    bool hasLagged;

    static CameraController() => StaticState.OnReset(static () => mainCamera = null);

    /// <summary>
    /// Camera of the battle, for converting positions to pixels. Null, with an error in the log, before <see cref="UpdateMainCamera"/>.
    /// </summary>
    public static CameraView? MainCamera
    {
        get
        {
            if (mainCamera.Live() is { } camera) return camera;
            MDebug.LogError("'mainCamera' is null, please call func 'UpdateMainCamera' first!");
            return null;
        }
    }

    /// <summary>The character that the camera follows.</summary>
    [field: NotSaved] public Character? TargetChar { get; private set; }

    /// <summary>Direction on the ground in which the camera looks, in degrees.</summary>
    public float CameraRotate { get; private set; }

    /// <summary>Vector from the followed character to the camera, for a view straight north.</summary>
    public Vec3 Offset { get; private set; }

    /// <summary>Vector from the followed character to the camera, for the current direction of the view.</summary>
    public Vec3 CameraOffset { get; private set; }

    /// <summary>Vector by which the camera moves back while it rises at the end of a match.</summary>
    public Vec3 StepBackAtEnd => Quat.FromAngles(0, CameraRotate, 0) * new Vec3(0, 0, OffsetZMax - Offset.Z);

    public bool isMoving { get; set; }

    /// <summary>Rotation that is added to the camera at the end of this frame.</summary>
    public Quat RotOffset
    {
        get => rotOffset;
        set => rotOffset = value;
    }

    /// <summary>Looks for the scene's main camera again.</summary>
    public static void UpdateMainCamera()
    {
        mainCamera = CameraView.Main;
        if (mainCamera is not null) mainCamera.ClearsColour = true;
    }

    public override void OnCreated()
    {
        base.OnCreated();
        // In the scene, the camera's position is its offset from the character that it will follow.
        Offset = Placement.Position;
        shadowCaster = TemplateHelper.InstantiateAndReset(ShadowTemplate, null);
        cameraFreeMove = new CameraFreeMove(Placement);
        Enable3DCamera(!DravUIManager.Instance.IsLoading);
        stateRoot.SwitchChildState((int)CameraStateRoot.ChildStateId.Init);
        MessageManager.RegistMessage(MessageLocal.LoadingStatusChange, OnLoadingStatusChange);
    }

    public override void OnDestroyed()
    {
        base.OnDestroyed();
        stateRoot.Stop();
        MessageManager.UnRegistMessage(MessageLocal.LoadingStatusChange, OnLoadingStatusChange);
    }

    public override void OnLateFrame()
    {
        if (BattleEngine.Current is not { RunWithScene: true, State: not BattleEngine.EState.Stop }) return;
        // The models of an entered match take their places only when it has caught up, still behind the loading panel.
        bool lags = Lockstep.IsFarBehind || DravUIManager.Instance.IsLoading;
        // A character that has died meanwhile lies somewhere else, and the camera does not follow the dead.
        if ((lags || hasLagged) && BattleEngine.Current.State == BattleEngine.EState.Running)
            stateRoot.SwitchChildState((int)CameraStateRoot.ChildStateId.Init);
        hasLagged = lags;
        stateRoot.Update();
        if (shadowCaster.Live() is { } shadow) shadow.Placement.Position = TargetChar?.MoveComp.ActorPosition ?? Placement.Position;
        for (int i = 0; i < timerMgr.Length; i++) timerMgr[i].OnUpdate(Clock.FrameTime);
        ApplyOffsets();

        bool isSeen = TargetChar?.Actor.Live() is not null;
        LuaHelper.GetMusicManager().Live()?.SetListenerPos(isSeen ? TargetChar!.MoveComp.ActorPosition : Placement.Position);
        isMoving = Placement.Position != lastCamPos;
        lastCamPos = Placement.Position;
        BattleEvents.BattleCameraUpdateComplete.Trigger();
    }

    /// <summary>Places the camera behind a character.</summary>
    public void Init(Character mainChar, float rotateAngle)
    {
        TargetChar = mainChar;
        CameraRotate = rotateAngle;
        Placement.Angles = Placement.Angles with { Y = rotateAngle };
        SetOffset(Offset);
        Placement.Position = mainChar.MoveComp.ActorPosition + CameraOffset;
        // The listener turns with the camera, so that left and right are those of the picture.
        if (LuaHelper.GetMusicManager().Live() is { } ear) ear.Placement.Angles = new Vec3(0, rotateAngle, 0);
    }

    public void SetOffset(Vec3 offset)
    {
        Offset = offset;
        CameraOffset = Quat.FromAngles(0, CameraRotate, 0) * offset;
    }

    /// <summary>Moves the camera at the end of this frame. Several offsets add up.</summary>
    public void SetPosOffset(Vec3 offset) => posOffset += offset;

    /// <summary>
    /// Adds a timer that moves the camera. A shake replaces shakes that would begin no earlier, but not those that have begun.
    /// </summary>
    public void AddTimer(TaskType type, uint uiId, Timer timer)
    {
        if ((uint)type >= (uint)timerMgr.Length)
        {
            MDebug.LogError("kTimerMgr == null");
            return;
        }
        if (type == TaskType.Shake) timerMgr[(int)type].Clear(timer.GetTriggerTime());
        timerMgr[(int)type].AddTimer(timer);
    }

    /// <summary>Lets the player of a dead character look around by dragging the ground.</summary>
    public void UpdateFreeMove() => cameraFreeMove.Update();

    public void StartEndAnim() => stateRoot.SwitchChildState((int)CameraStateRoot.ChildStateId.End_Up);
    public void StopEndAnim() => stateRoot.SwitchChildState((int)CameraStateRoot.ChildStateId.Follow);

    /// <summary>Switches the drawing of the battle on or off. Nothing is drawn behind a loading screen.</summary>
    public void Enable3DCamera(bool active)
    {
        if (MainLoop.Instance?.ctrl.CurrProcType != E_ProcType.PROC_GAME || mainCamera.Live() is not { } camera) return;
        if (active)
        {
            if (maskRecord != 0) camera.Layers = maskRecord;
        }
        else if (camera.Layers != 0)
        {
            maskRecord = camera.Layers;
            camera.Layers = 0;
        }
    }

    public void OnLoadingStatusChange(Message msg) => Enable3DCamera(!msg.GetParam<bool>(0));

    void ApplyOffsets()
    {
        Placement.Position += posOffset;
        if (rotOffset != Quat.Identity) Placement.Rotation *= rotOffset;
        posOffset = Vec3.Zero;
        rotOffset = Quat.Identity;
    }
}
