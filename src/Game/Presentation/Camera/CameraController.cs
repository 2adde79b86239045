using DravGame.Framework;
using Engine.Visuals;
using Kessbar;
using Pellmar;

namespace DravGame;

/// <summary>
/// Leads the main camera of a battle, on whose object it stands: a state places it, then the frame's shakes move it.
/// Only reads the match.
/// </summary>
[FrameOrder(-100)]
public sealed partial class CameraController : SingletonBehaviour<CameraController>
{
    public enum TaskType { Normal, Shake, Count }

    const string ShadowTemplate = "Prefabs/Shadow Projector.prefab";

    /// <summary>Squared seconds after which the camera follows at full speed again.</summary>
    public float MaxTweenSqrSec = 0.6f;

    /// <summary>Shares of the remaining way that are covered in a second, and of the remaining height.</summary>
    public float MaxFollowSpeed = 3, YLerpSpeed = 3;

    /// <summary>Aims up to this length do not draw the camera along; it goes this far for each unit beyond.</summary>
    public float DragThreshold = 9, DragHeightModulus = 0.7f;

    /// <summary>How the camera rises when the match is over: shares of the way over shares of the time.</summary>
    public Curve? OffsetCurveY, OffsetCurveZ;

    public float OffsetAnimationDuration = 2;

    /// <summary>Where it rises to, in its own direction of view, and the height at which it may stop earlier.</summary>
    public float OffsetYMax, OffsetZMax, CamerMaxY = 15;

    static CameraView? mainCamera;

    readonly TimerMgr[] timerMgr = [new(), new()];
    readonly CameraStateRoot stateRoot = new();
    CameraFreeMove cameraFreeMove = null!;
    SceneObject? shadowCaster;
    Vec3 lastCamPos, posOffset;
    Quat rotOffset = Quat.Identity;
    int maskRecord;

    static CameraController() => StaticState.OnReset(static () => mainCamera = null);

    /// <summary>The camera of the battle, onto which everybody projects.</summary>
    public static CameraView? MainCamera
    {
        get
        {
            if (mainCamera.Live() is { } camera) return camera;
            MDebug.LogError("'mainCamera' is null, please call func 'UpdateMainCamera' first!");
            return null;
        }
    }

    /// <summary>Whom it follows.</summary>
    [field: NotSaved] public Character? TargetChar { get; private set; }

    /// <summary>Its direction of view on the ground, in degrees.</summary>
    public float CameraRotate { get; private set; }

    /// <summary>From whom it follows to the camera, for a view straight north and as it looks now.</summary>
    public Vec3 Offset { get; private set; }
    public Vec3 CameraOffset { get; private set; }

    /// <summary>How much farther back than now it stands when it has risen at the end of a match.</summary>
    public Vec3 StepBackAtEnd => Quat.FromAngles(0, CameraRotate, 0) * new Vec3(0, 0, OffsetZMax - Offset.Z);

    public bool isMoving { get; set; }

    /// <summary>Turns the camera with the end of this frame.</summary>
    public Quat RotOffset
    {
        get => rotOffset;
        set => rotOffset = value;
    }

    /// <summary>Looks for the scene's main camera anew.</summary>
    public static void UpdateMainCamera()
    {
        mainCamera = CameraView.Main;
        if (mainCamera is not null) mainCamera.ClearsColour = true;
    }

    public override void OnCreated()
    {
        base.OnCreated();
        // The scene shows the place that it shall keep from whom it follows.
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

    /// <summary>Places it behind a character.</summary>
    public void Init(Character mainChar, float rotateAngle)
    {
        TargetChar = mainChar;
        CameraRotate = rotateAngle;
        Placement.Angles = Placement.Angles with { Y = rotateAngle };
        SetOffset(Offset);
        Placement.Position = mainChar.MoveComp.ActorPosition + CameraOffset;
        // Left and right are those of the picture.
        if (LuaHelper.GetMusicManager().Live() is { } ear) ear.Placement.Angles = new Vec3(0, rotateAngle, 0);
    }

    public void SetOffset(Vec3 offset)
    {
        Offset = offset;
        CameraOffset = Quat.FromAngles(0, CameraRotate, 0) * offset;
    }

    /// <summary>Moves the camera with the end of this frame; what several say adds up.</summary>
    public void SetPosOffset(Vec3 offset) => posOffset += offset;

    /// <summary>A shake drops those that would begin no earlier; what has begun goes on beside it.</summary>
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

    /// <summary>The dead look around by dragging the ground.</summary>
    public void UpdateFreeMove() => cameraFreeMove.Update();

    public void StartEndAnim() => stateRoot.SwitchChildState((int)CameraStateRoot.ChildStateId.End_Up);
    public void StopEndAnim() => stateRoot.SwitchChildState((int)CameraStateRoot.ChildStateId.Follow);

    /// <summary>Behind a loading screen nothing is drawn.</summary>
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
